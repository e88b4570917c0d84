namespace Skirmora.UI.Shop;

/// <summary>Leads from the shop to what pays rubies.</summary>
public sealed class UIOfferwallTile : StoreTile
{
    protected override void Show()
    {
        Icon.Picture = Pictures.Find("shop/rubies/1");
        PlaceIcon(isAlone: true);
        Title.Says("Offerwall.Title");
        Price.Say("Offerwall.Open");
    }

    public override void ActionBuy() => MainUIController.Instance?.OpenScreen(GameScreen.Offerwall);

    public override void ActionShowDetail() => ActionBuy();
}
