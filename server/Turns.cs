using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>Lets the room service do one thing at a time, for whoever is next in the <see cref="Line{T}"/>.</summary>
/// <param name="watch">Measures how many seconds everything takes.</param>
public sealed class Turns(RoomService rooms, Func<double> watch)
{
    readonly Lock gate = new();
    readonly Line<Turn> line = new(watch);
    bool isBusy;

    /// <summary>Does something when its turn comes.</summary>
    /// <param name="home">The address of the player for whom it is done; null for the server itself.</param>
    public Task Take(Action<RoomService> work, string? home = null, string userId = "")
    {
        var own = new Turn(work);
        lock (gate)
        {
            line.Add(own, home, userId);
            if (isBusy)
                return own.Task;
            Next();
        }
        // Whatever has come meanwhile is done here, too, because another thread would first have to wake up. But this player shouldn't wait for long.
        var next = Serve(own, own);
        for (var start = watch(); next != null; next = Serve(next, own))
        {
            if (watch() - start < Line<Turn>.Longest)
                continue;
            // Not behind everything that has just arrived, or the service would do nothing until then.
            ThreadPool.UnsafeQueueUserWorkItem(ServeAll, next, preferLocal: true);
            break;
        }
        return own.Task;
    }

    /// <inheritdoc cref="Take(Action{RoomService}, string?, string)"/>
    public async Task<T> Take<T>(Func<RoomService, T> work, string? home = null, string userId = "")
    {
        var result = default(T);
        await Take(rooms => { result = work(rooms); }, home, userId);
        return result!;
    }

    void ServeAll(Turn first)
    {
        for (var turn = first; turn != null; turn = Serve(turn))
        {
        }
    }

    /// <param name="own">What the calling thread waits for.</param>
    /// <returns>Whose turn is next; null if nobody is waiting.</returns>
    Turn? Serve(Turn turn, Turn? own = null)
    {
        turn.Do(rooms);
        Turn? next;
        lock (gate)
            next = Next();
        if (turn == own)
            turn.Execute();
        else
            ThreadPool.UnsafeQueueUserWorkItem(turn, preferLocal: false);
        return next;
    }

    Turn? Next() => (isBusy = line.TryNext(out var next)) ? next : null;

    sealed class Turn(Action<RoomService> work) : TaskCompletionSource, IThreadPoolWorkItem
    {
        Exception? fault;

        public void Do(RoomService rooms)
        {
            try
            {
                work(rooms);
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
                SetResult();
            else
                SetException(fault);
        }
    }
}
