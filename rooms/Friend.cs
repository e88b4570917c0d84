namespace Skirmora.Rooms;

/// <summary>What the service knows of a friend.</summary>
/// <param name="UserId">The id that was asked for.</param>
/// <param name="IsOnline">Whether the friend is connected, and plays the same version.</param>
/// <param name="Room">The name of the friend's room; empty outside of one.</param>
public sealed record Friend(string UserId, bool IsOnline, string Room)
{
    /// <summary>Stands for the room of a friend who is connected with another version. Older games take that friend for offline.</summary>
    internal const string Elsewhere = "*";

    /// <summary>The friend is connected, but plays another version or with other numbers, so the two never meet.</summary>
    public bool PlaysOtherVersion => !IsOnline && Room == Elsewhere;
}
