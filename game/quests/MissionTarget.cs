namespace Skirmora;

/// <summary>What a goal counts. The numbers are saved.</summary>
public enum MissionTarget
{
    Camp = 1,

    /// <summary>Battles fought to the end; a victory counts twice.</summary>
    Combat,
    Gold,
    Relict,

    /// <summary>Soldiers won in fights, or free soldiers who joined, depending on the <see cref="MissionType"/>.</summary>
    Soldier,
    Treasure,
    RuneStone,

    /// <summary>Orders to move.</summary>
    Move,
    Split,

    /// <summary>Other armies that fall, whoever beats them.</summary>
    Army,

    /// <summary>Hiding with the whole army.</summary>
    Tree,
    RangeInit,
    RangeFire,
    ReachStrength10,
    LegionRespawn3,
    LegionRespawn5,
    NoEnergyLeft,
    CriticalHit,
    BattleWon,
    PowerUp,
    NugrimUsage,
    BjornUsage,
    MjoelnarUsage,
    BoidMagnetUsage,
    RangeAttackKill,
    RangeAttackBombRemoval,
    PlayWithGoat,
    PlayWithDragon,
    PlayWithBallista,
    PlayWithCatapult,
    PlayWithDoubleTrouble,
    PlayWithHerolikeWork,
    RentASkill,
    RespawnWithPotion,
    KillWithNurgrimHeroSkill,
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
