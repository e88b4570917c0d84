using System.Text.Json.Nodes;

namespace Skirmora.Heroes;

/// <summary>
/// A skill of a hero. He can use his active skill in battle from the start. Passive skills improve the army: if trained for gold,
/// they last one battle; if bought for rubies, they are permanent.
/// </summary>
public sealed class HeroSkill
{
    /// <summary>Raised when a skill was unlocked, learnt or lost, or when its training has begun.</summary>
    public static Signal<HeroSkill> OnHeroSkillChanged { get; } = new();

    /// <summary>Raised with the id of a skill that the player's level has unlocked.</summary>
    public static Signal<int> OnHeroSkillUnlocked { get; } = new();

    public int ID { get; private init; }

    /// <summary>The hero who has this skill; 0 for a skill in the catalogue.</summary>
    public int HeroID { get; private set; }

    /// <summary>The name of the picture, without "icon/". Active skills use the picture of the hero's card instead.</summary>
    public string IconName { get; private init; } = "";

    public Picture? Picture =>
        SkillType == Enums.SkillType.Active ? SpritePool.Instance.GetActiveSkillSprite((ActiveSkillType)HeroID) : Pictures.Find("icon/" + IconName);

    /// <summary>The text key of the skill's name.</summary>
    public string NameKey { get; private init; } = "";
    public Enums.SkillType SkillType { get; private init; }

    /// <summary>The player level that unlocks the skill.</summary>
    public int UnlockLevel { get; private init; }

    /// <summary>The price of the training in gold.</summary>
    public int UnlockPrice { get; private init; }

    /// <summary>The price in rubies for finishing the training immediately.</summary>
    public int UnlockSkipPrice { get; private init; }

    /// <summary>The price in rubies for having the skill permanently.</summary>
    public int InstantBuyAndUnlockPrice => UnlockSkipPrice;

    /// <summary>How many seconds the training takes.</summary>
    public int UnlockTime => Balancing.Instance.CalcTimeOnPrice(UnlockPrice);

    /// <summary>Further conditions for learning the skill.</summary>
    public IReadOnlyList<UpgradeCondition> UpgradeConditions { get; private init; } = [];

    public IReadOnlyList<SkillEffect> SkillEffects { get; private init; } = [];

    /// <summary>The skill's effects on the army, in the player's language.</summary>
    public string Description => string.Join(", ", SkillEffects.Select(effect => Texts.Get($"Effect.{effect.EffectType}", effect.EffectValue)));

    public LockState LockState { get; private set; }
    public SkillState SkillState { get; private set; }

    /// <summary>When the training began, while the skill is being trained.</summary>
    public DateTime TrainedSince { get; set; }

    /// <summary>Whether the player hasn't looked at the skill since it was unlocked.</summary>
    public bool IsNew { get; set; }

    /// <summary>Whether the player has seen its unlock animation.</summary>
    public bool HasSeenUnlock { get; set; }

    /// <summary>Whether the army has the skill.</summary>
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
        ["LockState"] = (int)LockState,
        ["SkillState"] = (int)SkillState,
        ["TrainedSince"] = SkillState == SkillState.Upgrading ? Json.Seconds(TrainedSince) : 0,
        ["IsNew"] = IsNew,
        ["HasSeenUnlock"] = HasSeenUnlock,
    };

    public void LoadSkill(JsonNode? record)
    {
        (IsNew, HasSeenUnlock) = (record.Bool("IsNew"), record.Bool("HasSeenUnlock"));
        if (SkillType == Enums.SkillType.Active)
            return;
        LockState = (LockState)record.Int("LockState");
        TrainedSince = record.Date("TrainedSince");
        SkillState = (SkillState)record.Int("SkillState") switch
        {
            SkillState.Done or SkillState.Premium => SkillState.Premium,
            SkillState.Rented => SkillState.Rented,
            // HeroSkillController continues the training.
            SkillState.Upgrading => SkillState.Upgrading,
            _ => SkillState.Open,
        };
    }

    /// <param name="fromLevelup">Whether to show the skill as new.</param>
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

    /// <summary>Whether all conditions for learning the skill are met.</summary>
    /// <inheritdoc cref="GetMissingCondition"/>
    [Unused] public bool CanUpgrade(Nation? nation, bool heroIapUnlocked) => GetMissingCondition(nation, heroIapUnlocked) == null;

    /// <summary>The first condition that isn't met; null if all are.</summary>
    /// <param name="nation">The nation whose heroes count; null for the player's current one.</param>
    /// <param name="heroIapUnlocked">Whether the hero was bought for money. He can then learn skills at any player level.</param>
    public UpgradeCondition? GetMissingCondition(Nation? nation, bool heroIapUnlocked) => UpgradeConditions.FirstOrDefault(condition =>
        !(heroIapUnlocked && condition.ConditionType == UpgradeConditonType.NationLevel) && !condition.CheckCondition(nation));

    public void StartUpgrade(DateTime time)
    {
        TrainedSince = time;
        Change(SkillState.Upgrading);
    }

    /// <summary>Gives the army the skill. A permanent skill stays permanent.</summary>
    public void FinishUpgrade(bool isPermanent)
    {
        LockState = LockState.Unlocked;
        Change(isPermanent || SkillState == SkillState.Premium ? SkillState.Premium : SkillState.Rented);
    }

    /// <summary>Takes the skill away if it was only trained for one battle.</summary>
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
