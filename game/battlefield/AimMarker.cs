namespace Skirmora;

/// <summary>Shows what a hero would reach where the player points.</summary>
public sealed class AimMarker : SceneObject
{
    static readonly Color Refused = Color.Of(0xF03A2E);

    readonly Ring ring = new() { Width = 0.7f, Order = 2 };

    public AimMarker() : base("aim marker")
    {
        IsActiveSelf = false;
        Components.Add(ring);
    }

    /// <summary>Follows the player while the own army aims.</summary>
    /// <param name="isRefused">Says where the hero can't go.</param>
    public void Follow(SwarmGroupController? army, Func<ActiveSkill, Vector3, bool> isRefused)
    {
        var point = army?.HeroSkill is AimedSkill { IsAiming: true } && Input.PointedPixel is { } pixel ? Camera.Main?.ToGround(pixel) : null;
        IsActiveSelf = point != null;
        if (point is not { } place)
            return;
        Position = EnvironmentController.Instance?.KeepInField(place) ?? place;
        ring.Radius = army!.HeroSkill is ActiveHeroSkillLightningStrike lightning ? lightning.Radius : army.GetWholeSwarmGroupRadius();
        var color = isRefused(army.HeroSkill!, Position) ? Refused : army.GroupColor;
        (ring.Color, ring.Fill) = (color, color.WithAlpha(0.2f));
    }
}
