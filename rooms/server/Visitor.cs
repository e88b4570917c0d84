namespace Skirmora.Rooms;

/// <summary>The service's record of a connection.</summary>
public sealed class Visitor
{
    readonly Quota quota;
    readonly Action close;

    /// <param name="quota">Shared by all connections of the user.</param>
    internal Visitor(string userId, Home home, Quota quota, Action<byte[]> send, Action close, double now)
    {
        (UserId, Home, this.quota) = (userId, home, quota);
        Send = send;
        this.close = close;
        LastHeard = now;
        quota.Latest = this;
        home.Connections++;
        Pay(Limits.WorkFor(0), now);
    }

    internal string UserId { get; }
    internal Home Home { get; }
    internal Action<byte[]> Send { get; }
    internal double LastHeard { get; private set; }
    internal bool IsClosed { get; private set; }

    /// <summary>The player's session; null until the player has sent its greeting.</summary>
    internal Session? Session { get; set; }

    /// <summary>Whether the player may ask about friends again. If not, all of them seem offline.</summary>
    internal bool MayAsk(double now) => quota.Questions.Take(1, now);

    /// <summary>Whether this is the user's latest connection.</summary>
    internal bool IsLatest => quota.Latest == this;

    internal void Hear(double now)
    {
        LastHeard = now;
        if (quota.Work.At(now) > Home.MostWork(now))
            throw new OffenceException(DisconnectCause.LimitExceeded, "A peer talks too much.");
    }

    /// <summary>Counts what the service has done because of the user's message.</summary>
    internal void Pay(int work, double now)
    {
        quota.Work.Add(Math.Min(work, Limits.WorkAtOnce), now);
        Home.Work.Add(work, now);
    }

    internal void Close()
    {
        if (IsClosed)
            return;
        IsClosed = true;
        Home.Connections--;
        close();
    }
}
