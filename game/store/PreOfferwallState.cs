namespace Skirmora;

/// <summary>How far the player is with a task that pays rubies. The numbers are saved.</summary>
public enum PreOfferwallState
{
    Open,

    /// <summary>Begun; it pays some time later.</summary>
    Pending,

    /// <summary>Paid for good.</summary>
    Done,
}
