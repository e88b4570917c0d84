namespace Skirmora;

/// <summary>What a battle quest counts.</summary>
public enum MissionTarget
{
    Camp = 1,
    Combat = 2,
    Gold = 3,
    Soldier = 5,
    Treasure,
    RuneStone,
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
