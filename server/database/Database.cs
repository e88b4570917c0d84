using System.Data;
using System.Data.Common;
using System.Diagnostics;

namespace Skirmora.Server;

/// <summary>
/// The servers' database. While they run, only the <see cref="Clerk"/> uses it. Each statement is written so that all kinds of database understand
/// it.
/// </summary>
abstract class Database(DbConnection connection) : IDisposable
{
    /// <summary>In milliseconds: servers that got in each other's way try again at different times.</summary>
    const int LongestPause = 20;

    readonly Lock gate = new();
    DbTransaction? gathered;
    bool isTogether;

    /// <summary>Whether a change can only fail by itself, and never because of another server.</summary>
    protected virtual bool CanGather => false;

    public static Database Open(Settings settings) => settings.Database == null ? new FileDatabase(settings.Data) : new PostgresDatabase(settings.Database);

    /// <summary>Creates tables and indexes, unless they exist.</summary>
    public virtual void Create(string statements) => Ask(statements);

    /// <summary>Adds a column that the first version of a table didn't have, unless it exists.</summary>
    /// <param name="definition">The column's name, followed by the rest of its definition.</param>
    public abstract void AddColumn(string table, string definition);

    /// <summary>Makes the next number that the table assigns higher than all those in it, wherever its rows came from.</summary>
    public virtual void CatchUpNumbers(string table)
    {
    }

    public abstract bool HasTable(string name);

    /// <summary>Runs a statement and returns the first value of its answer.</summary>
    public object? Ask(string statement, params ReadOnlySpan<(string Name, object Value)> values)
    {
        lock (gate)
        {
            using var command = Prepare(statement, values);
            return Insist(command.ExecuteScalar);
        }
    }

    /// <summary>Runs a query and returns what <paramref name="read"/> makes of each row.</summary>
    public List<T> List<T>(Func<DbDataReader, T> read, string question, params ReadOnlySpan<(string Name, object Value)> values)
    {
        lock (gate)
        {
            using var command = Prepare(question, values);
            return Insist(() =>
            {
                using var rows = command.ExecuteReader();
                var all = new List<T>();
                while (rows.Read())
                    all.Add(read(rows));
                return all;
            });
        }
    }

    /// <summary>Runs several statements as one: all of them happen or none. A call inside another one joins it.</summary>
    /// <param name="change">Starts over when another server got in its way, so it must do nothing but ask the database.</param>
    public T Together<T>(Func<T> change)
    {
        lock (gate)
            return isTogether ? change() : Insist(() => Complete(change));
    }

    /// <summary>
    /// Writes many changes to the disk in one go, because that takes no longer than a single one. Each of them still happens completely or not at
    /// all.
    /// </summary>
    public T Gather<T>(Func<T> changes)
    {
        if (!CanGather)
            return changes();
        lock (gate)
        {
            using var transaction = Insist(() => connection.BeginTransaction(IsolationLevel.Serializable));
            gathered = transaction;
            try
            {
                var result = changes();
                transaction.Commit();
                return result;
            }
            finally
            {
                gathered = null;
            }
        }
    }

    T Complete<T>(Func<T> change)
    {
        const string Before = "before";
        Reach();
        // If anything fails, disposing it undoes everything.
        using var transaction = gathered == null ? connection.BeginTransaction(IsolationLevel.Serializable) : null;
        gathered?.Save(Before);
        isTogether = true;
        try
        {
            var result = change();
            transaction?.Commit();
            gathered?.Release(Before);
            return result;
        }
        catch when (gathered != null)
        {
            gathered.Rollback(Before);
            throw;
        }
        finally
        {
            isTogether = false;
        }
    }

    /// <summary>Tries again while another server is in the way. Statements that belong together can only be tried again together.</summary>
    T Insist<T>(Func<T> ask)
    {
        if (isTogether || gathered != null)
            return ask();
        for (var begun = Stopwatch.GetTimestamp(); ; Thread.Sleep(Random.Shared.Next(LongestPause)))
        {
            try
            {
                return ask();
            }
            catch (DbException trouble) when (IsCollision(trouble))
            {
                // The collision has changed nothing, so it can be tried again.
                if (Stopwatch.GetElapsedTime(begun) > Clerk.Patience)
                    throw new TimeoutException("Other servers keep the accounts busy.", trouble);
            }
        }
    }

    /// <summary>Whether another server was in the way, so that nothing has happened.</summary>
    protected abstract bool IsCollision(DbException trouble);

    /// <summary>Makes sure that there is a working connection.</summary>
    protected virtual void Reach()
    {
    }

    DbCommand Prepare(string statement, ReadOnlySpan<(string Name, object Value)> values)
    {
        if (!isTogether)
            Reach();
        var command = connection.CreateCommand();
        command.CommandText = statement;
        foreach (var (name, value) in values)
        {
            var parameter = command.CreateParameter();
            (parameter.ParameterName, parameter.Value) = (name, value);
            command.Parameters.Add(parameter);
        }
        return command;
    }

    public void Dispose() => connection.Dispose();
}
