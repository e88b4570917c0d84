using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>A chest in the treasure room.</summary>
public sealed class TreasureChest : ChestOffer
{
    public TreasureChestState State { get; set; }
    public DateTime Start { get; set; } = DateTime.UnixEpoch;
    public int DurationInSeconds { get; set; }

    /// <summary>Whether the player gets the contents twice.</summary>
    public bool IsDoubleChest { get; set; }

    public JsonObject ToJson() => new()
    {
        ["state"] = (int)State,
        ["type"] = (int)ChestType,
        ["start"] = Json.Seconds(Start),
        ["chosenContentIndex"] = ChosenContentIndex,
        ["content"] = GetChosenChestContent()?.ProductID ?? "",
        ["isDoubleChest"] = IsDoubleChest,
        ["amount"] = GetChosenChestContent()?.RndValue ?? 0,
    };

    /// <summary>Loads a chest saved by <see cref="ToJson"/>. If its contents no longer exist in the game, they are replaced at random.</summary>
    public void Load(JsonNode? json)
    {
        State = (TreasureChestState)json.Int("state");
        Start = json.Date("start");
        // Finds the contents by id, because the index may have changed.
        ChosenContentIndex = json.Text("content") is { Length: > 0 } id
            ? ChestContents.FindIndex(content => content.ProductID == id)
            : json.Int("chosenContentIndex", -1);
        IsDoubleChest = json.Bool("isDoubleChest");
        if (GetChosenChestContent() is not { } content)
        {
            if (State != TreasureChestState.Empty)
                GetRandomChestContent();
        }
        else if (json.Int("amount") is > 0 and var amount)
            content.SetRandomValue(amount);
        else
            content.SetRandomValue();
    }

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
}
