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

    /// <summary>The reward, if it is an offerwall.</summary>
    public RewardType RewardType { get; set; } = RewardType.Gold;
    public int RewardValue { get; set; } = 25;

    /// <summary>The offer's price; null if the store sets it.</summary>
    public Reward? Costs => CurrencyType is RewardType.Gold or RewardType.Rubies or RewardType.Globes ? new(CurrencyType, Price) : null;

    /// <summary>The item that it sells; null if that isn't known, or the offer leads elsewhere.</summary>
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
