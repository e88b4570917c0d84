namespace Skirmora.FX;

/// <summary>What a hero's skill shows around a swarm for as long as it lasts there. It is made for a radius of 1.</summary>
public sealed class HeroAuraFx : SwarmEffect
{
    public override bool IsOver => Swarm.HeroAura != Kind;

    protected override void Begin() => Live();

    protected override void Live() => (Object.LocalScale, Object.LocalAngle) = (new(Swarm.GetRadius()), Swarm.FacingAngle);
}
