using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The effect of a potion.</summary>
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

    public BuffEffectType EffectType { get; private init; }

    /// <summary>The change to one of the army's factors, in percent.</summary>
    public int EffectValue { get; private init; }

    /// <summary>The power-up that the potion gives to the army; none if it works directly.</summary>
    public PowerUpType PowerUp => PowerUpOf(EffectType);

    /// <inheritdoc cref="PowerUp"/>
    public static PowerUpType PowerUpOf(BuffEffectType effect)
    {
        foreach (var kind in PowerUpKind.All)
            if (kind.Effect == effect)
                return kind.Type;
        return PowerUpType.None;
    }

    public static BuffEffect ParseBuffEffect(JsonNode? row) => new()
    {
        EffectType = Enum.Parse<BuffEffectType>(row.Text("BuffEffectType", nameof(BuffEffectType.None))),
        EffectValue = row.Int("EffectValue"),
    };

    /// <summary>Applies the potion's effect to an army's factors.</summary>
    public void ChangeFactors(ArmyUpgradeEffect factors)
    {
        switch (EffectType)
        {
            case BuffEffectType.XP: factors.Xp = Change(factors.Xp); break;
            case BuffEffectType.Gold: factors.Gold = Change(factors.Gold); break;
            case BuffEffectType.Attack: factors.Attack = Change(factors.Attack); break;
            case BuffEffectType.Defense: factors.Defense = Change(factors.Defense); break;
            case BuffEffectType.Speed: factors.Speed = Change(factors.Speed); break;
            case BuffEffectType.RangeAttack: factors.RangeAttackPower = Change(factors.RangeAttackPower); break;
            case BuffEffectType.CoolDown: factors.CoolDown = Change(factors.CoolDown); break;
        }
    }

    float Change(float factor) => BuffController.ChangeEffectModifier(factor, EffectValue);
}
