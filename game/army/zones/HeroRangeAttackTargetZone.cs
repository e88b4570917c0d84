using PoolType = Skirmora.FX.FXPool.PoolType;

namespace Skirmora.SwarmLogic;

/// <summary>Where lightning will strike. It hits friend and foe.</summary>
public sealed class HeroRangeAttackTargetZone(Ring mark, Ring countdown) : HeroStrikeZone(mark, countdown)
{
    public const string Name = "HeroRangeAttackTargetZone";

    /// <summary>Whether a peer may create this attack: only for its own army, and no stronger than its card allows.</summary>
    public static bool IsHonest(SharedObject made) =>
        Record.Read(made) is { } zone && made.Attacker(zone.ArmyId) is { } army
        && army.HeroSkill is ActiveHeroSkillLightningStrike { IsTooEarly: false } skill
        && zone.IsWithin(skill.GetActiveSkillData().Damage, skill.Radius, ActiveHeroSkillLightningStrike.Delay);

    protected override void Begin()
    {
        base.Begin();
        Army?.HeroSkill?.NoteUse();
    }

    protected override void Strike()
    {
        Play(Army?.HeroSkill is ActiveHeroSkillLightningStrike { IsStorm: true } ? PoolType.HeroFX_LightningStrike_2 : PoolType.HeroFX_LightningStrike_1);
        HitTargets(HitByType.HeroRangeAttack);
        SetOffBombs();
        End();
    }
}
