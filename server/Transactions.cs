using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>Rewards and gifts for players. Each is kept until the player's client confirms that it has arrived.</summary>
sealed class Transactions
{
    /// <summary>The type of a gift from the server's owner.</summary>
    public const string Gift = "custom";

    const int MostBought = 100_000;

    /// <summary>How many numbers there are for each millisecond, and how far apart two gifts' numbers can be.</summary>
    const int InAMillisecond = 1 << 20, MostStep = 1 << 26;

    readonly Database database;

    public Transactions(Database database)
    {
        this.database = database;
        database.Create("""
            CREATE TABLE IF NOT EXISTS transactions (id INTEGER PRIMARY KEY, player INTEGER NOT NULL,
                type TEXT NOT NULL, currency TEXT NOT NULL, amount INTEGER NOT NULL);
            CREATE INDEX IF NOT EXISTS owed ON transactions (player);
            CREATE TABLE IF NOT EXISTS numbers (id INTEGER PRIMARY KEY, last INTEGER NOT NULL);
            INSERT INTO numbers (id, last) VALUES (1, (SELECT coalesce(max(id), 0) FROM transactions)) ON CONFLICT DO NOTHING;
            CREATE TABLE IF NOT EXISTS purchases (player INTEGER NOT NULL, currency TEXT NOT NULL, count INTEGER NOT NULL, amount INTEGER NOT NULL,
                PRIMARY KEY (player, currency)) WITHOUT ROWID;
            """);
    }

    /// <summary>
    /// Adds a reward or gift for a player. Clients remember for a long time which numbers they have received, from any address, and ignore repeated
    /// ones. So the numbers grow with the time: each is new even if the database was emptied, or restored from an older copy. And they grow at random: a
    /// hostile server that could guess the next prize's number would give it to its visitors first, with nothing in it.
    /// </summary>
    /// <param name="type">What the player gets it for, such as "league_gold".</param>
    /// <param name="currency">"gold", "gems" or "globes".</param>
    public void Owe(long player, string type, string currency, int amount) => database.Together(() => database.Ask(
        "INSERT INTO transactions (id, player, type, currency, amount) VALUES (@id, @player, @type, @currency, @amount)",
        ("@id", NextNumber()), ("@player", player), ("@type", type), ("@currency", currency), ("@amount", amount)));

    long NextNumber() => (long)database.Ask("UPDATE numbers SET last = max(@now, last) + @step RETURNING last",
        ("@now", DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() * InAMillisecond), ("@step", RandomNumberGenerator.GetInt32(1, MostStep)))!;

    /// <summary>The number of the latest transaction, even if it has already been confirmed.</summary>
    public long Last => (long)database.Ask("SELECT last FROM numbers")!;

    /// <summary>The players to whom the server's owner has given something since that transaction.</summary>
    public List<long> GiftedSince(long number) => database.List(
        row => row.GetInt64(0), "SELECT DISTINCT player FROM transactions WHERE id > @number AND type = @gift", ("@number", number), ("@gift", Gift));

    public JsonArray Of(long player) => new([.. database.List(
        row => new JsonObject
        {
            ["transactionId"] = $"{row.GetInt64(0)}",
            ["type"] = row.GetString(1),
            ["currency"] = row.GetString(2),
            ["amount"] = row.GetInt64(3),
        },
        "SELECT id, type, currency, amount FROM transactions WHERE player = @player ORDER BY id", ("@player", player))]);

    /// <summary>Removes a transaction that the player has received. Confirming it twice does no harm.</summary>
    public void Confirm(long player, long id) =>
        database.Ask("DELETE FROM transactions WHERE id = @id AND player = @player", ("@id", id), ("@player", player));

    /// <summary>Adds a purchase in the store to the player's total, for the server's owner to read. False if such a purchase is impossible.</summary>
    public bool NotePurchase(long player, string currency, long amount)
    {
        if (currency != "gems" || amount is < 1 or > MostBought)
            return false;
        database.Ask("""
            INSERT INTO purchases (player, currency, count, amount) VALUES (@player, @currency, 1, @amount)
            ON CONFLICT (player, currency) DO UPDATE SET count = purchases.count + 1, amount = purchases.amount + excluded.amount
            """, ("@player", player), ("@currency", currency), ("@amount", amount));
        return true;
    }
}
