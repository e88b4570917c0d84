namespace Skirmora;

/// <summary>Shows what a hero would reach where the player points.</summary>
public sealed class AimMarker : SceneObject
{
    readonly Ring ring = new() { Width = 0.5f, Order = 1 };

    public AimMarker() : base("aim marker")
    {
        IsActiveSelf = false;
        Components.Add(ring);
    }

    /// <summary>Follows the player while the own army aims.</summary>
    public void Follow(SwarmGroupController? army)
    {
        var point = army?.HeroSkill is AimedSkill { IsAiming: true } && Input.PointedPixel is { } pixel ? Camera.Main?.ToGround(pixel) : null;
        IsActiveSelf = point != null;
        if (point is not { } place)
            return;
        Position = EnvironmentController.Instance?.KeepInField(place) ?? place;
        ring.Radius = army!.HeroSkill is ActiveHeroSkillLightningStrike lightning ? lightning.Radius : army.GetWholeSwarmGroupRadius();
        (ring.Color, ring.Fill) = (army.GroupColor, army.GroupColor.WithAlpha(0.2f));
    }
}
