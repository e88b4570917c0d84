namespace Skirmora.Rooms;

/// <summary>The service's record of a connection.</summary>
public sealed class Visitor
{
    readonly IPeer peer;
    readonly Usage own;

    /// <param name="own">What the user has used, over all connections.</param>
    internal Visitor(string userId, IPeer peer, Home home, Usage own, double now)
    {
        (UserId, this.peer, Home, this.own) = (userId, peer, home, own);
        LastHeard = Since = now;
    }

    internal string UserId { get; }
    internal Home Home { get; }

    /// <inheritdoc cref="IPeer.Waiting"/>
    internal int Waiting => peer.Waiting;

    /// <summary>When it was made.</summary>
    internal double Since { get; }

    internal double LastHeard { get; set; }
    internal bool IsClosed { get; private set; }

    /// <summary>The player's session; null until the player has sent its greeting.</summary>
    internal Session? Session { get; set; }

    /// <summary>How long it takes until the service does something for the user again; not above 0 unless it has lately done too much.</summary>
    internal double SecondsToWait(double now) => own.SecondsTo(Home.MostFor(now), now);

    /// <summary>Counts what the service has done because of the user.</summary>
    internal void Pay(int work, double now)
    {
        own.Add(work, now);
        Home.Add(work, now);
    }

    internal double Used(double now) => own.At(now);

    /// <summary>Continues with what somebody else had used, up to the amount with which the user doesn't have to wait yet.</summary>
    internal void TakeOver(Usage other, double now)
    {
        var amount = Math.Min(other.At(now), Home.MostFor(now));
        other.Add(-amount, now);
        own.Add(Math.Max(0, amount - own.At(now)), now);
    }

    internal void Send(byte[] message) => peer.Send(message);

    internal void Close()
    {
        IsClosed = true;
        peer.Close();
    }
}
