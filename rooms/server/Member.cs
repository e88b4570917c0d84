namespace Skirmora.Rooms;

/// <summary>The server's record of a player in a room.</summary>
sealed class Member(Room room, Session session, int actor, string nick, Dictionary<string, Value> properties)
{
    public Room Room { get; } = room;
    public Session Session { get; } = session;
    public int Actor { get; } = actor;
    public Dictionary<string, Value> Properties { get; } = properties;

    public double EnteredAt { get; init; }

    /// <summary>When the player began to hear everything that happens in the room.</summary>
    public double HearsSince => Math.Max(EnteredAt, Session.HeardAgainAt);

    /// <summary>Whether a former master has told this player how things stand.</summary>
    public bool HasBeenTold { get; set; }

    /// <summary>When this player last complained about the master.</summary>
    public double ComplainedAt { get; set; } = double.NegativeInfinity;

    public void Send(byte[] message) => Session.Send(message);

    public void Write(MessageWriter message) =>
        message.Number(Actor).Text(Session.UserId).Text(nick).Properties(Properties);
}
