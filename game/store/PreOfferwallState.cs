namespace Skirmora;

/// <summary>The state of a task that earns rubies. The numbers are saved.</summary>
public enum PreOfferwallState
{
    Open,

    /// <summary>Started; the reward comes after a while.</summary>
    Pending,

    /// <summary>Rewarded, and can't be repeated.</summary>
    Done,
}
