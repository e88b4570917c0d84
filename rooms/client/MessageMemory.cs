namespace Skirmora.Rooms;

/// <summary>Counts the memory that this thread allocates to send and receive messages, and to create the objects that come with them.</summary>
/// <remarks>What the game does with them isn't counted.</remarks>
sealed class MessageMemory
{
    bool counts;
    long since;

    public long Bytes { get; private set; }

    /// <summary>Counts the memory that is allocated until the returned part is disposed.</summary>
    public Part Count() => Begin(counts: true);

    /// <summary>Stops counting until the returned part is disposed.</summary>
    public Part LeaveOut() => Begin(counts: false);

    Part Begin(bool counts)
    {
        var before = this.counts;
        Switch(counts);
        return new Part(this, before);
    }

    void Switch(bool on)
    {
        var now = GC.GetAllocatedBytesForCurrentThread();
        if (counts)
            Bytes += now - since;
        (counts, since) = (on, now);
    }

    public readonly ref struct Part(MessageMemory memory, bool before) : IDisposable
    {
        public void Dispose() => memory.Switch(before);
    }
}
