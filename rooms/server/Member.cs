namespace Skirmora.Rooms;

/// <summary>The server's record of a player in a room.</summary>
sealed class Member(Room room, Session session, int actor, string nick, Dictionary<string, Value> properties)
{
    public Room Room { get; } = room;
    public Session Session { get; } = session;
    public int Actor { get; } = actor;
    public Dictionary<string, Value> Properties { get; } = properties;

    public double EnteredAt { get; init; }

    /// <summary>When the player started to receive the room's messages without interruption.</summary>
    public double HearsSince => Math.Max(EnteredAt, Session.HeardAgainAt);

    /// <summary>Whether this player had already received the state of the match when the master last changed.</summary>
    public bool HasBeenTold { get; set; }

    /// <summary>When this player last complained about the master.</summary>
    public double ComplainedAt { get; set; } = double.NegativeInfinity;

    /// <inheritdoc cref="Link.Send"/>
    public void Send(byte[] message, bool isShared = false) => Session.Send(message, isShared);

    public void Write(MessageWriter message) =>
        message.Number(Actor).Text(Session.UserId).Text(nick).Properties(Properties);
}
