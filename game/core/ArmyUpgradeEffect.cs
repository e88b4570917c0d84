/*
 * Keeps an army's factors in one float array indexed by a private enum, so that adding, copying,
 * comparing and sending them are plain loops. Callers reach a factor through its property or
 * through the indexer by upgrade type, and both end at the private indexer. Effects start at 0 so
 * that Add can sum them onto an army's record, which starts at 1. Values from a player's
 * properties enter through DeserializeFromHashtable, which drops those that aren't finite and
 * limits the rest.
 */
namespace Skirmora.UpgradeSystem;

/// <summary>
/// Twenty factors that make an army better or worse, such as those for attack and speed. A record for an army starts with all factors at 1; a record
/// for the effect of an upgrade, a hero or a potion starts with all at 0.
/// </summary>
public sealed class ArmyUpgradeEffect
{
    /// <summary>
    /// The numbers are array indices and the names are the keys in a player's properties. They must
    /// run from 0 without gaps: Speed is 2, so it lives in factors[2] and is sent as "Speed". After
    /// a renaming, a table with the old key would yield 1 for that factor.
    /// </summary>
    enum Factor
    {
        Attack,
        Defense,
        Speed,
        Gold,
        Xp,
        EnergyMax,
        EnergyRegeneration,
        EnergyReduce,
        RangeAttackPower,
        RangeAttackSpeed,
        RangeAttackDelay,
        SplitTime,
        CoolDown,
        SplitSpeedUp,
        CameraZoom,
        GoatDamage,
        GoatLifeTime,
        PoisonLifeTime,
        PoisonSize,
        PoisonDamage,
    }

    /// <summary>
    /// GetNames sorts by value, so Names[i] belongs to factors[i]. The serializing methods and
    /// ToString rely on this pairing.
    /// </summary>
    static readonly string[] Names = Enum.GetNames<Factor>();

    readonly float[] factors = new float[Names.Length];

    /// <param name="basic">Whether to start with all factors at 1.</param>
    public ArmyUpgradeEffect(bool basic = false) => Array.Fill(factors, basic ? 1 : 0);

    /// <summary>
    /// The setters store what they are given. In this class, only DeserializeFromHashtable applies
    /// the limits.
    /// </summary>
    public float Attack { get => this[Factor.Attack]; set => this[Factor.Attack] = value; }
    public float Defense { get => this[Factor.Defense]; set => this[Factor.Defense] = value; }
    public float Speed { get => this[Factor.Speed]; set => this[Factor.Speed] = value; }
    public float Gold { get => this[Factor.Gold]; set => this[Factor.Gold] = value; }
    public float Xp { get => this[Factor.Xp]; set => this[Factor.Xp] = value; }
    [Unused] public float EnergyMax { get => this[Factor.EnergyMax]; set => this[Factor.EnergyMax] = value; }
    [Unused] public float EnergyRegeneration { get => this[Factor.EnergyRegeneration]; set => this[Factor.EnergyRegeneration] = value; }
    [Unused] public float EnergyReduce { get => this[Factor.EnergyReduce]; set => this[Factor.EnergyReduce] = value; }
    public float RangeAttackPower { get => this[Factor.RangeAttackPower]; set => this[Factor.RangeAttackPower] = value; }
    public float RangeAttackSpeed { get => this[Factor.RangeAttackSpeed]; set => this[Factor.RangeAttackSpeed] = value; }
    [Unused] public float RangeAttackDelay { get => this[Factor.RangeAttackDelay]; set => this[Factor.RangeAttackDelay] = value; }
    public float SplitTime { get => this[Factor.SplitTime]; set => this[Factor.SplitTime] = value; }
    public float CoolDown { get => this[Factor.CoolDown]; set => this[Factor.CoolDown] = value; }
    public float SplitSpeedUp { get => this[Factor.SplitSpeedUp]; set => this[Factor.SplitSpeedUp] = value; }
    [Unused] public float CameraZoom { get => this[Factor.CameraZoom]; set => this[Factor.CameraZoom] = value; }
    public float GoatDamage { get => this[Factor.GoatDamage]; set => this[Factor.GoatDamage] = value; }
    public float GoatLifeTime { get => this[Factor.GoatLifeTime]; set => this[Factor.GoatLifeTime] = value; }
    public float PoisonLifeTime { get => this[Factor.PoisonLifeTime]; set => this[Factor.PoisonLifeTime] = value; }
    public float PoisonSize { get => this[Factor.PoisonSize]; set => this[Factor.PoisonSize] = value; }
    public float PoisonDamage { get => this[Factor.PoisonDamage]; set => this[Factor.PoisonDamage] = value; }

