namespace Skirmora.Rooms;

/// <summary>How much one peer may send and hold. A battle needs a tenth of it.</summary>
static class Limits
{
    public const int MessageBytes = 16 * 1024;
    /// <summary>Names of rooms, players, templates, maps and properties.</summary>
    public const int NameBytes = 128;
    /// <summary>A player's name of this length always fits, whatever its letters.</summary>
    public const int NickLetters = 40;
    /// <summary>The text of one property.</summary>
    public const int TextBytes = 512;
    /// <summary>Values of one call, one shared object or one object's stream.</summary>
    public const int Values = 32;
    public const int Properties = 48;
    public const int Friends = 256;

    public const int MessagesASecond = 400;
    public const int MessagesAtOnce = 3000;
    /// <summary>How many messages entering a room counts as.</summary>
    public const int MessagesOfEntry = 20;
    public const int BytesASecond = 64 * 1024;
    public const int BytesAtOnce = 128 * 1024;

    /// <summary>Seats of one room.</summary>
    public const int Players = 16;
    /// <summary>Living shared objects and kept calls of one player.</summary>
    public const int Memories = 500;
    public const int MemoryBytes = 64 * 1024;
    /// <summary>Shared objects and kept calls of a room together: everything that is sent to a player who joins late.</summary>
    public const int RoomMemoryBytes = 512 * 1024;
    /// <summary>Everything that one room shows in the lobby.</summary>
    public const int ListingBytes = 1024;
    /// <summary>How much a player in the lobby is sent at once about rooms that have changed. The rest follows.</summary>
    public const int ListChangesBytes = 16 * 1024;
    /// <summary>All rooms that a lobby lists: a player who enters it is sent all of them at once.</summary>
    public const int ListBytes = 256 * 1024;
    /// <summary>
    /// Sent to a peer, but not yet confirmed by it. This is more than the seven others in a battle can send before the next confirmation.
    /// </summary>
    public const int BacklogBytes = 1536 * 1024;
}
