namespace Skirmora.Rooms;

/// <summary>What one peer may send and hold. A battle needs a tenth of it.</summary>
static class Limits
{
    public const int MessageBytes = 16 * 1024;
    /// <summary>Names of rooms, players, templates, maps and properties.</summary>
    public const int NameBytes = 128;
    /// <summary>So long a player's name always fits, whatever its letters.</summary>
    public const int NickLetters = 40;
    /// <summary>The text of one property.</summary>
    public const int TextBytes = 512;
    /// <summary>Values of one call, one shared object or one object's stream.</summary>
    public const int Values = 32;
    public const int Properties = 48;
    public const int Friends = 256;

    public const int MessagesASecond = 400;
    public const int MessagesAtOnce = 3000;
    /// <summary>What going into a room counts for.</summary>
    public const int MessagesOfEntry = 20;
    public const int BytesASecond = 64 * 1024;
    public const int BytesAtOnce = 128 * 1024;

    /// <summary>Seats of one room.</summary>
    public const int Players = 16;
    /// <summary>Living shared objects and kept calls of one player.</summary>
    public const int Memories = 500;
    public const int MemoryBytes = 64 * 1024;
    /// <summary>Shared objects and kept calls of a room together: what a player who joins late is sent.</summary>
    public const int RoomMemoryBytes = 512 * 1024;
    /// <summary>What one room shows in the lobby.</summary>
    public const int ListingBytes = 1024;
    /// <summary>What a player in the lobby is told at once of rooms that have changed. The rest follows.</summary>
    public const int ListChangesBytes = 16 * 1024;
    /// <summary>The rooms that a lobby lists together: who comes in is sent all of them at once.</summary>
    public const int ListBytes = 256 * 1024;
    /// <summary>Sent to a peer and not confirmed by it: more than the seven others of a battle can send at once and until the next confirmation.</summary>
    public const int BacklogBytes = 1536 * 1024;
}
