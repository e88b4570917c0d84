namespace Skirmora;

/// <summary>The outcome of a behaviour tree's task.</summary>
public enum Outcome
{
    /// <summary>It hasn't run yet, or was interrupted.</summary>
    None,
    Success,
    Failure,

    /// <summary>It goes on in the next tick.</summary>
    Running,
}
