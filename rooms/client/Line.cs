namespace Skirmora.Rooms;

/// <summary>How things stand between the game and its servers, whether or not the player is in a room.</summary>
public enum Line
{
    /// <summary>No server has answered yet, or not again since one was lost. One may still do so.</summary>
    Searching,

    /// <summary>A server answers, but the player isn't connected to it, or not yet.</summary>
    Found,

    /// <summary>The player is connected to a server.</summary>
    Online,

    /// <summary>The connection has broken, but the server keeps the player's place for a while.</summary>
    Interrupted,

    /// <summary>No server is to be expected.</summary>
    Alone,
}
