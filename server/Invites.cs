using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>Who was brought into the game by whom.</summary>
sealed class Invites
{
    /// <summary>What the first player brings who follows an invitation, the second one, and so on.</summary>
    static readonly (string Currency, int Amount)[] Rewards =
        [("gold", 100), ("gold", 500), ("gold", 750), ("gold", 1000), ("gems", 1), ("gems", 5), ("gems", 10), ("gems", 15)];

    readonly Database database;
    readonly Transactions transactions;

    public Invites(Database database, Transactions transactions)
    {
        (this.database, this.transactions) = (database, transactions);
        database.Ask("CREATE TABLE IF NOT EXISTS invites (player INTEGER PRIMARY KEY, inviter INTEGER NOT NULL); CREATE INDEX IF NOT EXISTS inviters ON invites (inviter)");
    }

    /// <summary>The rewards as the game reads them.</summary>
    public static JsonArray Describe() => new([.. Rewards.Select(reward => new JsonArray(reward.Currency, reward.Amount))]);

    /// <summary>Notes who has brought a player, and rewards that. Each comes once, and only after the one who brought it.</summary>
    public bool Note(long id, long inviter) => database.Together(() =>
    {
        var isNew = database.Ask("""
            INSERT INTO invites SELECT $id, id FROM players WHERE id = $inviter AND id < $id AND name IS NOT NULL
            ON CONFLICT DO NOTHING RETURNING player
            """, ("$id", id), ("$inviter", inviter)) != null;
        var count = (long)database.Ask("SELECT count(*) FROM invites WHERE inviter = $inviter", ("$inviter", inviter))!;
        if (isNew && count <= Rewards.Length)
            transactions.Owe(inviter, "invite", Rewards[count - 1].Currency, Rewards[count - 1].Amount);
        return isNew;
    });
}
