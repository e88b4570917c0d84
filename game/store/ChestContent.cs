using System.Text.Json.Nodes;

namespace Skirmora.Inapp_Billing;

/// <summary>One of the things that a chest may contain.</summary>
public sealed class ChestContent
{
    /// <summary>A name for whoever reads the tuning file.</summary>
    [Unused]
    public string Name { get; set; } = "";

    /// <summary>The id of the potion, skill card or shop item. For a currency, any name that identifies it in the chest.</summary>
    public string ProductID { get; set; } = "";
    public RewardType Type { get; set; }

    /// <summary>In percent. The probabilities in a chest add up to 100.</summary>
    public int Probability { get; set; }

    /// <summary>The minimum amount.</summary>
    public int MinValue { get; set; }

    /// <summary>The upper limit of the amount, exclusive.</summary>
    public int MaxValue { get; set; }

    /// <summary>The amount, chosen at random. For a currency, 0 means that it is chosen when the player gets it.</summary>
    public int RndValue { get; set; }

    public static ChestContent ParseJson(JsonNode? json) => new()
    {
        Name = json.Text("name"),
        ProductID = json.Text("ProductID"),
        Type = (RewardType)json.Int("RewardType", -1),
        Probability = json.Int("Probability", 1),
        MinValue = json.Int("MinValue", 1),
        MaxValue = json.Int("MaxValue", 1),
        RndValue = json.Int("RndValue", 1),
    };

    public bool IsCurrency() => Type is RewardType.Gold or RewardType.Rubies or RewardType.Globes;

    /// <summary>A copy whose amount hasn't been chosen yet.</summary>
    public ChestContent Clone() => new()
    {
        ProductID = ProductID,
        Type = Type,
        Probability = Probability,
        MinValue = MinValue,
        MaxValue = MaxValue,
    };

    public void SetRandomValue() => RndValue = Dice.Rules.Int(MinValue, MaxValue);

    public void SetRandomValue(int value) => RndValue = value;

    /// <summary>Gives this to the player. The caller saves it together with the payment.</summary>
    public void GiveContentToPlayer()
    {
        _ = int.TryParse(ProductID, out var id);
        switch (Type)
        {
            case RewardType.Gold or RewardType.Rubies or RewardType.Globes:
                if (RndValue == 0)
                    SetRandomValue();
                Player.Instance?.AddReward(new(Type, RndValue));
                break;
            case RewardType.Potion: BuffController.Instance?.AddPotionToInventory(id, 1); break;
            case RewardType.IabItem: IABController.Instance?.AddGift(ProductID); break;
            case RewardType.Skill: SkillCardController.Instance?.AddSkillCardToInventory(id, 1, refillHealth: false); break;
            default: Log.Warning($"{Type} not integrated!"); break;
        }
    }
}
