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

    /// <summary>
    /// A player who has lately caused more work than this has to wait. Work is counted in bytes that the service sends to anybody because of the player's
    /// messages. In a full room, the master causes a fifth of this, and everybody else a twentieth.
    /// </summary>
    public const int Work = 512 * 1024;
    /// <summary>
    /// How much a player's game handles in one frame. Honest servers send less in a second, except to players who were cut off. These catch up within
    /// half a second.
    /// </summary>
    public const int WorkOfFrame = Work / 2;
    /// <summary>The work of asking the database for a player's friends.</summary>
    public const int WorkOfQuestion = 25 * 1024;
    /// <summary>If all players at one address have caused more, those have to wait who have caused more than an equal part of it.</summary>
    public const int WorkOfHome = 64 * Work;
    /// <summary>How many of the server's places one address may have: enough for a school.</summary>
    public const int PlacesOfHome = 300;

    /// <summary>The most seats that a room can have.</summary>
    public const int Players = 16;
    /// <summary>The work for a player's existing shared objects and stored calls, when they are sent to somebody who joins late.</summary>
    public const int Memory = 64 * 1024;
    /// <summary>The same for everything that a room has stored.</summary>
    public const int RoomMemory = 512 * 1024;
    /// <summary>Everything that one room shows in the lobby.</summary>
    public const int ListingBytes = 1024;
    /// <summary>The maximum size of one message to the lobby about changed rooms. Further changes are sent in the next one.</summary>
    public const int ListChangesBytes = 16 * 1024;
    /// <summary>How many rooms a player remembers. No honest server lists that many.</summary>
    public const int Rooms = 10_000;
    /// <summary>The full room list, which is sent to every player who enters the lobby.</summary>
    public const int ListBytes = 256 * 1024;
    /// <summary>
    /// A peer is disconnected when what it hasn't confirmed would be more work than this to send again. All others in its room together can't cause that much
    /// while it is silent for <see cref="Timing.Resume"/>.
    /// </summary>
    public const int Backlog = 7 * Work;

    /// <summary>The work for one message. Even a short one takes time.</summary>
    public static int WorkFor(int bytes) => 100 + bytes;
}
