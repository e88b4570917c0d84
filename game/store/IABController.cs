using System.Text.Json.Nodes;

namespace Skirmora.Inapp_Billing;

/// <summary>Sells and grants the shop's items. An item and its payment are saved together.</summary>
public sealed partial class IABController : Component
{
    const string OwnedKey = "ownedPersisitentIabItems", StatisticKey = "InappStatistics";

    readonly List<string> ownedPersisitentIabItems = [];

    DateTime purchaseTime;

    public IABController() => ReadCatalogue();

    public static IABController? Instance { get => field.OrNone(); private set; }

    /// <summary>Raised for each item that was granted, including packs within other items, with its id and the time. The item isn't saved yet.</summary>
    public static Signal<string, DateTime> OnInappItemPurchased { get; } = new();

    public InappStatistic Statistic { get; private set; } = new();

    protected override void Created() => Instance = this;

    /// <summary>Whether the player owns this item permanently.</summary>
    public bool IsOwningPackage(string productId) => ownedPersisitentIabItems.Contains(productId);

    // Buying.

    /// <summary>Sells an item for rubies or money, or opens the video, web page or screen with which the player can earn it.</summary>
    public void Purchase(string productId)
    {
        if (GetItemInfo(productId) is not { } item)
            Log.Warning($"Unable to get IABItem-Info of productId '{productId}', about purchase!");
        else if (item.IsForMoney)
            OpenStore(item);
        else if (item.Type == "Exchange")
            Sell(item, item.Costs!, SinkType.Gold, isSale: false);
        else if (item.Type.StartsWith("Invite"))
            MainUIController.Instance?.OpenScreen(GameScreen.LeagueInvite);
        else if (item.Type.StartsWith("Video"))
            PurchaseWithVideoAd(Balancing.Instance.ChestVideo!);
        else if (item.Type == "AppOfTheDay")
            OpenAppOfTheDay();
        else
            Log.Warning($"Nothing sells items of type '{item.Type}' yet.");
    }

    static void OpenAppOfTheDay()
    {
        if (FyberController.Instance?.Data is { } offer)
            AppOfTheDayController.Instance?.OpenAppOfTheDay(offer);
    }

    /// <summary>Sells an item at a price other than its own.</summary>
    public void PurchasePromoItem(string productId, RewardType currency, int price)
    {
        if (GetItemInfo(productId) is { } item)
            Sell(item, new(currency, Math.Abs(price)), SinkType.Promo, isSale: true);
    }

    void Sell(IABItem item, Reward costs, SinkType reason, bool isSale)
    {
        if (item.IsOwningContent() || !Purses.PayOrTell(costs, reason))
            return;
        purchaseTime = TimeController.GetServerOrLocalUtcTime();
        ApplyItem(item.ProductID);
        TrackPurchasedHero(item, isSale);
    }

    void OpenStore(IABItem item)
    {
        if (CheckSale(item))
            UIFeedbackController.Instance?.Find<UITestStore>().Open(item);
    }

