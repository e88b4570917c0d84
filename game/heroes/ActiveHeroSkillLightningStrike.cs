namespace Skirmora.ActiveSkills;

/// <summary>Lets the player aim the hero's lightning.</summary>
public sealed class ActiveHeroSkillLightningStrike : Component
{
    /// <inheritdoc cref="ActiveSkillRangeAttack.OnZoomOutCameraForRangeAttack"/>
    public static event Action<bool, int>? OnZoomOutCameraForRangeAttack;

    public static event Action? OnZoomInCameraForRangeAttack;
}
