namespace Skirmora.ActiveSkills;

/// <summary>Lets the player choose where the hero takes the army.</summary>
/// <remarks>To come.</remarks>
public sealed class ActiveHeroSkillTeleport : Component
{
    /// <summary>The player begins to choose; raised with by how much the camera rises.</summary>
    public static Signal<int> OnZoomOutCameraForTeleporter { get; } = new();

    public static Signal OnZoomInCameraForTeleport { get; } = new();
}
