namespace Skirmora.Inapp_Billing;

/// <summary>One thing that the shop sells at a special price.</summary>
public sealed class DailyOffer
{
    public string ProductName { get; set; } = "";
    public DailyOfferType OfferType { get; set; }

    /// <summary>A shop item's product id, or a potion's id.</summary>
    public string ProductID { get; set; } = "";
    public RewardType CurrencyType { get; set; } = RewardType.Rubies;
    public Enums.IabItemTag BadgeTag { get; set; }
    public int Price { get; set; } = 25;
    public string Url { get; set; } = "";

    /// <summary>What an offerwall pays.</summary>
    public RewardType RewardType { get; set; } = RewardType.Gold;
    public int RewardValue { get; set; } = 25;
}
