using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Something that the player gets: its type, and the amount or id.</summary>
public sealed class Reward
{
    public Reward()
    {
    }

    public Reward(RewardType rewardType, int rewardValue, string payload = "") =>
        (RewardType, RewardValue, Payload) = (rewardType, rewardValue, payload);

    public RewardType RewardType { get; set; }
    public int RewardValue { get; set; }
    public string Payload { get; set; } = "";

    /// <summary>Reads a reward; null if there is none.</summary>
    /// <exception cref="ArgumentException">There is no reward of that type.</exception>
    public static Reward? Parse(JsonNode? json) => json == null
        ? null
        : new(Enum.Parse<RewardType>(json.Text("RewardType", nameof(RewardType.None))), json.Int("RewardValue"), json.Text("Payload"));

    public JsonObject Serialize() => new()
    {
        ["RewardType"] = RewardType.ToString(),
        ["RewardValue"] = RewardValue,
        ["Payload"] = Payload,
    };

    [Unused] public string ToRewardString() => $"RewardType: {RewardType} RewardValue: {RewardValue}";
}