    /// <summary>The factor that upgrades of this type change.</summary>
    public float this[UpgradeEffectType type]
    {
        // A type that FactorOf doesn't list throws on reading as well as on writing.
        get => this[FactorOf(type)];
        set => this[FactorOf(type)] = value;
    }

    /// <summary>
    /// Spelled out because the names differ between the enums, such as GoldRate and Gold.
    /// EnergyReduce and the goat and poison factors have no case here and are reached through their
    /// properties.
    /// </summary>
    static Factor FactorOf(UpgradeEffectType type) => type switch
    {
        UpgradeEffectType.AttackPower => Factor.Attack,
        UpgradeEffectType.Defense => Factor.Defense,
        UpgradeEffectType.Speed => Factor.Speed,
        UpgradeEffectType.GoldRate => Factor.Gold,
        UpgradeEffectType.XpRate => Factor.Xp,
        UpgradeEffectType.EnergyMax => Factor.EnergyMax,
        UpgradeEffectType.EnergyRegeneration => Factor.EnergyRegeneration,
        UpgradeEffectType.RangeAttackPower => Factor.RangeAttackPower,
        UpgradeEffectType.RangeAttackSpeed => Factor.RangeAttackSpeed,
        UpgradeEffectType.RangeAttackDelay => Factor.RangeAttackDelay,
        UpgradeEffectType.SplitTime => Factor.SplitTime,
        UpgradeEffectType.CoolDown => Factor.CoolDown,
        UpgradeEffectType.SplitSpeedUp => Factor.SplitSpeedUp,
        UpgradeEffectType.CameraZoom => Factor.CameraZoom,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "There is no such factor."),
    };

    float this[Factor factor]
    {
        get => factors[(int)factor];
        set => factors[(int)factor] = value;
    }

    /// <summary>
    /// The clone has its own array, so later changes to one record, such as through Add, don't
    /// reach the other.
    /// </summary>
    public ArmyUpgradeEffect GetClone()
    {
        var clone = new ArmyUpgradeEffect();
        factors.CopyTo(clone.factors, 0);
        return clone;
    }

    /// <summary>Adds the other record's factors to these.</summary>
    public void Add(ArmyUpgradeEffect effects)
    {
        // Changes this record and leaves the argument as it is, unless both are the same. Effects
        // add up instead of multiplying: a basic 1 with effects of 0.2 and 0.1 becomes 1.3, not
        // 1.32.
        for (var i = 0; i < factors.Length; i++)
            factors[i] += effects.factors[i];
    }

    /// <summary>The lower value of each factor.</summary>
    public static ArmyUpgradeEffect Lower(ArmyUpgradeEffect one, ArmyUpgradeEffect other) => Join(one, other, MathF.Min);

    /// <summary>The higher value of each factor.</summary>
    public static ArmyUpgradeEffect Higher(ArmyUpgradeEffect one, ArmyUpgradeEffect other) => Join(one, other, MathF.Max);

    /// <summary>
    /// Combines the records factor by factor into a new one, so neither input changes. The result
    /// can mix both: joining (1, 3) and (2, 2) with Min gives (1, 2).
    /// </summary>
    static ArmyUpgradeEffect Join(ArmyUpgradeEffect one, ArmyUpgradeEffect other, Func<float, float, float> join)
    {
        var joined = new ArmyUpgradeEffect();
        for (var i = 0; i < joined.factors.Length; i++)
            joined.factors[i] = join(one.factors[i], other.factors[i]);
        return joined;
    }

    /// <summary>The factors by name, for the player's properties in a room.</summary>
    public KeyValuePair<string, Value>[] SerializeToHashtable() =>
        [.. Names.Zip(factors, (name, factor) => KeyValuePair.Create(name, (Value)factor))];

    /// <summary>Creates a record from a player's properties, and limits each factor to its allowed range. Missing factors are 1.</summary>
    public static ArmyUpgradeEffect DeserializeFromHashtable(IReadOnlyDictionary<string, Value> table)
    {
        // Starts at 1 so that a factor skipped by the loop stays neutral. NaN must be skipped
        // because Min and Max would pass it on, and an infinite value becomes 1 instead of the
        // upper limit.
        var effect = new ArmyUpgradeEffect(basic: true);
        for (var i = 0; i < Names.Length; i++)
            if (table.GetValueOrDefault(Names[i]).Or(1f) is var factor && float.IsFinite(factor))
                effect.factors[i] = factor;
        // Caps from above first, then raises from below. If the limits of a factor were 0.5 and 3,
        // a received 9 would become 3 and a received -1 would become 0.5.
        return Higher(FactorLimits.Lowest, Lower(FactorLimits.Highest, effect));
    }

    /// <summary>
    /// Gives one line for each factor, in the order of the enum.
    /// </summary>
    public override string ToString() => string.Join('\n', Names.Zip(factors, (name, factor) => $"{name}: {factor}"));
}
