namespace Skirmora;

/// <summary>What came of a task of a behaviour tree.</summary>
public enum Outcome
{
    /// <summary>It hasn't run yet, or was broken off.</summary>
    None,
    Success,
    Failure,

    /// <summary>It goes on in the next tick.</summary>
    Running,
}
