using System.Text.Json.Nodes;

namespace Skirmora.Inapp_Billing;

/// <summary>Keeps track of this player's sales. Each item only goes on sale once.</summary>
public sealed partial class PlayerOfferController : Component
{
    const string SalesKey = "PlayerOffers", StarterKey = "StarterPackageExpired";

    /// <summary>The hero pack that is offered to new players.</summary>
    public static readonly string STARTER_PACKAGE_SKU = "skirmora.pack.bjoern";

    /// <summary>All sales in the order in which they started, including those that are over.</summary>
    readonly List<ActiveSale> activeSales = [];

    /// <summary>Raised when a sale has begun or ended.</summary>
    public static Signal OnPlayerOfferStateChanged { get; } = new();

    public static PlayerOfferController? Instance { get => field.OrNone(); private set; }

    [Unused] public bool IsAnySaleActive => GetNextEndingSale() != null;

    public bool StarterPackageOffered => IsSaleAdded(STARTER_PACKAGE_SKU);

    /// <summary>Whether the starter package will never be offered again.</summary>
    public bool StarterPackageExpired { get => Settings.Int(StarterKey) > 0; set => Settings.SetInt(StarterKey, value ? 1 : 0); }

    protected override void Created()
    {
        Instance = this;
        Hear(IABController.OnInappItemPurchased, HandleOnInappItemPurchased);
        Hear(Level.OnLevelUp, HandleOnLevelUp);
        Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);
    }

    /// <summary>
    /// Starts a sale, unless the item has been on sale before. Doesn't write to the disk, because it may be called in the middle of a purchase.
    /// </summary>
    public void AddNewSale(string newSaleProductId, DateTime saleEnd)
    {
        if (IsSaleAdded(newSaleProductId))
            return;
        activeSales.Add(new(newSaleProductId, saleEnd));
        SaveValues();
        OnPlayerOfferStateChanged.Raise();
    }

    /// <summary>Whether the sale has ever started, even if it is over.</summary>
    public bool IsSaleAdded(string saleProductId) => GetActiveSale(saleProductId) != null;

    public ActiveSale? GetActiveSale(string productId) => activeSales.Find(sale => sale.SaleProductId == productId);

    /// <summary>The running sale for an item that the shop lists at its usual price.</summary>
    public ActiveSale? GetSaleOf(IABItem item)
    {
        foreach (var sale in activeSales)
            if (sale.NonSaleProductId == item.ProductID && sale.SaleProductId != item.ProductID && !sale.HasEnded)
                return sale;
        return null;
    }

    /// <summary>The running sale that ends first; null if there is none, or if the store is closed.</summary>
    public ActiveSale? GetNextEndingSale()
    {
        if (IABController.Instance is not { IsStoreOpen: true })
            return null;
        ActiveSale? next = null;
        foreach (var sale in activeSales)
            if (!sale.HasEnded && (next == null || sale.SaleEnd < next.SaleEnd))
                next = sale;
        return next;
    }

    public bool IsOtherSaleActive(string saleProductId) => GetNextEndingSale() is { } next && next.SaleProductId != saleProductId;

    void HandleOnInappItemPurchased(string productId, DateTime purchaseTime)
    {
        if (activeSales.Find(sale => !sale.HasEnded && sale.SaleProductId == productId) is not { } bought)
            return;
        bought.HasEnded = true;
        OnPlayerOfferStateChanged.Raise();
    }

    /// <summary>Starts all sales that begin at this level.</summary>
    void HandleOnLevelUp(int level)
    {
        if (SaveController.Instance is not { SavegameLoaded: true } || IABController.Instance is not { IsStoreOpen: true } shop)
            return;
        foreach (var item in shop.DefaultIABItems)
            if (item.SaleLevel == level)
                AddNewSale(item.ProductID, TimeController.GetServerOrLocalUtcTime().AddHours(Balancing.Instance.InappSaleDurationInHours));
    }

    void HandleOnGameScreenChanged(GameScreen screen)
    {
        if (screen == GameScreen.Shop && GetNextEndingSale() is { } sale)
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.IABSalePackage, sale);
    }

    // The starter package.

    public TimeSpan GetTimeForStarterOfferPurchaseLeft() =>
        GetActiveSale(STARTER_PACKAGE_SKU)?.GetTimeLeft() ?? TimeSpan.FromHours(Balancing.Instance.StarterPackageAvailableHours);

    public bool UserOwnsFirstStartOfferPackage()
    {
        if (Player.Instance?.GetNationHeroByID((int)Hero.HeroIds.Vikings_Bjoern) is { LockState: LockState.Unlocked })
            return StarterPackageExpired = true;
        return IABController.Instance?.IsOwningPackage(STARTER_PACKAGE_SKU) == true;
    }

    /// <summary>Decides once whether the player is still new enough for the starter package.</summary>
    public void JudgeNewcomer()
    {
        if (!Settings.Has(StarterKey))
            StarterPackageExpired = Level.LevelOfAllRounds >= Balancing.Instance.StarterPackagePlayerLevelCap;
    }

    /// <summary>
    /// Offers the starter package while it is available. True if it was offered for the first time. Call this at the start of the program and at the
    /// start of each day.
    /// </summary>
    public bool CheckStartPackageOffer()
    {
        if (IABController.Instance is not { IsStoreOpen: true } || TutorialController.IsInTutorial)
            return false;
        JudgeNewcomer();
        if (StarterPackageExpired || OptionController.Instance is not { AppStartCounter: >= 2 } || UserOwnsFirstStartOfferPackage()
            || IsOtherSaleActive(STARTER_PACKAGE_SKU))
            return false;
        if (GetTimeForStarterOfferPurchaseLeft() <= TimeSpan.Zero)
        {
            StarterPackageExpired = true;
            return false;
        }
        var isFirstTime = !StarterPackageOffered;
        AddNewSale(STARTER_PACKAGE_SKU, TimeController.GetServerOrLocalUtcTime() + GetTimeForStarterOfferPurchaseLeft());
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.IABSalePackage, GetActiveSale(STARTER_PACKAGE_SKU));
        return isFirstTime;
    }

    // Saving and loading.

    public JsonObject SaveValues()
    {
        var sales = new JsonArray([.. activeSales.Select(sale => sale.Serialize())]);
        Settings.SetText(SalesKey, Json.Write(sales));
        return new()
        {
            [SalesKey] = sales,
            [DayKey] = DailyRewardRewardedDay,
            [DailyRewardController.LastKey] = Settings.Text(DailyRewardController.LastKey),
            [StarterKey] = Settings.Has(StarterKey) ? Settings.Int(StarterKey) : null,
        };
    }

    public void LoadValues(JsonObject? record)
    {
        if (record?[StarterKey] != null)
            StarterPackageExpired = record.Int(StarterKey) > 0;
        else if (record != null)
            Settings.Delete(StarterKey);
        LoadDays(record);
        var sales = record.List(SalesKey) ?? Json.Parse(Settings.Text(SalesKey, "[]"), out _) as JsonArray;
        if (sales == null)
        {
            Log.Warning("The sales can't be read.");
            return;
        }
        activeSales.Clear();
        activeSales.AddRange(sales.Select(ActiveSale.Deserialize));
        OnPlayerOfferStateChanged.Raise();
    }
}
