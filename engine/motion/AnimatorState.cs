namespace Skirmora.Engine;

/// <summary>One thing that an <see cref="Animator"/> can play.</summary>
/// <param name="play">
/// Starts the animation. This can be a <see cref="Sequence"/>, which also calls methods at certain moments. Null if nothing moves.
/// </param>
public sealed class AnimatorState(string name, Func<Tween>? play = null)
{
    public string Name { get; } = name;

    /// <summary>The trigger that leads here from every state. It also restarts this state, unless its tween is endless.</summary>
    public string? Trigger { get; init; }

    /// <summary>The state that follows once this one has played to its end.</summary>
    public string? Next { get; init; }

    /// <summary>Further ways out of this state. The first open one is taken, before any trigger of another state.</summary>
    public List<AnimatorTransition> Transitions { get; } = [];

    internal Tween? Play() => play?.Invoke();
}
