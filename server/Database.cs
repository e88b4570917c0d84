using Microsoft.Data.Sqlite;

namespace Skirmora.Server;

/// <summary>What the server keeps, in one file that only its owner can read. The servers of a cluster share it.</summary>
sealed class Database : IDisposable
{
    const string FileName = "skirmora.db";

    readonly Lock gate = new();
    readonly SqliteConnection connection;
    bool isTogether;

    /// <param name="isShared">Servers on several machines use it; none leaves it as it is, also while a server runs.</param>
    public Database(string folder, bool? isShared)
    {
        Directory.CreateDirectory(folder);
        var file = Path.Combine(folder, FileName);
        Lock(file);
        connection = new SqliteConnection($"Data Source={file}");
        connection.Open();
        // The quicker way serves one machine only. After a power cut the newest changes may be missing there, which hurts nobody.
        if (isShared != null)
            Ask(isShared.Value ? "PRAGMA journal_mode = DELETE" : "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
    }

    public static bool IsIn(string folder) => File.Exists(Path.Combine(folder, FileName));

    /// <summary>SQLite gives the files that it writes beside this one the same rights.</summary>
    static void Lock(string file)
    {
        if (OperatingSystem.IsWindows())
            return;
        const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        new FileStream(file, new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.ReadWrite, Share = FileShare.ReadWrite, UnixCreateMode = Owner })
            .Dispose();
        foreach (var part in (string[])[file, file + "-wal", file + "-shm"])
            if (File.Exists(part))
                File.SetUnixFileMode(part, Owner);
    }

    /// <summary>Runs a statement and returns the first value of its answer.</summary>
    public object? Ask(string statement, params ReadOnlySpan<(string Name, object Value)> values)
    {
        lock (gate)
        {
            using var command = Prepare(statement, values);
            return command.ExecuteScalar();
        }
    }

    /// <summary>Runs a question and returns what <paramref name="read"/> makes of each row.</summary>
    public List<T> List<T>(Func<SqliteDataReader, T> read, string question, params ReadOnlySpan<(string Name, object Value)> values)
    {
        lock (gate)
        {
            using var command = Prepare(question, values);
            using var rows = command.ExecuteReader();
            var all = new List<T>();
            while (rows.Read())
                all.Add(read(rows));
            return all;
        }
    }

    /// <summary>Lets several statements happen as one, or none of them. Within others that do, they belong to these.</summary>
    public T Together<T>(Func<T> change)
    {
        lock (gate)
        {
            if (isTogether)
                return change();
            Ask("BEGIN IMMEDIATE");
            isTogether = true;
            var isDone = false;
            try
            {
                var result = change();
                isDone = true;
                return result;
            }
            finally
            {
                isTogether = false;
                Ask(isDone ? "COMMIT" : "ROLLBACK");
            }
        }
    }

    SqliteCommand Prepare(string statement, ReadOnlySpan<(string Name, object Value)> values)
    {
        var command = connection.CreateCommand();
        command.CommandText = statement;
        foreach (var (name, value) in values)
            command.Parameters.AddWithValue(name, value);
        return command;
    }

    public void Dispose() => connection.Dispose();
}
