namespace Skirmora.Rooms;

/// <summary>
/// Whose remote calls a receiver accepts. All others are dropped and logged. Calls from the master or the owner only count if everybody hears them.
/// </summary>
[Flags]
public enum From
{
    /// <summary>The player who was master when the room relayed the call.</summary>
    Master = 1,

    /// <summary>The player who owns the object; for an object of the room, the master.</summary>
    Owner = 2,

    /// <summary>Every player.</summary>
    Anybody = 4,
}
