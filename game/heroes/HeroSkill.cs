using System.Text.Json.Nodes;

namespace Skirmora.Heroes;

/// <summary>
/// A skill of a hero. The active one is the way he fights, which he can do from the start. Passive skills make the army better: trained for gold,
/// they last one battle; bought for rubies, they are permanent.
/// </summary>
public sealed class HeroSkill
{
    /// <summary>Raised when a skill was unlocked, started, gained or lost.</summary>
    public static Signal<HeroSkill> OnHeroSkillChanged { get; } = new();

    /// <summary>Raised with the id of a skill that the player's level has unlocked.</summary>
    public static Signal<int> OnHeroSkillUnlocked { get; } = new();

    public int ID { get; private init; }

    /// <summary>The hero whose skill it is; 0 for a skill in the catalogue.</summary>
    public int HeroID { get; private set; }

    /// <summary>The picture's name after "icon/"; an active skill has the picture of the hero's card.</summary>
    public string IconName { get; private init; } = "";

    public Picture? Picture =>
        SkillType == Enums.SkillType.Active ? SpritePool.Instance.GetActiveSkillSprite((ActiveSkillType)HeroID) : Pictures.Find("icon/" + IconName);

    /// <summary>The key of the name among the texts.</summary>
    public string NameKey { get; private init; } = "";
    public Enums.SkillType SkillType { get; private init; }

    /// <summary>The player's level at which the skill can be trained.</summary>
    public int UnlockLevel { get; private init; }

    /// <summary>The gold that training costs.</summary>
    public int UnlockPrice { get; private init; }

    /// <summary>The rubies that finish the training at once.</summary>
    public int UnlockSkipPrice { get; private init; }

    /// <summary>The rubies for having it permanently.</summary>
    public int InstantBuyAndUnlockPrice => UnlockSkipPrice;

    /// <summary>How many seconds the training takes.</summary>
    public int UnlockTime => Balancing.Instance.CalcTimeOnPrice(UnlockPrice);

    /// <summary>What else the player needs, besides the level, before it can be learnt.</summary>
    public IReadOnlyList<UpgradeCondition> UpgradeConditions { get; private init; } = [];

    public IReadOnlyList<SkillEffect> SkillEffects { get; private init; } = [];

    /// <summary>Its effects on the army, in the player's language.</summary>
    public string Description => string.Join(", ", SkillEffects.Select(effect => Texts.Get($"Effect.{effect.EffectType}", effect.EffectValue)));

    public LockState LockState { get; private set; }
    public SkillState SkillState { get; private set; }

    /// <summary>Whether the player hasn't looked at it since it was unlocked.</summary>
    public bool IsNew { get; set; }

    /// <summary>Whether the player has seen how it was unlocked.</summary>
    public bool HasSeenUnlock { get; set; }

    /// <summary>Whether the army benefits from it.</summary>
    public bool IsAvailable => LockState == LockState.Unlocked && SkillState is SkillState.Done or SkillState.Rented or SkillState.Premium;

    /// <summary>Reads a skill from the catalogue.</summary>
    public static HeroSkill ParseSkill(JsonNode? row)
    {
        var type = Enum.Parse<Enums.SkillType>(row.Text("SkillType", nameof(Enums.SkillType.None)));
        var isActive = type == Enums.SkillType.Active;
        return new()
        {
            ID = row.Int("ID"),
            IconName = row.Text("Icon"),
            NameKey = row.Text("Name"),
            SkillType = type,
            UnlockLevel = row.Int("UnlockLevel"),
            UnlockPrice = row.Int("UnlockPrice"),
            UnlockSkipPrice = row.Int("UnlockSkipPrice"),
            UpgradeConditions = [.. (row.List("Conditions") ?? []).Select(UpgradeCondition.ParseCondition)],
            SkillEffects = [.. (row.List("Effects") ?? []).Select(SkillEffect.ParseSkillEffect)],
            LockState = isActive ? LockState.Unlocked : LockState.Locked,
            SkillState = isActive ? SkillState.Premium : SkillState.Open,
        };
    }