    /// <summary>Whether the store can sell an item now. If the item isn't available, the player is told that nothing was charged.</summary>
    bool CheckSale(IABItem item)
    {
        if (item.IsOwningContent())
            return false;
        var isThere = IsStoreOpen && (!item.IsSaleItem() || PlayerOfferController.Instance?.GetActiveSale(item.ProductID) is { HasEnded: false });
        if (!isThere)
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ShopError);
        return isThere;
    }

    /// <summary>Grants an item that the store has sold.</summary>
    public void CompletePurchase(IABItem item)
    {
        if (!CheckSale(item))
            return;
        purchaseTime = TimeController.GetServerOrLocalUtcTime();
        Statistic = Statistic with { OverallMoneyInEuroSpend = Statistic.OverallMoneyInEuroSpend + item.Price };
        if (OneSignalController.Instance is { IsOneSignalInit: true } notifications)
            notifications.SendTag("PayUser", "IAP");
        if (item.Contents.Rubies > 0)
            ServerCommunicationController.Instance?.SendTransaction("gems", item.Contents.Rubies, "purchase");
        ApplyItem(item.ProductID);
    }

    static void TrackPurchasedHero(IABItem item, bool isSale)
    {
        foreach (var id in item.Contents.HeroIds)
            AnalyticsController.Instance?.LogEvent("HeroPurchased", ("Hero", Helpers.GetHeroEnumName(id)), ("Sale", $"{isSale}"));
    }

    // Granting.

    /// <summary>Grants an item, saves it together with its payment, and then shows it.</summary>
    public void ApplyItem(string productId)
    {
        if (GetItemInfo(productId) is not { } item)
        {
            Log.Warning($"Unable to apply item '{productId}', because IABItem is null!");
            return;
        }
        Grant(item, []);
        SaveController.Instance?.Save();
        if (!TutorialController.IsInTutorial)
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ShopBought, item);
    }

    /// <summary>Grants an item for free. The caller saves.</summary>
    public void AddGift(string productId)
    {
        if (GetItemInfo(productId) is not { } item)
            return;
        purchaseTime = TimeController.GetServerOrLocalUtcTime();
        Grant(item, []);
    }

    /// <param name="granted">The items granted so far. They aren't granted again, because packs may contain each other.</param>
    void Grant(IABItem item, HashSet<string> granted)
    {
        // An item that the player already owns grants nothing. Only a hero pack still grants its other contents, such as gold.
        if (!granted.Add(item.ProductID) || IsOwningPackage(item.ProductID) && !IsHeroPackage(item))
            return;
        GiveUserIabResultContent(item.Contents);
        foreach (var pack in item.Contents.Packs)
            if (GetItemInfo(pack) is { } inner)
                Grant(inner, granted);
        if (item.IsLasting && !IsOwningPackage(item.ProductID))
            ownedPersisitentIabItems.Add(item.ProductID);
        Statistic = Statistic with
        {
            GoldPurchased = Statistic.GoldPurchased + item.Contents.Gold,
            RubiesPruchased = Statistic.RubiesPruchased + item.Contents.Rubies,
        };
        Log.Info($"Item '{item.ProductID}' successfully delivered!");
        OnInappItemPurchased.Raise(item.ProductID, purchaseTime);
    }

    /// <summary>Grants the contents, except for packs.</summary>
    static void GiveUserIabResultContent(IabResult result)
    {
        if (result.Gold > 0)
            CurrencyGold.AddGold(result.Gold);
        if (result.Rubies > 0)
            CurrencyRuby.AddRubies(result.Rubies);
        if (result.XP > 0)
            Level.AddXp(result.XP);
        foreach (var id in result.Potions)
            BuffController.Instance?.AddPotionToInventory(id, 1);
        foreach (var id in result.HeroIds)
            if (Player.Instance?.CurrentNation?.GetHeroByID(id) is { } hero)
            {
                hero.UnlockHero(wasIAB: true);
                Leadership.Welcome(hero);
            }
    }

    // Saving and loading.

    public JsonObject SaveValues()
    {
        var owned = new JsonArray([.. ownedPersisitentIabItems]);
        var statistic = Statistic.Serialize();
        Settings.SetText(OwnedKey, Json.Write(owned));
        Settings.SetText(StatisticKey, Json.Write(statistic));
        return new() { [OwnedKey] = owned, [StatisticKey] = statistic };
    }

    /// <summary>The items that the player owns permanently. All others turn into something else at once.</summary>
    internal static IEnumerable<Belonging> ListOwned(JsonObject record) => from id in record.List(OwnedKey) ?? [] select new Belonging(id.AsText(), 1);

    /// <param name="record">A record from another machine; null to load the one stored on this machine.</param>
    public void LoadValues(JsonObject? record)
    {
        var owned = record.List(OwnedKey) ?? Json.Parse(Settings.Text(OwnedKey, "[]"), out _) as JsonArray;
        ownedPersisitentIabItems.Clear();
        ownedPersisitentIabItems.AddRange((owned ?? []).Select(id => id.AsText()).Where(id => id != "").Distinct());
        Statistic = InappStatistic.Deserialize(record.Object(StatisticKey) ?? Json.Parse(Settings.Text(StatisticKey, "{}"), out _));
        Log.Info($"InappStatistic: {Statistic}");
    }
}
