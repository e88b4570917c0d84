namespace Skirmora.Rooms;

/// <summary>
/// Ids of shared objects. Each player has its own block, so a peer can choose unique ids without asking the server. The first block is for objects
/// that every peer creates locally, such as parts of the map. All ids are higher than any player's number, so one number is enough to identify the
/// owner of an army: a player's number, or the id reserved for a bot.
/// </summary>
static class ObjectIds
{
    /// <summary>The highest number that a player of a room can have. A room that has seen this many players lets nobody else in.</summary>
    public const int MaxActor = 99_999;

    public const int Block = 10_000;

    const int First = 1_000_000;

    /// <summary>The id at <paramref name="index"/> in a player's block; player 0 stands for the first block.</summary>
    public static int Of(int actor, int index) => First + actor * Block + index;

    public static int MakerOf(int id) => (id - First) / Block;

    /// <summary>Whether every peer creates the object locally, so that the server doesn't have to announce it.</summary>
    public static bool IsPlaced(int id) => id is >= First and < First + Block;
}
