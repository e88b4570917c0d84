using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.ActiveSkills;

/// <summary>A skill card from the catalogue, and how many of these cards the player has.</summary>
public sealed class ActiveSkillData
{
    /// <summary>The card's id; 0 for the placeholder that means "no card".</summary>
    public int Id { get; init; }
    public ActiveSkillType SkillType { get; init; }

    /// <summary>The kind of skill; null only for the placeholder.</summary>
    public SkillKind Kind => SkillKind.Of(SkillType)!;

    public string Title => SkillType == ActiveSkillType.None ? "" : Texts.Get($"Skill.{SkillType}");

    public string Description => SkillType == ActiveSkillType.None ? "" : Texts.Get($"Skill.{SkillType}.Text");

    /// <summary>The level, from 1 to 3.</summary>
    public int Stars { get; set; }

    /// <summary>Minimum seconds between two uses, before the army's factor is applied.</summary>
    public int CoolDown { get; init; }

    /// <summary>How much health the card loses with each use.</summary>
    public int UsageCost { get; init; }

    /// <summary>The strength of the skill. The unit depends on the skill; see the catalogue.</summary>
    public int Damage { get; init; }

    /// <summary>The speed of the skill's projectile, in units per physics step.</summary>
    public float Speed { get; init; }

    /// <summary>
    /// Another value that depends on the skill, such as a radius or a factor; for a permanent skill, the interval in seconds at which the card loses
    /// health.
    /// </summary>
    public float Optional { get; init; }

    /// <summary>How many seconds a hero's skill lasts.</summary>
    public float Duration { get; init; }

    /// <summary>The price, in globes, of making a hero the leader with this card.</summary>
    public int ManaCost { get; init; }

    public int UpgradePrice { get; init; }
    public int UpgradeSkipPrice { get; init; }
    public int UpgradeDurationInSeconds { get; init; }

    /// <summary>Whether the card is only lent to the army for a contest.</summary>
    public bool IsTemporaryAdded { get; private set; }

    // The player's cards.

    /// <summary>How many cards of this kind the player has.</summary>
    public int Amount { get; set => field = Math.Max(0, value); }

    /// <summary>The remaining health of the card in use. It is limited again when read, because the tuning file may change the maximum later.</summary>
    public int Health { get => Math.Min(field, MaxHealth); set => field = Math.Clamp(value, 0, MaxHealth); }

    public bool IsUpgrading { get; private set; }
    public DateTime UpgradeStartTime { get; private set; }

    public static int MaxHealth => Balancing.Instance.MaxSkillHealth;

    /// <summary>The remaining health, from 0 to 1.</summary>
    public float GetCurrentHealthProgress() => (float)Health / MaxHealth;

    public static ActiveSkillData Parse(JsonNode? row) => new()
    {
        Id = row.Int("ID"),
        SkillType = (ActiveSkillType)row.Int("Type"),
        Stars = row.Int("Stars"),
        CoolDown = row.Int("CoolDown"),
        UsageCost = row.Int("UsageCost"),
        Damage = row.Int("Damage"),
        Speed = row.Float("Speed"),
        Optional = row.Float("Optional"),
        Duration = row.Float("Duration"),
        ManaCost = row.Int("ManaCost"),
        UpgradePrice = row.Int("UpgradePrice", 200),
        UpgradeSkipPrice = row.Int("UpgradeSkipPrice", 5),
        UpgradeDurationInSeconds = row.Int("UpgradeDuration"),
        Health = MaxHealth,
    };

    /// <summary>Copies the card for an army that doesn't own it.</summary>
    public ActiveSkillData Lend(int stars)
    {
        var copy = (ActiveSkillData)MemberwiseClone();
        (copy.Stars, copy.IsTemporaryAdded) = (stars, true);
        return copy;
    }

    public void Save(Utf8JsonWriter record)
    {
        Span<char> name = stackalloc char[11];
        _ = Id.TryFormat(name, out var length);
        record.WriteStartObject(name[..length]);
        record.WriteNumber("Health", Health);
        record.WriteNumber("Amount", Amount);
        record.WriteBoolean("IsUpgrading", IsUpgrading);
        record.WriteNumber("UpgradeStartTime", IsUpgrading ? Json.Seconds(UpgradeStartTime) : 0);
        record.WriteEndObject();
    }

    public void LoadSaveData(JsonNode? record)
    {
        Health = record.Int("Health", MaxHealth);
        Amount = Cut.Owned(record.Int("Amount"));
        IsUpgrading = record.Bool("IsUpgrading");
        UpgradeStartTime = record.Date("UpgradeStartTime");
    }

    /// <summary>Reduces the card's health by the cost of one use. Returns whether the card broke; if so, the next card starts with full health.</summary>
    public bool ReduceSkillHealth()
    {
        var breaks = UsageCost >= Health;
        Amount -= breaks ? 1 : 0;
        Health = breaks ? MaxHealth : Health - UsageCost;
        return breaks;
    }

    /// <summary>Repairs the card a little after a kill.</summary>
    public void RestoreHealth() => Health += Balancing.Instance.SkillHealthGainPerKill;

    /// <summary>Repairs the card by this much, rounded to whole points.</summary>
    [Unused] public void AddSkillHealth(float value) => Health = (int)Math.Clamp(MathF.Round(Health + value), 0, MaxHealth);

    public bool NeedsRepair => Id != 0 && Health <= Balancing.Instance.MinSkillHealthForRepair;

    /// <summary>The price of a complete repair.</summary>
    public Reward GetRepairCosts()
    {
        var tuning = Balancing.Instance;
        var whole = Stars switch
        {
            1 => tuning.SkillCard1StarRepairCosts,
            2 => tuning.SkillCard2StarRepairCosts,
            _ => tuning.SkillCard3StarRepairCosts,
        };
        // Integer division, rounded up. Floating-point errors could add a coin.
        return new(whole.RewardType, (whole.RewardValue * (MaxHealth - Health) + MaxHealth - 1) / MaxHealth);
    }

    public void StartSkillUpgrade() => (IsUpgrading, UpgradeStartTime) = (true, TimeController.GetServerOrLocalUtcTime());

    /// <summary>The time until the upgrade is finished; negative afterwards.</summary>
    public TimeSpan GetUpgradeTimeLeft() => UpgradeStartTime + SkillCardController.UpgradeTimeOf(this) - TimeController.GetServerOrLocalUtcTime();

    public bool CheckUpgradeDue()
    {
        UpgradeStartTime = TimeController.NoLaterThanNow(UpgradeStartTime);
        return GetUpgradeTimeLeft() <= TimeSpan.Zero;
    }

    public void FinishUpgrade() => IsUpgrading = false;
}
