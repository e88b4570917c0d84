namespace Skirmora.UI;

/// <summary>Covers the start of the game and counts down to a match.</summary>
public sealed class LogoAnimationCanvas : Component
{
    /// <summary>Raised with whether the countdown led back into a running match.</summary>
    public static event Action<bool>? OnMatchCountdownEnded;
}
