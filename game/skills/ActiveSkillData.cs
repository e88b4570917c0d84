using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.ActiveSkills;

/// <summary>A kind of skill card from the catalogue, with the player's cards of that kind.</summary>
public sealed class ActiveSkillData
{
    /// <summary>0 for the card that stands for no card.</summary>
    public int Id { get; init; }
    public ActiveSkillType SkillType { get; init; }

    /// <summary>Null only for the card that stands for no card.</summary>
    public SkillKind Kind => SkillKind.Of(SkillType)!;

    public string Title => SkillType == ActiveSkillType.None ? "" : Texts.Get($"Skill.{SkillType}");

    public string Description => SkillType == ActiveSkillType.None ? "" : Texts.Get($"Skill.{SkillType}.Text");

    /// <summary>The level, from 1 to 3.</summary>
    public int Stars { get; set; }

    /// <summary>Seconds between two uses, before the army's own factor.</summary>
    public int CoolDown { get; init; }

    /// <summary>How much of the card's health a use costs.</summary>
    public int UsageCost { get; init; }

    /// <summary>How strong the skill is, in a measure that depends on the skill: see the catalogue.</summary>
    public int Damage { get; init; }

    /// <summary>For a skill that flies, in units per physics step.</summary>
    public float Speed { get; init; }

    /// <summary>
    /// Another value that depends on the skill, such as a radius or a factor; for a permanent skill, the seconds between two losses of health.
    /// </summary>
    public float Optional { get; init; }

    /// <summary>How many seconds a hero's skill lasts.</summary>
    public float Duration { get; init; }

    /// <summary>How many globes it costs to have a hero lead with this card.</summary>
    public int ManaCost { get; init; }

    public int UpgradePrice { get; init; }
    public int UpgradeSkipPrice { get; init; }
    public int UpgradeDurationInSeconds { get; init; }

    /// <summary>Whether the army has it only for one contest.</summary>
    public bool IsTemporaryAdded { get; private set; }

    // The player's cards.

    /// <summary>How many cards of this kind the player has.</summary>
    public int Amount { get; set => field = Math.Max(0, value); }

    /// <summary>The remaining health of the card in use. The tuning file may arrive after the card, with a different maximum.</summary>
    public int Health { get => Math.Min(field, MaxHealth); set => field = Math.Clamp(value, 0, MaxHealth); }

    public bool IsUpgrading { get; private set; }
    public DateTime UpgradeStartTime { get; private set; }

    public static int MaxHealth => Balancing.Instance.MaxSkillHealth;

    /// <summary>From 0 to 1.</summary>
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

    /// <summary>A copy for an army that doesn't own the card.</summary>
    public ActiveSkillData Lend(int stars)
    {
        var copy = (ActiveSkillData)MemberwiseClone();
        (copy.Stars, copy.IsTemporaryAdded) = (stars, true);
        return copy;
    }

    public void Save(Utf8JsonWriter record)
    {
        record.WriteStartObject();
        record.WriteNumber("ID", Id);
        record.WriteNumber("Health", Health);
        record.WriteNumber("Amount", Amount);
        if (IsUpgrading)
        {
            record.WriteBoolean("IsUpgrading", true);
            record.WriteNumber("UpgradeStartTime", new DateTimeOffset(UpgradeStartTime, TimeSpan.Zero).ToUnixTimeSeconds());
        }
        record.WriteEndObject();
    }

    public void LoadSaveData(JsonNode? record)
    {
        Health = record.Int("Health", MaxHealth);
        Amount = record.Int("Amount");
        IsUpgrading = record.Bool("IsUpgrading");
        UpgradeStartTime = DateTime.UnixEpoch.AddSeconds(Math.Clamp(record.Long("UpgradeStartTime"), 0, uint.MaxValue));
    }

    /// <summary>Takes the cost of one use off the card's health. True if it breaks; the next card is whole.</summary>
    public bool ReduceSkillHealth()
    {
        var breaks = UsageCost >= Health;
        Amount -= breaks ? 1 : 0;
        Health = breaks ? MaxHealth : Health - UsageCost;
        return breaks;
    }

    /// <summary>A kill repairs the card a little.</summary>
    public void RestoreHealth() => Health += Balancing.Instance.SkillHealthGainPerKill;

    /// <summary>Repairs the card by this much, which may be a fraction of a point.</summary>
    public void AddSkillHealth(float value) => Health = (int)Math.Clamp(MathF.Round(Health + value), 0, MaxHealth);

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
        // Rounded up, in whole numbers: a float would add a coin here and there.
        return new(whole.RewardType, (whole.RewardValue * (MaxHealth - Health) + MaxHealth - 1) / MaxHealth);
    }

    public void StartSkillUpgrade() => (IsUpgrading, UpgradeStartTime) = (true, TimeController.GetServerOrLocalUtcTime());

    /// <summary>Negative once the upgrade is finished.</summary>
    public TimeSpan GetUpgradeTimeLeft() => UpgradeStartTime + SkillCardController.UpgradeTimeOf(this) - TimeController.GetServerOrLocalUtcTime();

    public bool CheckUpgradeDue()
    {
        UpgradeStartTime = TimeController.NoLaterThanNow(UpgradeStartTime);
        return GetUpgradeTimeLeft() <= TimeSpan.Zero;
    }

    public void FinishUpgrade() => IsUpgrading = false;
}
