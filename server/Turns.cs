using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>Lets the room service do one thing at a time, for whoever is next in the <see cref="FairQueue{T}"/>.</summary>
/// <param name="watch">Measures how many seconds everything takes.</param>
public sealed class Turns(RoomService rooms, Func<double> watch)
{
    readonly Lock gate = new();
    readonly FairQueue<ITurn> line = new(watch);
    bool isBusy;

    /// <summary>Does something when its turn comes.</summary>
    /// <param name="home">The address of the player for whom it is done; null for the server itself.</param>
    public Task<T> Take<T>(Func<RoomService, T> work, string? home = null, string userId = "")
    {
        var turn = new Turn<T>(work);
        lock (gate)
            line.Add(turn, home, userId);
        Serve(turn);
        return turn.Task;
    }

    /// <inheritdoc cref="Take{T}"/>
    public Task Take(Action<RoomService> work, string? home = null, string userId = "") => Take(
        rooms =>
        {
            work(rooms);
            return true;
        },
        home, userId);

    /// <summary>
    /// Lets the service do all that is waiting, unless another thread is already at it. Any thread that has something for the service goes on with that, so
    /// nobody has to wait until a certain one wakes up.
    /// </summary>
    /// <param name="own">What the calling thread itself wants, if anything.</param>
    void Serve(ITurn? own)
    {
        for (var start = watch(); Begin() is { } turn;)
        {
            turn.Do(rooms);
            End();
            if (turn == own)
                turn.Execute();
            else
                ThreadPool.UnsafeQueueUserWorkItem(turn, preferLocal: false);
            // Whoever has come meanwhile is served here, too. But this thread's own player shouldn't wait for all the others.
            if (own == null || watch() - start < FairQueue<ITurn>.Longest)
                continue;
            ThreadPool.UnsafeQueueUserWorkItem(Serve, default(ITurn), preferLocal: true);
            return;
        }
    }

    /// <returns>Whose turn it is; null if nobody is waiting, or the service is busy.</returns>
    ITurn? Begin()
    {
        lock (gate)
            return !isBusy && (isBusy = line.TryNext(out var next)) ? next : null;
    }

    void End()
    {
        lock (gate)
        {
            line.End();
            isBusy = false;
        }
    }

    interface ITurn : IThreadPoolWorkItem
    {
        void Do(RoomService rooms);
    }

    sealed class Turn<T>(Func<RoomService, T> work) : TaskCompletionSource<T>, ITurn
    {
        T result = default!;
        Exception? fault;

        public void Do(RoomService rooms)
        {
            try
            {
                result = work(rooms);
            }
            catch (Exception trouble)
            {
                fault = trouble;
            }
        }

        /// <summary>Lets whoever waits for it go on.</summary>
        public void Execute()
        {
            if (fault == null)
                SetResult(result);
            else
                SetException(fault);
        }
    }
}
