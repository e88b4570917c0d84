namespace Skirmora.Rooms;

/// <summary>How much one peer may send and store. A normal battle needs about a tenth of these amounts.</summary>
static class Limits
{
    public const int MessageBytes = 16 * 1024;
    /// <summary>The longest name of a room, player, template, map or property.</summary>
    public const int NameBytes = 128;
    /// <summary>Player names are cut to this length, which always fits into <see cref="NameBytes"/>.</summary>
    public const int NickLetters = 40;
    /// <summary>The longest text of one property.</summary>
    public const int TextBytes = 512;
    /// <summary>The most values in one call, one shared object or one object's stream.</summary>
    public const int Values = 32;
    public const int Properties = 48;
    public const int Friends = 256;

    public const int MessagesASecond = 400;
    public const int MessagesAtOnce = 3000;
    /// <summary>Entering a room counts as this many messages.</summary>
    public const int MessagesOfEntry = 20;
    public const int BytesASecond = 64 * 1024;
    public const int BytesAtOnce = 128 * 1024;

    /// <summary>The most seats that a room can have.</summary>
    public const int Players = 16;
    /// <summary>Existing shared objects plus stored calls, per player.</summary>
    public const int Memories = 500;
    public const int MemoryBytes = 64 * 1024;
    /// <summary>All shared objects and stored calls of a room: everything that is sent to a player who joins late.</summary>
    public const int RoomMemoryBytes = 512 * 1024;
    /// <summary>Everything that one room shows in the lobby.</summary>
    public const int ListingBytes = 1024;
    /// <summary>The maximum size of one message to the lobby about changed rooms. Further changes are sent in the next one.</summary>
    public const int ListChangesBytes = 16 * 1024;
    /// <summary>The full room list, which is sent to every player who enters the lobby.</summary>
    public const int ListBytes = 256 * 1024;
    /// <summary>
    /// A peer is disconnected when more than this many bytes sent to it are unconfirmed. The seven others in a battle send less than that
    /// between two confirmations.
    /// </summary>
    public const int BacklogBytes = 1536 * 1024;
}
