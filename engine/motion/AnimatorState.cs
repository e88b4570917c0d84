namespace Skirmora.Engine;

/// <summary>A state of an <see cref="Animator"/>.</summary>
/// <param name="play">
/// Starts the animation. This can be a <see cref="Sequence"/>, which also calls methods at certain moments. Null if nothing moves.
/// </param>
public sealed class AnimatorState(string name, Func<Tween>? play = null)
{
    public string Name { get; } = name;

    /// <summary>The trigger that switches to this state from any other. It also restarts this state, unless its tween is endless.</summary>
    public string? Trigger { get; init; }

    /// <summary>The state that follows once this one has played to its end.</summary>
    public string? Next { get; init; }

    /// <summary>
    /// Additional transitions to other states. The first one whose conditions are met is used, before the triggers of other states are checked.
    /// </summary>
    public List<AnimatorTransition> Transitions { get; } = [];

    internal Tween? Play() => play?.Invoke();
}
