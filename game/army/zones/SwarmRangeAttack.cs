using HitIntensity = Skirmora.SwarmLogic.Balancing.HitIntensity;

namespace Skirmora.SwarmLogic;

/// <summary>Calculates the radius and damage of a ranged attack from the attacker's strength, which is from 0 to 9.</summary>
public static class SwarmRangeAttack
{
    static Balancing Tuning => Balancing.Instance;

    public static float GetRangeAttackRadius(int swarmStrength) => Tuning.BaseRadius + swarmStrength * Tuning.RadiusSteps;

    /// <summary>How many soldiers the attack kills.</summary>
    [Unused]
    public static int GetRangeAttackDamage(int swarmStrength, HitIntensity hitIntensity, ArmyUpgradeEffect armyUpgrade) =>
        (int)MathF.Round(FactorOf(hitIntensity) * Tuning.BaseDamageByLevel[swarmStrength] * armyUpgrade.RangeAttackPower);

    [Unused]
    public static float GetRangeAttackDamage(int swarmStrength, ArmyUpgradeEffect armyUpgrade) =>
        GetRangeAttackDamage(swarmStrength, HitIntensity.Regular, armyUpgrade);

    [Unused]
    public static float GetRangeAttackEnergyDamage(int swarmStrength, HitIntensity hitIntensity) =>
        FactorOf(hitIntensity) * Tuning.EnergyDamageByLevel[swarmStrength];

    [Unused]
    static float FactorOf(HitIntensity intensity) => intensity switch
    {
        HitIntensity.Critical => Tuning.CriticalHitFactor,
        HitIntensity.Weak => Tuning.WeakHitFactor,
        _ => 1,
    };
}
