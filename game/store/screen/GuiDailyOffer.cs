namespace Skirmora.UI.Shop;

/// <summary>What the shop sells at a special price today.</summary>
public sealed class GuiDailyOffer : StoreTile
{
    DailyOffer? dailyOffer;

    /// <summary>Sets what is seen once the tile is.</summary>
    public void InitDailyOffer(DailyOffer? offer) => dailyOffer = offer;

    protected override Element Compose()
    {
        var tile = base.Compose();
        (Note.Place, Note.Size, Note.FontSize, Note.Color, Note.Wraps) = (new(Side - 14, 18), new(170, 84), 34, Tone.Gold, true);
        return tile;
    }

    protected override void Activated()
    {
        Hear(IABController.OnInappItemPurchased, (_, _) => Show());
        base.Activated();
    }

    /// <summary>It also listens while it is hidden: the server's offers come a moment later.</summary>
    protected override void Created() => Hear(FyberController.OnOffersFetched, Show);

    /// <summary>Nothing is seen of an offer that means nothing to this player.</summary>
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
        // The amount beside the note would read as how much cheaper it is.
        Title.Text = StoreTexts.TitleOf(item).ToUpperInvariant();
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
