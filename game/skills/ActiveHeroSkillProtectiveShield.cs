using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.ActiveSkills;

/// <summary>Bjorn makes all swarms of his army invincible for a while. With more stars, enemies who touch them lose soldiers.</summary>
public sealed class ActiveHeroSkillProtectiveShield(ActiveSkillData card) : InstantHeroSkill(card, Enums.EffectType.ProtectiveShield)
{
    protected override void Act()
    {
        base.Act();
        Army.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
    }

    /// <summary>Subtracts the message's delay, so that the shield ends at the same moment on every peer.</summary>
    protected override void Change(SwarmController swarm) =>
        swarm.SetInvincibleByProtectiveShield(Card.Duration - (float)Multiplayer.Client.Room.NewsAge);

    public override PoolType? GetAura(SwarmController swarm) =>
        !swarm.IsInvincibleWithProtectiveShield ? null : Card.Damage > 0 ? PoolType.HeroFX_ProtectiveShield_2 : PoolType.HeroFX_ProtectiveShield_1;
}
