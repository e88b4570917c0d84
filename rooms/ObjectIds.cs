namespace Skirmora.Rooms;

/// <summary>
/// Ids of shared objects, unique in a room without asking it: each player has a thousand of its own.
/// None equals a player's number, so armies of players and bots can share one kind of id.
/// </summary>
public static class ObjectIds
{
    /// <summary>The highest number that a player of a room can have. A room that has seen so many lets nobody in any more.</summary>
    public const int MaxActor = Block - 1;

    internal const int Block = 1000;

    /// <summary>Objects that every peer has by itself, such as those of a map, have the ids from here on.</summary>
    internal const int FirstPlaced = Block * Block;

    internal static int MakerOf(int id) => id / Block;
}
