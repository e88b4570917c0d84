namespace Skirmora;

/// <summary>The state of a task that pays rubies. The numbers are saved.</summary>
public enum PreOfferwallState
{
    Open,

    /// <summary>Started; it pays some time later.</summary>
    Pending,

    /// <summary>Paid for good.</summary>
    Done,
}
