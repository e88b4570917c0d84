namespace Skirmora.ActiveSkills;

/// <summary>Lets the player aim the army's arrows.</summary>
/// <remarks>To come.</remarks>
public sealed class ActiveSkillRangeAttack : Component
{
    /// <summary>The player begins to aim; raised with whether the attack is the hero's, and with by how much the camera rises.</summary>
    public static Signal<bool, int> OnZoomOutCameraForRangeAttack { get; } = new();

    public static Signal OnZoomInCameraForRangeAttack { get; } = new();
}
