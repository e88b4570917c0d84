namespace Skirmora.Rooms;

/// <summary>How things stand between the game and its servers, whether or not the player is in a room.</summary>
public enum Line
{
    /// <summary>The player isn't connected yet, or not again since a server was lost, but may soon be.</summary>
    Searching,

    /// <summary>A server answers, but the player isn't on the way there: they fight bots, or have just lost a battle.</summary>
    Found,

    /// <summary>The player is connected to a server.</summary>
    Online,

    /// <summary>The connection has broken while the player was in a room, where the server keeps their place for a while.</summary>
    Interrupted,

    /// <summary>No server answers, or none lets the player in: <see cref="RoomClient.Refusal"/>.</summary>
    Alone,
}
