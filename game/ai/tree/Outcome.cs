namespace Skirmora;

/// <summary>The outcome of a behaviour tree's task.</summary>
public enum Outcome
{
    /// <summary>The task hasn't run yet, or was interrupted.</summary>
    None,
    Success,
    Failure,

    /// <summary>The task continues in the next tick.</summary>
    Running,
}
