namespace Skirmora.Rooms;

/// <summary>Why a connection to the service ended.</summary>
public enum DisconnectCause : byte
{
    /// <summary>The player's own wish.</summary>
    Asked,
    /// <summary>No server answered.</summary>
    Unreachable,
    /// <summary>The connection broke and didn't come back in time.</summary>
    TimedOut,
    /// <summary>The server stops.</summary>
    ServerStopped,
    /// <summary>The server speaks another version of the protocol.</summary>
    OtherProtocol,
    /// <summary>This player sent something that can't be read.</summary>
    BrokenMessage,
    /// <summary>This player sent more, or bigger things, than anybody may.</summary>
    LimitExceeded,
    /// <summary>This player didn't take in what it was sent.</summary>
    TooSlow,
    /// <summary>The server needed the place for others, and this player was in no room.</summary>
    ServerFull,
    /// <summary>The same player has come to a server from elsewhere, and goes on there.</summary>
    TakenOver,
}
