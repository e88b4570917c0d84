namespace Skirmora.ActiveSkills;

/// <summary>Lets the player aim the hero's lightning.</summary>
/// <remarks>To come.</remarks>
public sealed class ActiveHeroSkillLightningStrike : Component
{
    /// <inheritdoc cref="ActiveSkillRangeAttack.OnZoomOutCameraForRangeAttack"/>
    public static Signal<bool, int> OnZoomOutCameraForRangeAttack { get; } = new();

    public static Signal OnZoomInCameraForRangeAttack { get; } = new();
}
