namespace Skirmora.Rooms;

/// <summary>Whether a friend is online, and in which room.</summary>
/// <param name="UserId">The id that was asked for.</param>
/// <param name="IsOnline">Whether the friend is connected and plays the same version.</param>
/// <param name="Room">The name of the friend's room; empty if the friend isn't in a room.</param>
public sealed record Friend(string UserId, bool IsOnline, string Room)
{
    /// <summary>Used as the room of a friend who is connected with a different version.</summary>
    internal const string Elsewhere = "*";

    /// <summary>Whether the friend is connected, but with a different version or different tuning numbers, so that the two never meet.</summary>
    public bool PlaysOtherVersion => !IsOnline && Room == Elsewhere;
}
