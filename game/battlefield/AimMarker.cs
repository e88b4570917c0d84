namespace Skirmora;

/// <summary>Marks the area around the pointer that a hero would hit.</summary>
public sealed class AimMarker : SceneObject
{
    static readonly Color Refused = Color.Of(0xF03A2E);

    readonly Ring ring = new() { Width = 0.7f, Order = 2 };

    public AimMarker() : base("aim marker")
    {
        IsActiveSelf = false;
        Components.Add(ring);
    }

    /// <summary>Follows the pointer while the player's army is aiming.</summary>
    public void Follow(SwarmGroupController? army)
    {
        var point = army?.HeroSkill is AimedSkill { IsAiming: true } && Input.PointedPixel is { } pixel ? Camera.Main?.ToGround(pixel) : null;
        IsActiveSelf = point != null;
        if (army?.HeroSkill is not AimedSkill skill || point is not { } place)
            return;
        Position = EnvironmentController.Instance?.KeepInField(place) ?? place;
        ring.Radius = skill is ActiveHeroSkillLightningStrike lightning ? lightning.Radius : army.GetWholeSwarmGroupRadius();
        var color = skill.MayStrike(Position) ? army.GroupColor : Refused;
        (ring.Color, ring.Fill) = (color, color.WithAlpha(0.2f));
    }
}
