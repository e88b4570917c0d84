namespace Skirmora.Engine;

/// <summary>A transition from one state of an <see cref="Animator"/> to another.</summary>
public sealed class AnimatorTransition(string to)
{
    public string To { get; } = to;

    /// <summary>The trigger that it needs, if any.</summary>
    public string? Trigger { get; init; }

    /// <summary>A condition, such as <c>animator => animator.Is("Strong")</c>.</summary>
    public Func<Animator, bool>? When { get; init; }

    /// <summary>How long the old state plays on before the new one starts.</summary>
    public float Seconds { get; init; }
}
