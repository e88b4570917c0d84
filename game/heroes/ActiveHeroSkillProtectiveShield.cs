using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.ActiveSkills;

/// <summary>Bjorn protects all swarms of his army. With more stars, whoever touches them loses soldiers.</summary>
public sealed class ActiveHeroSkillProtectiveShield(ActiveSkillData card) : InstantHeroSkill(card, Enums.EffectType.ProtectiveShield)
{
    public override void Act()
    {
        base.Act();
        Army.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
    }

    protected override void Change(SwarmController swarm) => swarm.SetInvincibleByProtectiveShield((int)Card.Duration);

    public override PoolType? GetAura(SwarmController swarm) =>
        !swarm.IsInvincibleWithProtectiveShield ? null : Card.Damage > 0 ? PoolType.HeroFX_ProtectiveShield_2 : PoolType.HeroFX_ProtectiveShield_1;
}
