namespace Skirmora.UI.Shop;

/// <summary>Shows the details of a shop item or the offer of the day, and sells it.</summary>
public sealed class UIInappPackageInfo : UIFeedbackPanelBase
{
    readonly Image imagePackage = new() { Place = new(-300, 30), Size = new(270, 270) };
    readonly Label textDescription = new() { Place = new(140, 40), Size = new(550, 250), FontSize = 36, Color = Tone.Ink, Wraps = true };
    readonly PriceTag price = new() { Element = { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(400, 108) } };
    readonly Caption owned = new("", 42) { Anchor = Spot.Bottom, Place = new(0, Panel.Foot + 30), Size = new(500, 60) };
    readonly MoneyNote note = new();
    Panel? window;
    IABItem? iabItem;
    DailyOffer? dailyOffer;

    protected override Element ComposeWindow()
    {
        window = new() { Size = new(1000, 620), Children = { imagePackage, textDescription, owned.Says("Shop.State.Purchased"), note, price } };
        window.AddClose(ActionClose);
        price.OnBuy = ActionBuyPackage;
        return window;
    }

    /// <summary>The item's special price, if it has one.</summary>
    Reward? Offer => dailyOffer?.Costs ?? SpecialOfferController.GetPriceOf(iabItem);

    /// <param name="param">The item, or the offer of the day.</param>
    public override bool InitScreen(object? param, object? param2)
    {
        dailyOffer = param as DailyOffer;
        iabItem = dailyOffer?.Item ?? param as IABItem;
        return iabItem != null;
    }

    protected override void Activated()
    {
        base.Activated();
        if (iabItem is not { } item)
            return;
        imagePackage.Picture = Pictures.Find(item.ShopIcon);
        window!.Title.Text = StoreTexts.TitleOf(item).ToUpperInvariant();
        textDescription.Text = StoreTexts.DescriptionOf(item);
        owned.IsActiveSelf = item.IsOwningContent();
        price.IsShown = !owned.IsActiveSelf;
        price.Show(item, Offer);
        note.IsActiveSelf = price.IsShown && item.IsForMoney && Offer == null;
    }

    void ActionBuyPackage()
    {
        ActionClose();
        iabItem?.Buy(Offer);
    }
}
