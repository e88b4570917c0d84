namespace Skirmora;

/// <summary>What a battle quest counts.</summary>
public enum MissionTarget
{
    Combat = 2,
    Soldier = 5,
    CriticalHit = 18,
    RangeAttackKill = 25,
    RangeAttackBombRemoval,
    KillWithWildStrike = 35,
    DefendWithBjornHeroSkill,
    KillWithMjolnarHeroSkill,
    KillWithPowerStar,
    KillWithBomb,
    KillWithBombByRangeAttack,
    KillWithSplit,
    SplitUsageWhilePowerStar,
    SplitMaxUsage,
    KillWithPoisonCloud,
}
