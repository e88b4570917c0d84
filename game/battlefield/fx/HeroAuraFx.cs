namespace Skirmora.FX;

/// <summary>The effect of a hero's skill around a swarm, for as long as the skill lasts. It is made for a radius of 1.</summary>
public sealed class HeroAuraFx : SwarmEffect
{
    public override bool IsOver => Swarm.HeroAura != Kind;

    protected override void Begin() => Live();

    protected override void Live() => (Object.LocalScale, Object.LocalAngle) = (new(Swarm.GetRadius()), Swarm.FacingAngle);
}
