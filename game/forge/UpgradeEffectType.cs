namespace Skirmora.UpgradeSystem;

/// <summary>The factors of <see cref="ArmyUpgradeEffect"/> that upgrades can change.</summary>
public enum UpgradeEffectType
{
    None = 0,
    AttackPower = 1,
    Defense = 2,
    Speed = 3,
    GoldRate = 4,
    XpRate = 5,
    EnergyMax = 6,
    EnergyRegeneration = 7,
    RangeAttackPower = 8,

    /// <summary>How much an army slows down while aiming, so lower is better.</summary>
    RangeAttackSpeed = 9,
    RangeAttackDelay = 10,
    SplitTime = 11,

    /// <summary>Lower is better.</summary>
    CoolDown = 12,
    SplitSpeedUp = 13,
    CameraZoom = 16,
}
