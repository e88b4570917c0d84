using System.Text.Json.Nodes;

namespace Skirmora.Inapp_Billing;

/// <summary>An offer to buy a hero at a reduced price after his time as the army's leader has run out.</summary>
/// <param name="Reward">The hero's pack.</param>
/// <param name="Currency">The price.</param>
public sealed record SpecialOffer(DateTime EndTime, Reward Reward, Reward Currency)
{
    public DateTime EndTime { get; set; } = EndTime;

    public IABItem? Item => IABController.Instance?.GetItemInfo(Reward.Payload);

    public TimeSpan TimeLeft => EndTime > TimeController.GetServerOrLocalUtcTime() ? EndTime - TimeController.GetServerOrLocalUtcTime() : TimeSpan.Zero;

    public bool HasEnded => TimeLeft == TimeSpan.Zero;

    /// <summary>Reads an offer; null if it isn't valid.</summary>
    public static SpecialOffer? Parse(JsonNode? json)
    {
        if (json.Object("Reward") is not { } reward || json.Object("Currency") is not { } price || json.Long("EndTime", -1) is not (> 0 and <= uint.MaxValue and var end))
            return null;
        if (!Enum.TryParse<RewardType>(price.Text("RewardType"), out var currency) || currency is not (RewardType.Gold or RewardType.Rubies or RewardType.Globes))
            return null;
        var offer = new SpecialOffer(DateTime.UnixEpoch.AddSeconds(end), new(RewardType.IabItem, 1, reward.Text("Payload")),
            new(currency, Math.Max(1, price.Int("RewardValue"))));
        return IABController.IsHeroPackage(offer.Item) ? offer : null;
    }

    public JsonObject Serialize() => new()
    {
        ["EndTime"] = Json.Seconds(EndTime),
        ["Reward"] = Reward.Serialize(),
        ["Currency"] = Currency.Serialize(),
        ["Type"] = "Hero",
    };
}
