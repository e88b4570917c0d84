namespace Skirmora.Rooms;

/// <summary>
/// One side of a session that continues when its connection is replaced. Both sides count the messages they receive; on a new connection each sends
/// its count, and the other sends again whatever is missing.
/// </summary>
sealed class Link
{
    const byte FirstCounted = 16;

    readonly Queue<byte[]> unconfirmed = new();
    Action<byte[]>? transmit;
    int sentAgain;

    /// <summary>How many counted messages have arrived from the other side.</summary>
    public int Received { get; private set; }

    public int Sent => Confirmed + unconfirmed.Count;

    /// <summary>How many messages have arrived at the other side, as far as it has said.</summary>
    public int Confirmed { get; private set; }

    /// <summary>The work of sending again what the other side hasn't confirmed.</summary>
    public int Backlog { get; private set; }

    /// <summary>What the other side may not have received yet.</summary>
    public IEnumerable<byte[]> Unconfirmed => unconfirmed;

    /// <summary>Whether messages have to wait for a new connection.</summary>
    public bool IsCut => transmit == null;

    public static bool IsCounted(ReadOnlySpan<byte> message) => message[0] >= FirstCounted;

    public void CountReceived() => Received++;

    public void Send(byte[] message)
    {
        unconfirmed.Enqueue(message);
        Backlog += Limits.WorkFor(message.Length);
        transmit?.Invoke(message);
    }

    /// <summary>Called when the other side confirms that it has received <paramref name="count"/> messages.</summary>
    public void Confirm(int count)
    {
        if (count < Confirmed || count > Sent)
            throw new OffenceException(DisconnectCause.BrokenMessage, "A peer confirms what it was never sent.");
        for (; Confirmed < count; Confirmed++)
            Backlog -= Limits.WorkFor(unconfirmed.Dequeue().Length);
    }

    public void Open(Action<byte[]> through) => transmit = through;

    public void Cut() => transmit = null;

    /// <summary>Switches to a new connection, and sends everything that the other side has missed.</summary>
    /// <returns>Whether an earlier new connection was already sent some of that.</returns>
    public bool Resume(Action<byte[]> through, int count)
    {
        Confirm(count);
        Open(through);
        foreach (var message in unconfirmed)
            through(message);
        var isRepeated = sentAgain > Confirmed;
        sentAgain = Sent;
        return isRepeated;
    }
}
