namespace Skirmora.UI.Shop;

/// <summary>Tells the player that a purchase has failed, and that nothing was charged.</summary>
public sealed class UIShopError : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.ShopError", "portrait/soldier/worried");
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }
}
