using System.Net.Mail;

namespace Skirmora.Server;

/// <summary>Players' competition entries, for the server's owner to read. They are never sent to clients.</summary>
sealed class Entries
{
    const int LongestEmail = 254, LongestHashtag = 50;

    /// <summary>How many entries are kept per player. Older ones are deleted.</summary>
    const int Most = 10;

    readonly Database database;

    public Entries(Database database)
    {
        this.database = database;
        database.Create("""
            CREATE TABLE IF NOT EXISTS entries (player INTEGER NOT NULL, competition INTEGER NOT NULL, email TEXT NOT NULL, hashtag TEXT NOT NULL,
                value INTEGER NOT NULL, minutes INTEGER NOT NULL, PRIMARY KEY (player, competition))
            """);
    }

    /// <summary>Stores a player's result for a competition, replacing an earlier one. False if the result can't be valid.</summary>
    public bool Keep(long id, long competition, string email, string hashtag, long value, long minutes)
    {
        if (competition < 1 || value < 1 || minutes < 0 || email.Length > LongestEmail || !MailAddress.TryCreate(email, out var address) || address.Address != email
            || email.Any(char.IsControl) || hashtag.Length is < 2 or > LongestHashtag || hashtag[0] != '#' || hashtag.Any(char.IsControl))
            return false;
        return database.Together(() =>
        {
            database.Ask(
                """
                INSERT INTO entries (player, competition, email, hashtag, value, minutes)
                VALUES (@id, @competition, @email, @hashtag, @value, @minutes) ON CONFLICT (player, competition)
                DO UPDATE SET email = excluded.email, hashtag = excluded.hashtag, value = excluded.value, minutes = excluded.minutes
                """,
                ("@id", id), ("@competition", competition), ("@email", email), ("@hashtag", hashtag), ("@value", value), ("@minutes", minutes));
            database.Ask("""
                DELETE FROM entries WHERE player = @id AND competition NOT IN
                    (SELECT competition FROM entries WHERE player = @id ORDER BY competition DESC LIMIT @most)
                """, ("@id", id), ("@most", Most));
            return true;
        });
    }
}
