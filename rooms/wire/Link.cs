namespace Skirmora.Rooms;

/// <summary>
/// One side of a session that continues when its connection is replaced. Both sides count the messages they receive; on a new connection each sends
/// its count, and the other sends again whatever is missing.
/// </summary>
sealed class Link
{
    const byte FirstCounted = 16;

    /// <summary>What each recipient of a message adds to the memory that it takes.</summary>
    const int Place = 24;

    readonly Queue<(byte[] Message, int Own, int Shared)> unconfirmed = new();
    Action<byte[]>? transmit;
    int sentAgain;
    bool hasOthers;
    int othersSince;

    /// <summary>How many counted messages have arrived from the other side.</summary>
    public int Received { get; private set; }

    public int Sent => Confirmed + unconfirmed.Count;

    /// <summary>How many messages have arrived at the other side, as far as it has said.</summary>
    public int Confirmed { get; private set; }

    /// <summary>The work of sending again what the other side hasn't confirmed.</summary>
    public int Backlog { get; private set; }

    /// <summary>How much of the backlog is kept for the other side alone.</summary>
    public int Own { get; private set; }

    /// <summary>How much of the backlog is kept only once for everybody in the same room.</summary>
    public int Shared { get; private set; }

    /// <summary>What the other side may not have received yet.</summary>
    public IEnumerable<byte[]> Unconfirmed => unconfirmed.Select(sent => sent.Message);

    /// <summary>Whether messages have to wait for a new connection.</summary>
    public bool IsCut => transmit == null;

    public static bool IsCounted(ReadOnlySpan<byte> message) => message[0] >= FirstCounted;

    public void CountReceived() => Received++;

    /// <param name="isShared">Whether others are sent the same message, so that it is kept only once.</param>
    public void Send(byte[] message, bool isShared = false)
    {
        var work = Limits.WorkFor(message.Length);
        var own = isShared ? Place : work;
        // Outside a room, it is kept for thousands, and hardly counts.
        var shared = hasOthers ? work - own : 0;
        unconfirmed.Enqueue((message, own, shared));
        Backlog += work;
        Own += own;
        Shared += shared;
        transmit?.Invoke(message);
    }

    /// <summary>Called when the other side enters a room.</summary>
    public void MeetOthers() => hasOthers = true;

    /// <summary>Called when the other side leaves its room. What it hasn't confirmed by then may soon be kept for it alone.</summary>
    public void LeaveOthers() => (Own, Shared, hasOthers, othersSince) = (Own + Shared, 0, false, Sent);

    /// <summary>Called when the other side confirms that it has received <paramref name="count"/> messages.</summary>
    /// <param name="waiting">
    /// How many messages haven't left yet. Those can't have arrived, so they still have to be kept. Otherwise, anybody could fill the memory with
    /// what they never read.
    /// </param>
    public void Confirm(int count, int waiting = 0)
    {
        if (count < Confirmed || count > Sent)
            throw new OffenceException(DisconnectCause.BrokenMessage, "A peer confirms what it was never sent.");
        for (count = Math.Min(count, Sent - waiting); Confirmed < count; Confirmed++)
        {
            var (message, own, shared) = unconfirmed.Dequeue();
            Backlog -= Limits.WorkFor(message.Length);
            Own -= own;
            if (Confirmed >= othersSince)
                Shared -= shared;
            else
                Own -= shared;
        }
    }

    public void Open(Action<byte[]> through) => transmit = through;

    public void Cut() => transmit = null;

    /// <summary>Switches to a new connection, and sends everything that the other side has missed.</summary>
    /// <returns>Whether an earlier new connection was already sent some of that.</returns>
    public bool Resume(Action<byte[]> through, int count)
    {
        Confirm(count);
        Open(through);
        foreach (var (message, _, _) in unconfirmed)
            through(message);
        var isRepeated = sentAgain > Confirmed;
        sentAgain = Sent;
        return isRepeated;
    }
}
