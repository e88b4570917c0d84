namespace Skirmora.Rooms;

/// <summary>What the service knows of a friend.</summary>
/// <param name="UserId">The id that was asked for.</param>
/// <param name="IsOnline">Whether the friend is connected.</param>
/// <param name="Room">The name of the friend's room; empty outside of one.</param>
public sealed record Friend(string UserId, bool IsOnline, string Room);
