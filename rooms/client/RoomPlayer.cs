namespace Skirmora.Rooms;

/// <summary>A player of the room.</summary>
public sealed class RoomPlayer
{
    /// <summary>Creates a stand-in for a player, such as for a bot's row in a score table.</summary>
    public RoomPlayer(int actor, string userId, string nick)
        : this(actor, userId, nick, new Properties())
    {
    }

    internal RoomPlayer(int actor, string userId, string nick, Properties properties) =>
        (Actor, UserId, Nick, Properties) = (actor, userId, nick, properties);

    /// <summary>The player's number in the room, from 1; 0 outside of a room. Numbers are never reused.</summary>
    public int Actor { get; internal set; }

    /// <summary>The player's id, the same in every room; never empty.</summary>
    public string UserId { get; internal set; }

    /// <summary>The name to show. Another player may have chosen it, so show it as plain text.</summary>
    public string Nick { get; internal set; }

    /// <summary>The player's properties.</summary>
    public Properties Properties { get; }

    public override string ToString() => $"{Nick} ({Actor})";
}
