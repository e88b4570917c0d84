namespace Skirmora.Server;

/// <summary>
/// Saved games: one state per player, shared by all of the player's installs. Each state has a name, and can only be replaced by a state based on
/// it. Older clients send no names: their states are named after their play time, and replace any state with the same play time or less.
/// </summary>
sealed class SavedGames
{
    public const int MostBytes = 256 << 10;

    const int LongestName = 64;

    readonly Database database;

    public SavedGames(Database database)
    {
        this.database = database;
        // The names have their own table, because older servers of the same cluster write to the first table without them.
        database.Create("""
            CREATE TABLE IF NOT EXISTS saves (player INTEGER PRIMARY KEY, played INTEGER NOT NULL, record TEXT NOT NULL, saved_at INTEGER NOT NULL);
            CREATE TABLE IF NOT EXISTS save_names (player INTEGER PRIMARY KEY, played INTEGER NOT NULL, name TEXT NOT NULL);
            """);
    }

    /// <summary>Whether this can be stored: databases can't store every character.</summary>
    /// <param name="name">The random name that the client chose; empty for an older client.</param>
    public static bool CanKeep(string record, string name) => !record.Contains('\0') && name.Length <= LongestName && name.All(char.IsAsciiLetterOrDigit);

    /// <summary>Stores a state from an older client, unless the stored one has more play time.</summary>
    public bool Keep(long id, long played, string record) => database.Together(() => Replace(id, played, record, $"{played}", "excluded.played >= saves.played"));

    /// <summary>Stores a state if it is based on the stored one, or if there is none.</summary>
    /// <param name="origins">The names of the earlier states that this one is based on.</param>
    public bool Keep(long id, long played, string record, string name, IReadOnlyCollection<string> origins) => database.Together(() =>
        (Find(id) is not { Name: var former } || former == name || origins.Contains(former)) && Replace(id, played, record, name, "true"));

    bool Replace(long id, long played, string record, string name, string condition) =>
        database.Ask($"""
            INSERT INTO saves VALUES (@id, @played, @record, @now)
            ON CONFLICT (player) DO UPDATE SET played = excluded.played, record = excluded.record, saved_at = excluded.saved_at
            WHERE {condition} RETURNING player
            """, ("@id", id), ("@played", played), ("@record", record), ("@now", DateTimeOffset.UtcNow.ToUnixTimeSeconds())) != null
        && database.Ask("""
            INSERT INTO save_names VALUES (@id, @played, @name)
            ON CONFLICT (player) DO UPDATE SET played = excluded.played, name = excluded.name RETURNING player
            """, ("@id", id), ("@played", played), ("@name", name)) != null;

    /// <summary>The record, its arrival time in Unix seconds, and its name; null if the player has none.</summary>
    public (string Record, long SavedAt, string Name)? Find(long id) => database.List(row => (row.GetString(0), row.GetInt64(1), row.GetString(2)), """
        SELECT record, saved_at, coalesce(name, CAST(saves.played AS TEXT))
        FROM saves LEFT JOIN save_names ON save_names.player = saves.player AND save_names.played = saves.played WHERE saves.player = @id
        """, ("@id", id)) is [var saved] ? saved : null;
}
