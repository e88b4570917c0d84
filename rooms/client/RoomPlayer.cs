namespace Skirmora.Rooms;

/// <summary>A player of the room.</summary>
public sealed class RoomPlayer
{
    /// <summary>Makes a record that looks like a player, such as a bot's row of a score table.</summary>
    public RoomPlayer(int actor, string userId, string nick)
        : this(actor, userId, nick, new Properties())
    {
    }

    internal RoomPlayer(int actor, string userId, string nick, Properties properties) =>
        (Actor, UserId, Nick, Properties) = (actor, userId, nick, properties);

    /// <summary>The player's number in the room, from 1. It is never given twice; 0 outside of a room.</summary>
    public int Actor { get; internal set; }

    /// <summary>Who the player is, in every room; never empty.</summary>
    public string UserId { get; internal set; }

    /// <summary>The name to show. It comes from outside: show it as plain text.</summary>
    public string Nick { get; internal set; }

    /// <summary>What the player says about itself.</summary>
    public Properties Properties { get; }

    public override string ToString() => $"{Nick} ({Actor})";
}
