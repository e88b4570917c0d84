using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.ActiveSkills;

/// <summary>Nurgrim charges: all swarms rush ahead.</summary>
public sealed class ActiveHeroSkillWildStrike(ActiveSkillData card) : InstantHeroSkill(card, Enums.EffectType.WildStrike)
{
    /// <summary>An army that is reached at the end of the charge falls a little later.</summary>
    protected override float EffectTime => 3;

    protected override void Change(SwarmController swarm) => swarm.StartSpeedUp(Card.Duration, Card.Optional);

    public override PoolType? GetAura(SwarmController swarm) =>
        !IsAtWork ? null : Card.Stars > 1 ? PoolType.HeroFX_WildStrike_2 : PoolType.HeroFX_WildStrike_1;
}
