using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>Who invited whom into the game, and the rewards for that.</summary>
sealed class Invites
{
    /// <summary>The rewards for the first accepted invitation, the second, and so on.</summary>
    static readonly (string Currency, int Amount)[] Rewards =
        [("gold", 100), ("gold", 500), ("gold", 750), ("gold", 1000), ("gems", 1), ("gems", 5), ("gems", 10), ("gems", 15)];

    readonly Database database;
    readonly Transactions transactions;

    /// <remarks>
    /// Players who accept an invitation are first stored in the table "guests", with their level at the time. Once they gain a level, they move to
    /// the table "invites".
    /// </remarks>
    public Invites(Database database, Transactions transactions)
    {
        (this.database, this.transactions) = (database, transactions);
        database.Create("""
            CREATE TABLE IF NOT EXISTS guests (player INTEGER PRIMARY KEY, inviter INTEGER NOT NULL, level INTEGER NOT NULL);
            CREATE TABLE IF NOT EXISTS invites (player INTEGER PRIMARY KEY, inviter INTEGER NOT NULL);
            CREATE INDEX IF NOT EXISTS inviters ON invites (inviter)
            """);
    }

    /// <summary>The rewards in the format that the game reads.</summary>
    public static JsonArray Describe() => new([.. Rewards.Select(reward => new JsonArray(reward.Currency, reward.Amount))]);

    /// <summary>A player's level plus those of earlier rounds, because the level starts over when the prestige rises.</summary>
    static string LevelOfAllRounds(string player) => $"{player}.level + {Profiles.HighestLevel} * {player}.prestige";

    /// <summary>Records who invited a player. This works once for each player, and only if the inviter registered first.</summary>
    public bool Note(long id, long inviter) => database.Ask($"""
        INSERT INTO guests (player, inviter, level) SELECT guest.id, host.id, {LevelOfAllRounds("guest")}
        FROM players AS guest JOIN players AS host ON host.id = @inviter AND host.name IS NOT NULL
        WHERE guest.id = @id AND host.id < guest.id AND NOT EXISTS (SELECT 1 FROM invites WHERE player = @id)
        ON CONFLICT DO NOTHING RETURNING player
        """, ("@id", id), ("@inviter", inviter)) != null;

    /// <summary>Called when a player's level changes. A guest who has gained a level has really played, so the inviter gets the reward.</summary>
    /// <returns>The inviter who has been rewarded, if any.</returns>
    public long? Reward(long id) => database.Together(() =>
    {
        if ((long?)database.Ask($"""
            DELETE FROM guests WHERE player = @id AND level < (SELECT {LevelOfAllRounds("players")} FROM players WHERE id = @id) RETURNING inviter
            """, ("@id", id)) is not { } inviter)
            return null;
        database.Ask("INSERT INTO invites (player, inviter) VALUES (@id, @inviter) ON CONFLICT DO NOTHING", ("@id", id), ("@inviter", inviter));
        var count = (int)(long)database.Ask("SELECT count(*) FROM invites WHERE inviter = @inviter", ("@inviter", inviter))!;
        if (count > Rewards.Length)
            return null;
        transactions.Owe(inviter, "invite", Rewards[count - 1].Currency, Rewards[count - 1].Amount);
        return (long?)inviter;
    });

    /// <summary>The names of the guests who have earned the player a reward.</summary>
    public JsonArray GuestsOf(long inviter) => new([.. database.List(row => row.GetString(0),
        "SELECT coalesce(name, '') FROM invites JOIN players ON id = player WHERE inviter = @inviter ORDER BY id LIMIT @most",
        ("@inviter", inviter), ("@most", Rewards.Length))]);
}
