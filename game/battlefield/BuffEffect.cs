namespace Skirmora;

/// <summary>What a potion does.</summary>
public sealed class BuffEffect
{
    public enum BuffEffectType
    {
        None = 0,
        XP = 1,
        Gold = 2,
        Attack = 3,
        Defense = 4,
        Speed = 5,
        Energy = 6,
        EnergyRegen = 7,
        RangeAttack = 8,
        PowerUpBomb = 9,
        PowerUpBoidMagnet = 10,
        PowerUpPowerStar = 11,
        PowerUpScan = 12,
        PowerUpAllUpgrades = 13,
        CoolDown = 15,
        FullEnergy = 16,
    }
}
