using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>
/// Saved games: one state per player, shared by all of the player's installs. It can only be replaced by a state that contains it (see <see cref="Lineage"/>).
/// </summary>
sealed class SavedGames
{
    public const int MostBytes = 256 << 10;

    readonly Database database;

    public SavedGames(Database database)
    {
        this.database = database;
        database.Create("""
            CREATE TABLE IF NOT EXISTS saved_games (player INTEGER PRIMARY KEY, name TEXT NOT NULL, record TEXT NOT NULL, saved_at INTEGER NOT NULL)
            """);
    }

    /// <summary>Whether this can be stored: databases can't store every character.</summary>
    public static bool CanKeep(string record, Lineage names) => !record.Contains('\0') && names.Name != "";

    /// <summary>Stores a state if it contains the stored one, or if there is none.</summary>
    public bool Keep(long id, string record, Lineage names) => database.Together(() =>
        (Find(id) is not { Name: var former } || names.Contains(former)) && database.Ask("""
            INSERT INTO saved_games (player, name, record, saved_at) VALUES (@id, @name, @record, @now)
            ON CONFLICT (player) DO UPDATE SET name = excluded.name, record = excluded.record, saved_at = excluded.saved_at RETURNING player
            """, ("@id", id), ("@name", names.Name), ("@record", record), ("@now", DateTimeOffset.UtcNow.ToUnixTimeSeconds())) != null);

    /// <summary>The record, its arrival time in Unix seconds, and its name; null if the player has none.</summary>
    public (string Record, long SavedAt, string Name)? Find(long id) => database.List(row => (row.GetString(0), row.GetInt64(1), row.GetString(2)),
        "SELECT record, saved_at, name FROM saved_games WHERE player = @id", ("@id", id)) is [var saved] ? saved : null;
}
