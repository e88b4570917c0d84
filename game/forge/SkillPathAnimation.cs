namespace Skirmora.UI;

/// <summary>Lets light run from a finished upgrade to what it makes stronger.</summary>
/// <remarks>To come.</remarks>
public sealed class SkillPathAnimation : Component
{
    public static Signal OnAnimationFlowFinished { get; } = new();
}
