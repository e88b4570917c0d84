using System.Text.Json.Nodes;

namespace Skirmora.Inapp_Billing;

/// <summary>Totals of what the player has bought, and of the money spent on it.</summary>
public sealed record InappStatistic(int GoldPurchased = 0, int RubiesPruchased = 0, float OverallMoneyInEuroSpend = 0)
{
    public static InappStatistic Deserialize(JsonNode? json) => new(json.Int("Gold"), json.Int("Rubies"), json.Float("Money"));

    public JsonObject Serialize() => new()
    {
        ["Gold"] = GoldPurchased,
        ["Rubies"] = RubiesPruchased,
        ["Money"] = OverallMoneyInEuroSpend,
    };

    public override string ToString() => $"Gold: {GoldPurchased} | Rubies: {RubiesPruchased} | Money: {OverallMoneyInEuroSpend}€";
}
