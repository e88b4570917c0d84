namespace Skirmora.Rooms;

/// <summary>
/// Ids of shared objects, unique in a room without asking it: each player has its own block, and the first block is for what
/// every peer has by itself. All lie above the players' numbers, so armies of players and of bots can share one kind of id.
/// </summary>
static class ObjectIds
{
    /// <summary>The highest number that a player of a room can have. A room that has seen this many players lets nobody else in.</summary>
    public const int MaxActor = 99_999;

    public const int Block = 10_000;

    const int First = 1_000_000;

    /// <summary>The id number <paramref name="index"/> in a player's block; player 0 stands for the first block.</summary>
    public static int Of(int actor, int index) => First + actor * Block + index;

    public static int MakerOf(int id) => (id - First) / Block;

    /// <summary>Whether every peer has the object by itself, so that the room needn't know it.</summary>
    public static bool IsPlaced(int id) => id is >= First and < First + Block;
}
