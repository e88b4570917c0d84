using Microsoft.Data.Sqlite;

namespace Skirmora.Server;

/// <summary>What the server keeps, in one file. The servers of a cluster share it.</summary>
sealed class Database : IDisposable
{
    readonly Lock gate = new();
    readonly SqliteConnection connection;

    public Database(string folder, bool isShared)
    {
        Directory.CreateDirectory(folder);
        connection = new SqliteConnection($"Data Source={Path.Combine(folder, "skirmora.db")}");
        connection.Open();
        // The quicker way serves one machine only. After a power cut the newest changes may be missing there, which hurts nobody.
        Ask(isShared ? "PRAGMA journal_mode = DELETE" : "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
    }

    /// <summary>Runs a statement and returns the first value of its answer.</summary>
    public object? Ask(string statement, params ReadOnlySpan<(string Name, object Value)> values)
    {
        lock (gate)
        {
            using var command = connection.CreateCommand();
            command.CommandText = statement;
            foreach (var (name, value) in values)
                command.Parameters.AddWithValue(name, value);
            return command.ExecuteScalar();
        }
    }

    public void Dispose() => connection.Dispose();
}
