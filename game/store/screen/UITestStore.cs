namespace Skirmora.UI.Shop;

/// <summary>Takes the place of a real store. The window tells the player that purchases cost nothing.</summary>
public sealed class UITestStore : UIFeedbackPanelBase
{
    readonly Image picture = new() { Size = new(210, 210) };
    Question? window;
    IABItem? iabItem;

    protected override Element ComposeWindow()
    {
        window = new("Panel.TestStore", picture);
        window.Offer("red", "Button.Cancel", ActionClose);
        window.Offer("green", "Button.Buy", ActionBuy);
        return window;
    }

    public void Open(IABItem item)
    {
        iabItem = item;
        IsShown = true;
    }

    protected override void Activated()
    {
        base.Activated();
        if (iabItem is not { } item)
            return;
        picture.Picture = Pictures.Find(item.ShopIcon);
        window!.Text.Text = Texts.Get("Panel.TestStore.Text", StoreTexts.TitleOf(item), item.PriceText);
    }

    void ActionBuy()
    {
        ActionClose();
        if (iabItem is { } item)
            IABController.Instance?.CompletePurchase(item);
    }
}
