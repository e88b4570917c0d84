namespace Skirmora.Rooms;

/// <summary>Whose remote calls a receiver accepts. All others are dropped and logged.</summary>
[Flags]
public enum From
{
    /// <summary>Whoever was the room's master when the room passed the call on. It must speak to all, or to all others.</summary>
    Master = 1,

    /// <summary>The player who owns the object; for an object of the room, the master.</summary>
    Owner = 2,

    /// <summary>Every player.</summary>
    Anybody = 4,
}
