using System.Text.Json.Nodes;

namespace Skirmora.Inapp_Billing;

/// <summary>A shop item at a reduced price for a while.</summary>
public sealed class ActiveSale(string saleProductId, DateTime saleEnd)
{
    bool hasEnded;

    /// <summary>The id of the same item at its usual price.</summary>
    public string NonSaleProductId { get; } = saleProductId.Replace(".sale", "");

    public string SaleProductId { get; } = saleProductId;
    public DateTime SaleEnd { get; private set; } = saleEnd;

    /// <summary>
    /// Whether the time is up, or the item was bought. Once the correct time is known, a sale that has ended stays ended, even if the clock is set back.
    /// </summary>
    public bool HasEnded
    {
        get
        {
            if (hasEnded || !IsSaleExpired())
                return hasEnded;
            if (TimeController.IsTimeKnown)
                EndSale();
            return true;
        }
        set => hasEnded = value;
    }

    public void EndSale()
    {
        (hasEnded, SaleEnd) = (true, TimeController.GetServerOrLocalUtcTime());
        Log.Info($"+++ Sale for {SaleProductId} ended +++");
    }

    /// <summary>The time left; negative once it is up.</summary>
    public TimeSpan GetTimeLeft() => SaleEnd - TimeController.GetServerOrLocalUtcTime();

    public bool IsSaleExpired() => GetTimeLeft() <= TimeSpan.Zero;

    public JsonObject Serialize() => new()
    {
        ["NonSaleProductId"] = NonSaleProductId,
        ["SaleProductId"] = SaleProductId,
        ["SaleEnd"] = Json.Seconds(SaleEnd),
        ["HasEnded"] = hasEnded,
    };

    public static ActiveSale Deserialize(JsonNode? json) =>
        new(json.Text("SaleProductId"), json.Date("SaleEnd")) { HasEnded = json.Bool("HasEnded") };
}
