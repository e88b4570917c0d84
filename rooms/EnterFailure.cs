namespace Skirmora.Rooms;

/// <summary>Why a player didn't get into a room.</summary>
public enum EnterFailure : byte
{
    /// <summary>No room has the given name.</summary>
    NoSuchRoom,
    /// <summary>All seats of the named room are taken.</summary>
    RoomFull,
    /// <summary>The named room doesn't let anybody in.</summary>
    RoomClosed,
    /// <summary>A room of the given name exists, so it can't be created.</summary>
    NameTaken,
}
