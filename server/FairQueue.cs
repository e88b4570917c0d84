using System.Diagnostics.CodeAnalysis;
using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>
/// Those who wait for something that one of them can have at a time. What the server itself wants comes first. After that, it is the turn of the address, and
/// there of the player, on whom the least time has lately been spent. So whoever uses the most waits, and the others hardly notice.
/// </summary>
/// <param name="watch">Measures how many seconds each turn takes.</param>
sealed class FairQueue<T>(Func<double> watch)
{
    /// <summary>No turn counts as longer than this many seconds, because the whole program may have paused meanwhile.</summary>
    public const double Longest = 0.005;

    readonly Usages<string, Home> homes = new(_ => new());
    readonly Usages<(string Home, string Id), User> users = new(_ => new());
    readonly Queue<T> ofServer = new();

    /// <summary>The addresses of players who are waiting.</summary>
    readonly PriorityQueue<Home, double> waiting = new();

    /// <summary>Whose turn it is; null if it is the server's, or nobody's.</summary>
    (Home Home, User User)? present;
    double begun;

    public bool IsEmpty =>
        ofServer.Count == 0 && waiting.Count == 0 && present is not ({ Home.Waiting.Count: > 0 } or { User.Wishes.Count: > 0 });

    /// <param name="home">The address of the player who wants it; null for the server itself.</param>
    public void Add(T wish, string? home, string userId)
    {
        if (home == null)
        {
            ofServer.Enqueue(wish);
            return;
        }
        Add(wish, home, users.Of((home, userId), watch()));
    }

    /// <param name="user">What somebody at this address has used lately, if the caller keeps that.</param>
    public void Add(T wish, string home, User user)
    {
        var now = watch();
        var from = homes.Of(home, now);
        // Of those who have used nothing yet, whoever came first is next.
        user.Add(0, now);
        user.Wishes.Enqueue(wish);
        if (user.Wishes.Count > 1 || user == present?.User)
            return;
        from.Waiting.Enqueue(user, user.Rank);
        if (from.Waiting.Count == 1 && from != present?.Home)
            waiting.Enqueue(from, from.Rank);
    }

    /// <summary>Ends the present turn, and begins the next one if anybody is waiting.</summary>
    public bool TryNext([MaybeNullWhen(false)] out T next)
    {
        End();
        begun = watch();
        if (ofServer.TryDequeue(out next))
            return true;
        if (!waiting.TryDequeue(out var home, out _))
            return false;
        var user = home.Waiting.Dequeue();
        next = user.Wishes.Dequeue();
        present = (home, user);
        return true;
    }

    /// <summary>Ends the present turn.</summary>
    public void End()
    {
        if (present is not var (home, user))
            return;
        var now = watch();
        var time = Math.Min(now - begun, Longest);
        home.Add(time, now);
        user.Add(time, now);
        if (user.Wishes.Count > 0)
            home.Waiting.Enqueue(user, user.Rank);
        if (home.Waiting.Count > 0)
            waiting.Enqueue(home, home.Rank);
        present = null;
    }

    sealed class Home : Usage
    {
        public PriorityQueue<User, double> Waiting { get; } = new();
    }

    public sealed class User : Usage
    {
        public Queue<T> Wishes { get; } = new();
    }
}
