using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.ActiveSkills;

/// <summary>Nurgrim makes all swarms of his army charge.</summary>
public sealed class ActiveHeroSkillWildStrike(ActiveSkillData card) : InstantHeroSkill(card, Enums.EffectType.WildStrike)
{
    /// <summary>Longer than the charge itself, so that kills just after it still count towards the skill's quests.</summary>
    protected override float EffectTime => 3;

    protected override void Change(SwarmController swarm) => swarm.StartSpeedUp(Card.Duration, Card.Optional);

    public override PoolType? GetAura(SwarmController swarm) =>
        !IsAtWork ? null : Card.Stars > 1 ? PoolType.HeroFX_WildStrike_2 : PoolType.HeroFX_WildStrike_1;
}
