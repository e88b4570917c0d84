namespace Skirmora.FX;

/// <summary>The effect of a hero's skill around a swarm, for as long as the skill lasts. It is made for a radius of 1.</summary>
public sealed class HeroAuraFx : SwarmEffect
{
    public override bool IsOver => Swarm.HeroAura != Kind;

    protected override void Begin() => Live();

    protected override void Live()
    {
        var isShield = Kind is FXPool.PoolType.HeroFX_ProtectiveShield_1 or FXPool.PoolType.HeroFX_ProtectiveShield_2;
        var growth = GetGrowth(isShield ? Swarm.ShieldTimeLeft : float.PositiveInfinity);
        (Object.LocalScale, Object.LocalAngle) = (new(growth * Swarm.GetRadius()), Swarm.FacingAngle);
    }
}
