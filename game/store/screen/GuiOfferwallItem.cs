namespace Skirmora.UI.Shop;

/// <summary>One of the server's offers, with its reward and a tick if the player has opened it.</summary>
sealed class GuiOfferwallItem(AppOfTheDayData data) : Widget
{
    Image? icon;

    protected override Element Compose()
    {
        var row = new RubyRow(OfferPicture.Default, data.Title, data.Description, data.RewardValue, new OfferState(data));
        (icon, row.Text.IsPlain) = (row.Icon, true);
        return row;
    }

    protected override void Activated() => Run(OfferPicture.Load(icon!, data));
}
