namespace Skirmora.UI.Shop;

/// <summary>Presents a sale with its contents, the reduced and the usual price, and the time left. The window closes when the sale ends.</summary>
public sealed class GuiPanelInappSale : UIFeedbackPanelBase
{
    readonly Image imagePackage = new() { Place = new(-250, 20), Size = new(330, 330) };
    readonly Caption textMainContentHeadline = new("", 70) { Place = new(200, 160), Size = new(440, 84), Color = Tone.Gold };
    readonly Label saleContent = new() { Place = new(200, 0), Size = new(440, 180), FontSize = 32, Color = Tone.Ink, Wraps = true };
    readonly Countdown countdown = new() { Anchor = Spot.Bottom, Place = new(-265, Panel.Foot + 12) };
    readonly PriceTag price = new() { Element = { Anchor = Spot.Bottom, Place = new(175, Panel.Foot), Size = new(420, 116) } };
    readonly MoneyNote note = new();
    Panel? window;
    ActiveSale? sale;
    IABItem? saleItem;

    protected override Element ComposeWindow()
    {
        window = new() { Size = new(1000, 700), Children = { imagePackage, textMainContentHeadline, saleContent, note, countdown, price } };
        window.AddClose(ActionClose);
        price.OnBuy = ActionPurchase;
        return window;
    }

    /// <param name="param">The running sale.</param>
    public override bool InitScreen(object? param, object? param2)
    {
        (sale, saleItem) = (param as ActiveSale, null);
        if (sale is { HasEnded: false })
            saleItem = IABController.Instance?.GetItemInfo(sale.SaleProductId);
        return saleItem != null;
    }

    protected override void Activated()
    {
        base.Activated();
        if (saleItem is not { } item)
            return;
        Hear(TimeController.OnTickAction, CountDown);
        window!.Title.Text = StoreTexts.NameOf(item).ToUpperInvariant();
        imagePackage.Picture = Pictures.Find(item.ShopIcon);
        textMainContentHeadline.Text = StoreTexts.ValueOf(item);
        saleContent.Text = IABController.IsHeroPackage(item) ? StoreTexts.DescriptionOf(item) : string.Join("\n", StoreTexts.ExtrasOf(item));
        note.IsActiveSelf = item.IsForMoney;
        price.Show(item);
        CountDown();
    }

    void CountDown()
    {
        if (sale is not { HasEnded: false } running)
            ActionClose();
        else
            countdown.Left = running.GetTimeLeft();
    }

    void ActionPurchase()
    {
        ActionClose();
        saleItem?.Buy();
    }
}
