namespace Skirmora.UI.Shop;

/// <summary>Today's special offer in the shop.</summary>
public sealed class GuiDailyOffer : StoreTile
{
    DailyOffer? dailyOffer;

    /// <summary>The number of potions. It isn't next to the potion's name, because it could be mistaken for the potion's strength there.</summary>
    readonly Caption amount = new("", 40) { Place = new(-38, -14), Size = new(80, 46) };

    /// <summary>Sets the offer that the tile will show.</summary>
    public void InitDailyOffer(DailyOffer? offer) => dailyOffer = offer;

    protected override Element Compose()
    {
        var tile = base.Compose();
        (Note.Place, Note.Size, Note.FontSize, Note.Color, Note.Wraps) = (new(Side + 2, 18), new(150, 84), 34, Color.Of(0xA82A22), true);
        tile.Children.Add(amount);
        return tile;
    }

    protected override void Activated()
    {
        Hear(IABController.OnInappItemPurchased, Show);
        base.Activated();
    }

    /// <summary>Listens even while the tile is hidden, because the server's offers arrive a moment later.</summary>
    protected override void Created() => Hear(FyberController.OnOffersFetched, Show);

    /// <summary>Shows the offer, or hides the tile if the offer is of no use to this player.</summary>
    protected override void Show()
    {
        Note.Text = dailyOffer is { BadgeTag: not Enums.IabItemTag.None } ? Texts.Get($"labItem.{dailyOffer.BadgeTag}") : "";
        if (LeadsToOfferwall)
        {
            IsShown = FyberController.Instance is { FyberOffersAvailable: true };
            Icon.Picture = Pictures.Find("shop/rubies/0");
            Title.Text = Texts.Get("RewardType.Rubies").ToUpperInvariant();
            Price.Say("Chest.Free");
            return;
        }
        var item = dailyOffer?.Item;
        IsShown = item is { Type: not ("Video" or "VideoAd" or "Invite") } && !item.IsOwningContent();
        if (!IsShown || item == null)
            return;
        Icon.Picture = Pictures.Find(item.ShopIcon);
        Title.Text = (item.IsPotion ? StoreTexts.NameOf(item) : StoreTexts.TitleOf(item)).ToUpperInvariant();
        amount.Text = item.IsPotion ? StoreTexts.ValueOf(item) : "";
        Price.Show(item, dailyOffer!.Costs);
    }

    bool LeadsToOfferwall => dailyOffer is { OfferType: DailyOfferType.Offerwall };

    public override void ActionBuy()
    {
        if (LeadsToOfferwall)
            FyberController.Instance?.ShowOfferwall();
        else
            dailyOffer?.Item?.Buy(dailyOffer.Costs);
    }

    public override void ActionShowDetail()
    {
        if (LeadsToOfferwall)
            ActionBuy();
        else
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.IABPackagePurchase, dailyOffer);
    }
}
