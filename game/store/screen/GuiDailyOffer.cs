namespace Skirmora.UI.Shop;

/// <summary>What the shop sells at a special price today.</summary>
public sealed class GuiDailyOffer : StoreTile
{
    DailyOffer? dailyOffer;

    public void InitDailyOffer(DailyOffer? offer)
    {
        dailyOffer = offer;
        Show();
    }

    protected override void Activated()
    {
        Hear(IABController.OnInappItemPurchased, (_, _) => Show());
        base.Activated();
    }

    /// <summary>Nothing is seen of an offer that means nothing to this player.</summary>
    protected override void Show()
    {
        var item = dailyOffer?.Item;
        IsShown = item is { Type: not ("Video" or "VideoAd" or "Invite") } && !item.IsOwningContent();
        if (!IsShown || item == null)
            return;
        Icon.Picture = Pictures.Find(item.ShopIcon);
        (Title.Text, Value.Text) = (StoreTexts.NameOf(item).ToUpperInvariant(), StoreTexts.ValueOf(item));
        Price.Show(item, dailyOffer!.Costs);
        Note.Text = dailyOffer.BadgeTag == Enums.IabItemTag.None ? "" : Texts.Get($"labItem.{dailyOffer.BadgeTag}");
    }

    public override void ActionBuy() => dailyOffer?.Item?.Buy(dailyOffer.Costs);

    public override void ActionShowDetail() => UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.IABPackagePurchase, dailyOffer);
}
