using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>What the server owes its players, until their games confirm that they have it.</summary>
sealed class Transactions
{
    readonly Database database;

    public Transactions(Database database)
    {
        this.database = database;
        database.Ask("""
            CREATE TABLE IF NOT EXISTS transactions (id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL,
                type TEXT NOT NULL, currency TEXT NOT NULL, amount INTEGER NOT NULL);
            CREATE INDEX IF NOT EXISTS owed ON transactions (player);
            """);
    }

    /// <param name="type">What it is for, such as "league_gold".</param>
    /// <param name="currency">"gold", "gems" or "globes".</param>
    public void Owe(long player, string type, string currency, int amount) => database.Ask(
        "INSERT INTO transactions (player, type, currency, amount) VALUES ($player, $type, $currency, $amount)",
        ("$player", player), ("$type", type), ("$currency", currency), ("$amount", amount));

    public JsonArray Of(long player) => new([.. database.List(
        row => new JsonObject
        {
            ["transactionId"] = $"{row.GetInt64(0)}",
            ["type"] = row.GetString(1),
            ["currency"] = row.GetString(2),
            ["amount"] = row.GetInt64(3),
        },
        "SELECT id, type, currency, amount FROM transactions WHERE player = $player ORDER BY id", ("$player", player))]);

    /// <summary>The player has it: it is owed no longer. To say so again does no harm.</summary>
    public void Confirm(long player, long id) =>
        database.Ask("DELETE FROM transactions WHERE id = $id AND player = $player", ("$id", id), ("$player", player));
}
