namespace Skirmora.Rooms;

/// <summary>The service's record of a connection.</summary>
public sealed class Visitor
{
    readonly Quota quota;
    readonly Action close;

    /// <param name="quota">Shared by all connections of the user.</param>
    internal Visitor(string userId, string home, Quota quota, Action<byte[]> send, Action close, double now)
    {
        (UserId, Home, this.quota) = (userId, home, quota);
        Send = send;
        this.close = close;
        LastHeard = quota.LastUsed = now;
    }

    internal string UserId { get; }
    internal string Home { get; }
    internal Action<byte[]> Send { get; }
    internal double LastHeard { get; private set; }
    internal bool IsClosed { get; private set; }

    /// <summary>The player's session; null until the player has sent its greeting.</summary>
    internal Session? Session { get; set; }

    /// <summary>Whether the player may ask about friends again. If not, all of them seem offline.</summary>
    internal bool MayAsk(double now) => quota.Questions.Take(1, now);

    internal void Hear(int count, int size, double now)
    {
        LastHeard = quota.LastUsed = now;
        if (!quota.Messages.Take(count, now) || !quota.Bytes.Take(size, now))
            throw new OffenceException(DisconnectCause.LimitExceeded, "A peer talks too much.");
    }

    internal void Close()
    {
        IsClosed = true;
        close();
    }
}
