namespace Skirmora.Server;

/// <summary>The state of each player's game, as the player's installs bring it: one, that with the most play time.</summary>
sealed class SavedGames
{
    public const int MostBytes = 256 << 10;

    readonly Database database;

    public SavedGames(Database database)
    {
        this.database = database;
        database.Create("CREATE TABLE IF NOT EXISTS saves (player INTEGER PRIMARY KEY, played INTEGER NOT NULL, record TEXT NOT NULL, saved_at INTEGER NOT NULL)");
    }

    /// <summary>Keeps a record, unless there is one with more play time, or it has a letter that no database keeps.</summary>
    public bool Keep(long id, long played, string record) => !record.Contains('\0') && database.Ask("""
        INSERT INTO saves VALUES (@id, @played, @record, @now)
        ON CONFLICT (player) DO UPDATE SET played = excluded.played, record = excluded.record, saved_at = excluded.saved_at
        WHERE excluded.played >= saves.played RETURNING player
        """, ("@id", id), ("@played", played), ("@record", record), ("@now", DateTimeOffset.UtcNow.ToUnixTimeSeconds())) != null;

    /// <summary>The record and when it came, in Unix seconds; none if the player has none.</summary>
    public (string Record, long SavedAt)? Find(long id) =>
        database.List(row => (row.GetString(0), row.GetInt64(1)), "SELECT record, saved_at FROM saves WHERE player = @id", ("@id", id)) is [var saved] ? saved : null;
}
