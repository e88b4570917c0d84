using System.Diagnostics;

namespace Skirmora.Server;

/// <summary>
/// Lets in one request at a time, for whoever is next in the <see cref="FairQueue{T}"/>. Otherwise, some connections on which one request follows the other would
/// keep all threads, and the battles would wait. What a request itself has to wait for doesn't hold up the next one.
/// </summary>
sealed class Doorman
{
    readonly Lock gate = new();
    readonly FairQueue<Turn> line = new(() => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency);
    bool isBusy;

    public async Task Admit(HttpContext context, RequestDelegate next)
    {
        Wire.Lay(context, this);
        await await Let(() => next(context), context);
    }

    /// <summary>Does something when its turn comes.</summary>
    public async Task<T> Let<T>(Func<T> work, HttpContext context)
    {
        await Enter(context.Connection);
        try
        {
            return work();
        }
        finally
        {
            Leave();
        }
    }

    Task Enter(ConnectionInfo connection)
    {
        var own = new Turn();
        lock (gate)
        {
            // Nobody knows yet which player it is.
            line.Add(own, GameServer.NameOf(connection.RemoteIpAddress!), connection.Id);
            if (isBusy)
                return own.Task;
            isBusy = line.TryNext(out _);
        }
        return Task.CompletedTask;
    }

    void Leave()
    {
        lock (gate)
        {
            isBusy = line.TryNext(out var next);
            // Behind everything that has arrived for the battles.
            if (isBusy)
                ThreadPool.UnsafeQueueUserWorkItem(next!, preferLocal: false);
        }
    }

    sealed class Turn : TaskCompletionSource, IThreadPoolWorkItem
    {
        public void Execute() => SetResult();
    }
}
