namespace Skirmora.Inapp_Billing;

/// <summary>The shop's special offer for one day.</summary>
public sealed class DailyOffer
{
    [Unused] public string ProductName { get; set; } = "";
    public DailyOfferType OfferType { get; set; }

    /// <summary>A shop item's product id, or a potion's id.</summary>
    public string ProductID { get; set; } = "";
    public RewardType CurrencyType { get; set; } = RewardType.Rubies;
    public Enums.IabItemTag BadgeTag { get; set; }
    public int Price { get; set; } = 25;
    [Unused] public string Url { get; set; } = "";

    /// <summary>The type of reward, if the offer leads to an offerwall.</summary>
    [Unused] public RewardType RewardType { get; set; } = RewardType.Gold;
    [Unused] public int RewardValue { get; set; } = 25;

    /// <summary>The price, if it is in gold, rubies or globes; otherwise null.</summary>
    public Reward? Costs => CurrencyType is RewardType.Gold or RewardType.Rubies or RewardType.Globes ? new(CurrencyType, Price) : null;

    /// <summary>The item on offer; null if the id is unknown, or if the offer doesn't sell an item.</summary>
    public IABItem? Item => OfferType switch
    {
        DailyOfferType.Potion when int.TryParse(ProductID, out var id) && BuffController.Instance?.GetBuffByID(id) is { } potion =>
            BuffController.GetGenericIabItemForBuff(potion),
        DailyOfferType.InAppProduct => IABController.Instance?.GetItemInfo(ProductID),
        _ => null,
    };

    /// <summary>Today's offer, the same for everybody.</summary>
    public static DailyOffer? Today =>
        Balancing.Instance.DailyOffers is { Count: > 0 } offers
            ? offers[(TimeController.GetServerOrLocalUtcTime() - DateTime.UnixEpoch).Days % offers.Count]
            : null;
}
