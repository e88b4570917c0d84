namespace Skirmora.Rooms;

/// <summary>A notification from a server to a player.</summary>
/// <param name="Kind">What it is about: one of the constants below.</param>
/// <param name="From">The name of the player who did it; empty if that doesn't matter.</param>
/// <param name="Room">The room that it is about; empty for none.</param>
public sealed record News(string Kind, string From = "", string Room = "")
{
    /// <summary>The player's list of friends has changed.</summary>
    public const string Friends = "friends";

    /// <summary>A friend invites the player into a room.</summary>
    public const string Invitation = "invitation";

    /// <summary>The server has a new gift for the player.</summary>
    public const string Gift = "gift";

    /// <summary>The user id of the player it is for.</summary>
    internal string UserId { get; init; } = "";

    internal Guid Id { get; init; } = Guid.NewGuid();
}
