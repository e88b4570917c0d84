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
        var turn = new Turn(work);
        lock (gate)
        {
            if (home == null)
                ofServer.Enqueue(turn);
            else
                Queue(turn, homes.Of(home, watch()), users.Of(userId, watch()));
        }
        Serve(turn);
        return turn.Task;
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

    /// <summary>
    /// Lets the service do all that is waiting, unless another thread is already at it. Any thread that has something for the service goes on with that, so
    /// nobody has to wait until a certain one wakes up.
    /// </summary>
    /// <param name="own">What the calling thread itself wants, if anything.</param>
    void Serve(Turn? own)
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
            if (own == null || watch() - start < Longest)
                continue;
            ThreadPool.UnsafeQueueUserWorkItem(Serve, default(Turn), preferLocal: true);
            return;
        }
    }

    /// <returns>Whose turn it is; null if nobody is waiting, or the service is busy.</returns>
    Turn? Begin()
    {
        lock (gate)
        {
            if (present != null)
                return null;
            begun = watch();
            return present = ofServer.TryDequeue(out var first) ? first : waiting.TryDequeue(out var home, out _) ? home.Waiting.Dequeue() : null;
        }
    }

    void End()
    {
        lock (gate)
        {
            if (present is { Home: { } home, User: { } user })
            {
                var now = watch();
                var time = Math.Min(now - begun, Longest);
                home.Add(time, now);
                user.Add(time, now);
                if (home.Waiting.Count > 0)
                    waiting.Enqueue(home, home.Rank);
            }
            present = null;
        }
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
