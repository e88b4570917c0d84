using System.Data;
using System.Data.Common;
using System.Diagnostics;

namespace Skirmora.Server;

/// <summary>
/// The servers' database. While a server runs, only its <see cref="Clerk"/> uses the database. Each statement must work on every kind of database.
/// </summary>
abstract class Database(DbConnection connection) : IDisposable
{
    /// <summary>
    /// The longest pause, in milliseconds, before trying again after a collision. It is random, so that two servers don't collide again.
    /// </summary>
    const int LongestPause = 20;

    readonly Lock gate = new();
    DbTransaction? gathered;
    bool isTogether;

    /// <summary>Whether several changes can share one transaction, because no other server can interfere.</summary>
    protected virtual bool CanGather => false;

    public static Database Open(Settings settings) => settings.Database == null ? new FileDatabase(settings.Data) : new PostgresDatabase(settings.Database);

    /// <summary>Creates tables and indexes, unless they exist.</summary>
    public virtual void Create(string statements) => Ask(statements);

    /// <summary>Makes the table's next id higher than all existing ones, even if rows were copied from another database.</summary>
    public virtual void CatchUpNumbers(string table)
    {
    }

    public abstract bool HasTable(string name);

    /// <summary>Runs a statement and returns the first value of its result.</summary>
    public object? Ask(string statement, params ReadOnlySpan<(string Name, object Value)> values)
    {
        lock (gate)
        {
            using var command = Prepare(statement, values);
            return Insist(command.ExecuteScalar);
        }
    }

    /// <summary>Runs a query, and converts each row of the result with <paramref name="read"/>.</summary>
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

    /// <summary>Runs several statements as one transaction. A call inside another one joins its transaction.</summary>
    /// <param name="change">Runs again after a collision with another server, so it may do nothing but use the database.</param>
    public T Together<T>(Func<T> change)
    {
        lock (gate)
            return isTogether ? change() : Insist(() => Complete(change));
    }

    /// <summary>
    /// Writes many changes to the disk at once, which takes no longer than writing a single one. Each change still happens completely or not at all.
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
        // If anything fails, disposing the transaction undoes everything.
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

    /// <summary>Tries again after a collision with another server. Statements of a transaction can only be repeated together.</summary>
    T Insist<T>(Func<T> ask)
    {
        var isPart = isTogether || gathered != null;
        for (var begun = Stopwatch.GetTimestamp(); ; Thread.Sleep(Random.Shared.Next(LongestPause)))
        {
            try
            {
                return ask();
            }
            catch (DbException trouble) when (Explain(trouble) is { } reason)
            {
                throw reason;
            }
            catch (DbException trouble) when (!isPart && IsCollision(trouble))
            {
                // A collision changes nothing, so the statement can be repeated.
                if (Stopwatch.GetElapsedTime(begun) > Clerk.Patience)
                    throw new TimeoutException("Other servers keep the accounts busy.", trouble);
            }
        }
    }

    /// <summary>Whether the statement failed only because another server interfered, and changed nothing.</summary>
    protected abstract bool IsCollision(DbException trouble);

    /// <summary>The same exception with a message for the server's owner, if its own message would tell them nothing; otherwise null.</summary>
    protected virtual DbException? Explain(DbException trouble) => null;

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
