namespace Skirmora.UI.Shop;

/// <summary>Tells that a purchase has failed, and that nothing was taken for it.</summary>
public sealed class UIShopError : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.ShopError", "portrait/soldier/worried");
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }
}
