namespace Skirmora.UI.Shop;

/// <summary>A chest for sale. Before anything is paid, it tells what may be inside.</summary>
public sealed class GuiChestOffer(ChestOffer chestOffer) : StoreTile
{
    protected override void Show()
    {
        Icon.Picture = ChestLooks.Of(chestOffer.ChestType)[0];
        Title.Text = Texts.Get(chestOffer.ProductID);
        Price.Show(new(chestOffer.CurrencyType, chestOffer.Price), Helpers.WriteAmount(chestOffer.Price));
    }

    public override void ActionBuy() => ActionShowDetail();

    public override void ActionShowDetail() => UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ChestPreview, chestOffer);
}
