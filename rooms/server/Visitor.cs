namespace Skirmora.Rooms;

/// <summary>A connection as the service sees it, from its first message on.</summary>
public sealed class Visitor
{
    readonly Allowance messages = new(Limits.MessagesASecond, Limits.MessagesAtOnce);
    readonly Allowance bytes = new(Limits.BytesASecond, Limits.BytesAtOnce);
    readonly Allowance questions = new(QuestionsASecond, QuestionsAtOnce);
    readonly Action close;

    // Each is looked up in the database. An honest player asks every few seconds.
    const int QuestionsASecond = 1, QuestionsAtOnce = 10;

    internal Visitor(string userId, string home, Action<byte[]> send, Action close, double now)
    {
        (UserId, Home) = (userId, home);
        Send = send;
        this.close = close;
        LastHeard = now;
    }

    internal string UserId { get; }
    internal string Home { get; }
    internal Action<byte[]> Send { get; }
    internal double LastHeard { get; private set; }
    internal bool IsClosed { get; private set; }

    /// <summary>The player's stay at the service; none until it has greeted.</summary>
    internal Session? Session { get; set; }

    /// <summary>Whether the player may ask for friends once more. Who asks too often finds none.</summary>
    internal bool MayAsk(double now) => questions.Take(1, now);

    internal void Hear(int count, int size, double now)
    {
        LastHeard = now;
        if (!messages.Take(count, now) || !bytes.Take(size, now))
            throw new OffenceException(DisconnectCause.LimitExceeded, "A peer talks too much.");
    }

    internal void Close()
    {
        IsClosed = true;
        close();
    }
}
