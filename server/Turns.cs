using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>
/// Lets the room service do one thing at a time. What the server itself wants comes first. After that, it is the turn of the address, and there of the
/// player, on whom the service has lately spent the least time. So whoever keeps it busy has to wait, and the others hardly notice.
/// </summary>
/// <param name="watch">Measures how many seconds everything takes.</param>
public sealed class Turns(RoomService rooms, Func<double> watch)
{
    /// <summary>Nothing counts as longer than this many seconds, because the whole program may have paused meanwhile.</summary>
    const double Longest = 0.005;

    readonly Lock gate = new();
    readonly Usages<string, Home> homes = new(_ => new());
    readonly Usages<string, Usage> users = new(_ => new());

    readonly Queue<Turn> ofServer = new();

    /// <summary>The addresses of players who are waiting.</summary>
    readonly PriorityQueue<Home, double> waiting = new();

    /// <summary>What the service is doing; null if it is free.</summary>
    Turn? present;
    double begun;

    /// <summary>Does something when its turn comes.</summary>
    /// <param name="home">The address of the player for whom it is done; null for the server itself.</param>
    public Task Take(Action<RoomService> work, string? home = null, string userId = "")
    {
        var own = new Turn(work);
        lock (gate)
        {
            if (home == null)
                ofServer.Enqueue(own);
            else
                Queue(own, homes.Of(home, watch()), users.Of(userId, watch()));
            if (present != null)
                return own.Task;
            Next();
        }
        // Whatever has come meanwhile is done here, too, because another thread would first have to wake up. But this player shouldn't wait for long.
        var next = Serve(own, own);
        for (var start = watch(); next != null; next = Serve(next, own))
        {
            if (watch() - start < Longest)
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

    void Queue(Turn turn, Home home, Usage user)
    {
        (turn.Home, turn.User) = (home, user);
        home.Waiting.Enqueue(turn, user.Rank);
        if (home.Waiting.Count == 1 && home != present?.Home)
            waiting.Enqueue(home, home.Rank);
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

    Turn? Next()
    {
        var now = watch();
        if (present is { Home: { } former, User: { } user })
        {
            var time = Math.Min(now - begun, Longest);
            former.Add(time, now);
            user.Add(time, now);
            if (former.Waiting.Count > 0)
                waiting.Enqueue(former, former.Rank);
        }
        begun = now;
        return present = ofServer.TryDequeue(out var first) ? first : waiting.TryDequeue(out var home, out _) ? home.Waiting.Dequeue() : null;
    }

    sealed class Home : Usage
    {
        public PriorityQueue<Turn, double> Waiting { get; } = new();
    }

    sealed class Turn(Action<RoomService> work) : TaskCompletionSource, IThreadPoolWorkItem
    {
        Exception? fault;

        /// <summary>Null for what the server itself wants.</summary>
        public Home? Home { get; set; }
        public Usage? User { get; set; }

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
