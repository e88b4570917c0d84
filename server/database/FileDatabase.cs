using System.Data.Common;
using Microsoft.Data.Sqlite;

namespace Skirmora.Server;

/// <summary>A database in one file, which only its owner can read. All servers on the same machine can share it.</summary>
sealed class FileDatabase : Database
{
    const string FileName = "skirmora.db";

    /// <summary>SQLite's error codes while another server is writing to the file.</summary>
    const int Busy = 5, Locked = 6;

    /// <summary>SQLite's error codes if the file is damaged.</summary>
    const int Corrupt = 11, NoDatabase = 26;

    readonly string folder;

    /// <summary>Changes can share a transaction, because writing locks the whole file: no other server can interfere.</summary>
    protected override bool CanGather => true;

    public FileDatabase(string folder) : base(Open(folder))
    {
        this.folder = folder;
        Ask("PRAGMA busy_timeout = 1000");
        Ask("PRAGMA journal_mode = WAL");
        // Otherwise a power cut could undo the last changes.
        Ask("PRAGMA synchronous = FULL");
    }

    static SqliteConnection Open(string folder)
    {
        var file = Path.Combine(folder, FileName);
        Lock(file);
        var connection = new SqliteConnection($"Data Source={file};Default Timeout=1");
        connection.Open();
        return connection;
    }

    /// <exception cref="UnauthorizedAccessException">This user isn't allowed to look. File.Exists would say that there is nothing.</exception>
    public static bool IsIn(string folder)
    {
        try
        {
            File.GetAttributes(Path.Combine(folder, FileName));
            return true;
        }
        catch (Exception missing) when (missing is FileNotFoundException or DirectoryNotFoundException)
        {
            return false;
        }
    }

    /// <summary>Lets only the owner read the file. SQLite gives the files that it creates beside it the same permissions.</summary>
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

    public override bool HasTable(string name) => Ask("SELECT 1 FROM sqlite_master WHERE type = 'table' AND name = @name", ("@name", name)) != null;

    protected override DbException? Explain(DbException trouble) => trouble is SqliteException { SqliteErrorCode: (Corrupt or NoDatabase) and var code }
        ? new SqliteException($"{Path.Combine(folder, FileName)} is damaged. \"Back it up\" in server/README.md says how to go back to a copy.", code)
        : null;

    protected override bool IsCollision(DbException trouble) => trouble is SqliteException { SqliteErrorCode: Busy or Locked };
}