    /// <summary>A copy of the skill for a hero.</summary>
    public HeroSkill CloneSkill(int heroId)
    {
        var copy = (HeroSkill)MemberwiseClone();
        copy.HeroID = heroId;
        return copy;
    }

    public JsonObject SaveSkill() => new()
    {
        ["ID"] = ID,
        ["LockState"] = (int)LockState,
        ["SkillState"] = (int)SkillState,
        ["IsNew"] = IsNew,
        ["HasSeenUnlock"] = HasSeenUnlock,
    };

    public void LoadSkill(JsonNode? record)
    {
        (IsNew, HasSeenUnlock) = (record.Bool("IsNew"), record.Bool("HasSeenUnlock"));
        if (SkillType == Enums.SkillType.Active)
            return;
        LockState = (LockState)record.Int("LockState");
        SkillState = (SkillState)record.Int("SkillState") switch
        {
            SkillState.Done or SkillState.Premium => SkillState.Premium,
            SkillState.Rented => SkillState.Rented,
            // Whoever keeps track of the training starts it again.
            _ => SkillState.Open,
        };
    }

    /// <param name="fromLevelup">Whether the player hasn't seen it yet.</param>
    public void UnlockSkill(bool fromLevelup)
    {
        if (LockState == LockState.Unlocked)
            return;
        LockState = LockState.Unlocked;
        if (fromLevelup)
            (IsNew, HasSeenUnlock) = (true, false);
        OnHeroSkillChanged.Raise(this);
        OnHeroSkillUnlocked.Raise(ID);
    }

    /// <summary>Whether all its conditions are met.</summary>
    /// <inheritdoc cref="GetMissingCondition"/>
    public bool CanUpgrade(Nation? nation, bool heroIapUnlocked) => GetMissingCondition(nation, heroIapUnlocked) == null;

    /// <summary>The first thing that the player still needs; null if nothing is missing.</summary>
    /// <param name="nation">Null for the player's current one.</param>
    /// <param name="heroIapUnlocked">Whether the hero was bought for money: then he can learn at any level.</param>
    public UpgradeCondition? GetMissingCondition(Nation? nation, bool heroIapUnlocked) => UpgradeConditions.FirstOrDefault(condition =>
        !(heroIapUnlocked && condition.ConditionType == UpgradeConditonType.NationLevel) && !condition.CheckCondition(nation));

    public void StartUpgrade() => Change(SkillState.Upgrading);

    /// <summary>From now on the army has the skill. If it was bought for good, it stays permanent.</summary>
    public void FinishUpgrade(bool isPermanent)
    {
        LockState = LockState.Unlocked;
        Change(isPermanent || SkillState == SkillState.Premium ? SkillState.Premium : SkillState.Rented);
    }

    /// <summary>The battle that it was trained for is over.</summary>
    public void EndRental()
    {
        if (SkillState == SkillState.Rented)
            Change(SkillState.Open);
    }

    void Change(SkillState state)
    {
        SkillState = state;
        OnHeroSkillChanged.Raise(this);
    }

    /// <summary>The factors that the skill adds to an army.</summary>
    public ArmyUpgradeEffect GetHeroSkillEffects()
    {
        var factors = new ArmyUpgradeEffect();
        foreach (var effect in SkillEffects)
        {
            var share = effect.EffectValue / 100f;
            switch (effect.EffectType)
            {
                case Enums.EffectType.MovementBoost: factors.Speed = share; break;
                case Enums.EffectType.DefenseBoost: factors.Defense = share; break;
                case Enums.EffectType.AttackBoost: factors.Attack = share; break;
                case Enums.EffectType.ArcheryAttackBoost: factors.RangeAttackPower = share; break;
                case Enums.EffectType.GoatDamage: factors.GoatDamage = share; break;
                case Enums.EffectType.GoatLifeTime: factors.GoatLifeTime = share; break;
                case Enums.EffectType.PoisonLifeTime: factors.PoisonLifeTime = share; break;
                case Enums.EffectType.PoisonSize: factors.PoisonSize = share; break;
                case Enums.EffectType.PoisonDamage: factors.PoisonDamage = share; break;
            }
        }
        return factors;
    }
}
