namespace Skirmora.Rooms;

/// <summary>Why a connection to the service ended.</summary>
public enum DisconnectCause : byte
{
    /// <summary>The player disconnected on purpose.</summary>
    Asked,
    /// <summary>No server answered.</summary>
    Unreachable,
    /// <summary>The connection broke and wasn't restored in time.</summary>
    TimedOut,
    /// <summary>The server is stopping.</summary>
    ServerStopped,
    /// <summary>The server speaks a different version of the protocol.</summary>
    OtherProtocol,
    /// <summary>This player sent an unreadable message.</summary>
    BrokenMessage,
    /// <summary>This player sent a longer message, or wanted to store more, than any game does.</summary>
    LimitExceeded,
    /// <summary>This player didn't keep up with the messages sent to it.</summary>
    TooSlow,
    /// <summary>The server was full, and this player wasn't in a room.</summary>
    ServerFull,
    /// <summary>The same player has connected from somewhere else, and continues there.</summary>
    TakenOver,
}
