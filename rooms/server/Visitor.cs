namespace Skirmora.Rooms;

/// <summary>The service's record of a connection.</summary>
public sealed class Visitor
{
    readonly Usage own;
    readonly Action close;

    /// <param name="own">What the user has used, over all connections.</param>
    internal Visitor(string userId, Home home, Usage own, Action<byte[]> send, Action close, double now)
    {
        (UserId, Home, this.own) = (userId, home, own);
        Send = send;
        this.close = close;
        LastHeard = Since = now;
    }

    internal string UserId { get; }
    internal Home Home { get; }
    internal Action<byte[]> Send { get; }

    /// <summary>When it was made.</summary>
    internal double Since { get; }

    internal double LastHeard { get; set; }
    internal bool IsClosed { get; private set; }

    /// <summary>The player's session; null until the player has sent its greeting.</summary>
    internal Session? Session { get; set; }

    /// <summary>Whether the service has lately done more for the user than it should.</summary>
    internal bool IsOverLimit(double now) => own.At(now) > Home.MostFor(now);

    /// <summary>Counts what the service has done because of the user.</summary>
    internal void Pay(int work, double now)
    {
        own.Add(work, now);
        Home.Add(work, now);
    }

    internal void Close()
    {
        IsClosed = true;
        close();
    }
}
