using System.Net;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>Who is friends with whom, and who has asked whom. Only the two players can change it, and only the one who was asked can accept.</summary>
sealed class Friendships
{
    /// <summary>How many friends a player may have, including players they have asked.</summary>
    const int Most = 100;

    /// <summary>
    /// How many open requests a player can receive. Beyond that, the oldest request from the address that has sent the most is deleted, so that
    /// nobody with many accounts can crowd out others.
    /// </summary>
    const int MostQuestions = 50;

    const string Between = "(asker = @id OR asked = @id)";

    readonly Database database;

    public Friendships(Database database)
    {
        this.database = database;
        // The column "home" holds the address that a friend request came from, until it is accepted.
        database.Create("""
            CREATE TABLE IF NOT EXISTS friendships (
                id INTEGER PRIMARY KEY AUTOINCREMENT, asker INTEGER NOT NULL, asked INTEGER NOT NULL, accepted BOOLEAN NOT NULL DEFAULT FALSE, home TEXT);
            CREATE UNIQUE INDEX IF NOT EXISTS pairs ON friendships (min(asker, asked), max(asker, asked));
            CREATE INDEX IF NOT EXISTS askers ON friendships (asker);
            CREATE INDEX IF NOT EXISTS askeds ON friendships (asked);
            """);
        // Rows copied from another database may have higher ids than the counter.
        database.CatchUpNumbers("friendships");
    }

    /// <summary>Sends a friend request, or accepts the one that the other player has already sent.</summary>
    /// <param name="from">The address that the request comes from.</param>
    /// <returns>Whether this has changed anything: a repeated request doesn't. Null if the player can't be asked.</returns>
    public bool? Ask(long id, long friend, IPAddress from) => id == friend ? null : database.Together(() =>
    {
        if (!HasRoom(id) || database.Ask("SELECT 1 FROM players WHERE id = @friend AND name IS NOT NULL", ("@friend", friend)) == null)
            return (bool?)null;
        var isNew = database.Ask("""
            INSERT INTO friendships (asker, asked, home) VALUES (@id, @friend, @home)
            ON CONFLICT (min(asker, asked), max(asker, asked))
            DO UPDATE SET accepted = TRUE, home = NULL WHERE friendships.asker = @friend AND NOT friendships.accepted RETURNING id
            """, ("@id", id), ("@friend", friend), ("@home", $"{GameServer.HomeOf(from)}")) != null;
        database.Ask("""
            DELETE FROM friendships WHERE asked = @friend AND NOT accepted AND id NOT IN
                (SELECT id FROM friendships WHERE asked = @friend AND NOT accepted
                ORDER BY row_number() OVER (PARTITION BY home ORDER BY id DESC), id DESC LIMIT @most)
            """, ("@friend", friend), ("@most", MostQuestions));
        return isNew;
    });

    /// <summary>
    /// Whether the player can have another friend, or ask somebody. Requests from others don't count, or strangers could fill the list.
    /// </summary>
    public bool HasRoom(long id) =>
        (long)database.Ask($"SELECT count(*) FROM friendships WHERE {Between} AND (accepted OR asker = @id)", ("@id", id))! < Most;

    /// <summary>Accepts a friend request and returns who sent it; null if there is none, or the player has too many friends.</summary>
    public long? Accept(long id, long friendship) => !HasRoom(id) ? null : (long?)database.Ask(
        "UPDATE friendships SET accepted = TRUE, home = NULL WHERE id = @friendship AND asked = @id AND NOT accepted RETURNING asker", ("@friendship", friendship), ("@id", id));

    /// <summary>Ends a friendship or removes a request, and returns the other player; null if there was none.</summary>
    public long? End(long id, long friendship) => (long?)database.Ask(
        $"DELETE FROM friendships WHERE id = @friendship AND {Between} RETURNING asker + asked - @id", ("@friendship", friendship), ("@id", id));

    public bool AreFriends(long id, long other) => database.Ask(
        $"SELECT 1 FROM friendships WHERE min(asker, asked) = min(@id, @other) AND max(asker, asked) = max(@id, @other) AND accepted",
        ("@id", id), ("@other", other)) != null;

    /// <summary>The user ids of the player's friends.</summary>
    public IReadOnlySet<string> Of(string userId) => long.TryParse(userId, out var id)
        ? database.List(row => row.GetString(0), $"SELECT cast(asker + asked - @id AS TEXT) FROM friendships WHERE {Between} AND accepted", ("@id", id)).ToHashSet()
        : [];

    /// <summary>Everyone on the player's list: friends (1), players who have asked (0), and players who were asked (-1).</summary>
    public JsonArray List(long id) => new([.. database.List(
        row => new JsonObject { ["id"] = $"{row.GetInt64(4)}", ["state"] = row.GetInt64(5), ["user"] = Profile.Read(row).ToJson() },
        $"""
        SELECT players.id, name, level, prestige, friendships.id, CASE WHEN accepted THEN 1 WHEN asked = @id THEN 0 ELSE -1 END
        FROM friendships JOIN players ON players.id = asker + asked - @id WHERE {Between} AND name IS NOT NULL ORDER BY friendships.id
        """, ("@id", id))]);
}
