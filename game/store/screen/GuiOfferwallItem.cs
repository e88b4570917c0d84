namespace Skirmora.UI.Shop;

/// <summary>One of the server's offers, with its reward and a tick if the player has opened it.</summary>
sealed class GuiOfferwallItem(AppOfTheDayData data) : Widget
{
    Image? icon;
    readonly OfferState state = new(data) { Element = { Size = new(240, 90) } };

    protected override Element Compose()
    {
        var row = new Row(OfferPicture.Default, data.Title, data.Description) { Size = new(1280, 104) };
        row.Title.Size = row.Title.Size with { X = 720 };
        row.Text.Size = row.Text.Size with { X = 720 };
        row.Title.Wraps = row.Text.Wraps = row.Text.IsPlain = true;
        icon = row.Icon;
        row.End.Add(new Image(Signs.Rubies) { Size = new(52, 52) });
        row.End.Add(new Caption(Phrase.Of($"{data.RewardValue}"), 46) { Size = new(100, 56) });
        row.End.Add(state);
        return row;
    }

    protected override void Activated() => Run(OfferPicture.Load(icon!, data));
}
