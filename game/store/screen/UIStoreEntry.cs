namespace Skirmora.UI.Shop;

/// <summary>An item or potion in the shop, at the reduced price while it is on sale.</summary>
public class UIStoreEntry : StoreTile
{
    protected Caption Purchased { get; } = new("", 36) { Anchor = Spot.Bottom, Place = new(20, 30), Size = new(230, 44) };
    protected IABItem? Item { get; private set; }

    Reward? currencyOverride;
    ActiveSale? sale;

    public UIStoreEntry() =>
        Purchased.Children.Add(new Image("mark/tick") { Anchor = Spot.Left, Place = new(-44, 0), Size = new(40, 40) });

    public Action? BeforeBuy { get; init; }

    protected override Element Compose()
    {
        var tile = base.Compose();
        tile.Children.Add(Purchased.Says("Shop.State.Purchased"));
        return tile;
    }

    protected override void Activated()
    {
        Hear(IABController.OnInappItemPurchased, HandleOnInappItemPurchased);
        Hear(PlayerOfferController.OnPlayerOfferStateChanged, Show);
        Hear(SpecialOfferController.OnSpecialOfferUpdated, Show);
        Hear(TimeController.OnTickAction, CountDown);
        base.Activated();
    }

    /// <summary>Shows an item.</summary>
    /// <param name="currencyOverride">A different price, in one of the game's currencies.</param>
    public void InitProduct(IABItem? item, Reward? currencyOverride = null)
    {
        if (item == null)
        {
            Log.Warning("Unable to initialize UIStoreEntry, given IABItem is null!");
            return;
        }
        (Item, this.currencyOverride) = (item, currencyOverride);
        Show();
    }

    void HandleOnInappItemPurchased(string productId, DateTime purchaseTime)
    {
        if (Item?.ProductID == productId)
            InitProduct(Item);
    }

    protected override void Show()
    {
        if (Item is not { } item)
            return;
        sale = PlayerOfferController.Instance?.GetSaleOf(item);
        Icon.Picture = Pictures.Find(item.ShopIcon);
        (Title.Text, Value.Text) = (StoreTexts.NameOf(item).ToUpperInvariant(), StoreTexts.ValueOf(item));
        Note.Text = "";
        PlaceIcon();
        Purchased.IsActiveSelf = item.IsOwningContent();
        Price.IsShown = !Purchased.IsActiveSelf;
        Price.Show(SaleItem ?? item, Override);
        CountDown();
    }

    protected virtual void PlaceIcon() => PlaceIcon(isAlone: Value.Text == "");

    /// <summary>The special price, for example of a hero who has just left.</summary>
    Reward? Override => currencyOverride ?? SpecialOfferController.GetPriceOf(Item);

    IABItem? SaleItem => sale is { HasEnded: false } ? IABController.Instance?.GetItemInfo(sale.SaleProductId) : null;

    void CountDown()
    {
        if (SpecialOfferController.ActiveSpecialOffer is { } offer && SpecialOfferController.GetPriceOf(Item) != null)
            Note.Text = Countdown.Tell(offer.TimeLeft, unitSize: 22);
        else if (sale is { HasEnded: false })
            Note.Text = Countdown.Tell(sale.GetTimeLeft(), unitSize: 22);
        else if (sale != null)
            Show();
    }

    public override void ActionBuy()
    {
        var item = SaleItem ?? Item;
        BeforeBuy?.Invoke();
        item?.Buy(Override);
    }

    public override void ActionShowDetail() =>
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.IABPackagePurchase, SaleItem ?? Item);
}
