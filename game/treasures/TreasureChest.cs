using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>A chest of the treasure room.</summary>
public sealed class TreasureChest : ChestOffer
{
    public TreasureChest()
    {
    }

    /// <summary>Reads what <see cref="ToJson"/> has written. Everything else is up to the model of all chests.</summary>
    public TreasureChest(JsonNode? json)
    {
        State = (TreasureChestState)json.Int("state");
        ChestType = (ChestType)json.Int("type");
        Start = DateTime.UnixEpoch.AddSeconds(json.Int("start"));
        ChosenContentIndex = json.Int("chosenContentIndex", -1);
        IsDoubleChest = json.Bool("isDoubleChest");
        DrawnAmount = json.Int("amount");
    }

    public TreasureChestState State { get; set; }
    public DateTime Start { get; set; } = DateTime.UnixEpoch;
    public int DurationInSeconds { get; set; }

    /// <summary>How much of its content a saved chest holds; 0 if that isn't known.</summary>
    public int DrawnAmount { get; }

    /// <summary>Gives its content twice.</summary>
    public bool IsDoubleChest { get; set; }

    public JsonObject ToJson() => new()
    {
        ["state"] = (int)State,
        ["type"] = (int)ChestType,
        ["start"] = (int)(Start - DateTime.UnixEpoch).TotalSeconds,
        ["chosenContentIndex"] = ChosenContentIndex,
        ["isDoubleChest"] = IsDoubleChest,
        ["amount"] = GetChosenChestContent()?.RndValue ?? 0,
    };

    public override TreasureChest Clone()
    {
        var clone = new TreasureChest
        {
            Start = Start,
            DurationInSeconds = DurationInSeconds,
            State = State,
            ChosenContentIndex = ChosenContentIndex,
        };
        CopyTo(clone);
        return clone;
    }

    /// <summary>-1 without a content. The contents of a chest for one skill are in the order of their stars.</summary>
    public int GetChosenContentStars() =>
        GetChosenChestContent() == null ? -1
        : ChestType.ToString().StartsWith("ChestSkill") ? ChosenContentIndex + 1
        : 0;
}
