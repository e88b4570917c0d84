namespace Skirmora.Rooms;

/// <summary>A player's session with the service. It survives a short loss of the connection.</summary>
/// <param name="visitor">The player's connection.</param>
/// <param name="count">Counts each message that is sent to the player.</param>
sealed class Session(Visitor visitor, Lobby lobby, Action<byte[]> count, double now)
{
    double silentFrom;
    int due;
    double dueSince = now;

    /// <summary>The secret with which the player resumes the session.</summary>
    public Guid Token { get; } = Guid.NewGuid();
    public string UserId { get; } = visitor.UserId;
    public Lobby Lobby { get; } = lobby;
    public Link Link { get; } = new();

    /// <summary>When the player connected.</summary>
    public double Since { get; } = now;

    /// <summary>The player's connection. It may be closed: then the player has some seconds to return with another one.</summary>
    public Visitor Visitor { get; set; } = visitor;

    /// <summary>The user's latest new connection, which probably wants to resume this session.</summary>
    public Visitor? Latest { get; set; }

    public double LastHeard { get; private set; } = now;

    /// <summary>When messages last began to arrive again after an interruption; far in the past if there was none.</summary>
    public double HeardAgainAt { get; private set; } = double.NegativeInfinity;

    /// <summary>The player's record in its current room; null if the player isn't in a room.</summary>
    public Member? Member { get; set; }

    /// <summary>How much memory was taken up by what is kept for the player when the service last looked.</summary>
    public long Memory { get; set; }

    /// <summary>Until when the player waits for an answer about friends; in the past if there is no question.</summary>
    public double AnswerDue { get; set; } = double.NegativeInfinity;

    /// <summary>The news that waits for the player's return. The same isn't kept twice, because strangers can cause any amount of it.</summary>
    public HashSet<(string Kind, string From, string Room)> Missed { get; } = [];

    public void Hear(double now)
    {
        if (now - LastHeard > Timing.Deafness)
            (silentFrom, HeardAgainAt) = (LastHeard, now);
        LastHeard = now;
    }

    /// <summary>
    /// The earliest time at which a message that arrives now can have been sent. After an interruption, everything that was sent during it arrives at
    /// once.
    /// </summary>
    public double EarliestNews(double now) =>
        Math.Min(now - Timing.LongestDelay, now < HeardAgainAt + Timing.CatchUp ? silentFrom : now);

    /// <summary>
    /// Whether the player doesn't confirm what it was sent long ago, so that the service has to keep it. A player who returns after a silence has time
    /// to do so.
    /// </summary>
    public bool IsTooSlow(double now)
    {
        if (Link.Confirmed >= due)
            (due, dueSince) = (Link.Sent, now);
        return Link.Backlog > Limits.Backlog || now - dueSince > Timing.Resume + Timing.Silence;
    }

    /// <inheritdoc cref="Link.Send"/>
    public void Send(byte[] message, bool isShared = false)
    {
        count(message);
        Link.Send(message, isShared);
    }
}
