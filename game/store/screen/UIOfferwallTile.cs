namespace Skirmora.UI.Shop;

/// <summary>Opens the tasks that earn rubies, and names the next task.</summary>
public sealed class UIOfferwallTile : StoreTile
{
    protected override Element Compose()
    {
        var tile = base.Compose();
        // Anchored relative to the tile's width, which may be doubled. At the normal width, the task's name takes two lines.
        (Icon.Pivot, Icon.Place, Icon.Size) = (Spot.Middle, new(0, 13), new(96, 96));
        (Value.Anchor, Value.Pivot, Value.Place, Value.Size) = (new(0.66f, 0.5f), Spot.Middle, new(0, 47), new(200, 40));
        (Note.Anchor, Note.Pivot, Note.Place) = (new(0.66f, 0.5f), Spot.Middle, new(0, 2));
        (Note.Stretch, Note.Size, Note.FontSize, Note.Wraps) = (new(0.64f, 0), new(0, 50), 32, true);
        return tile;
    }

    protected override void Activated()
    {
        Hear(PreOfferwallController.OnOfferStateChanged, Show);
        base.Activated();
    }

    protected override void Show()
    {
        Icon.Picture = Pictures.Find("shop/rubies/2");
        Title.Says("Offerwall.Title");
        var next = PreOfferwallController.Instance?.GetOfferList().FirstOrDefault(task => task.State == PreOfferwallState.Open);
        Icon.Anchor = new(next == null ? 0.5f : 0.18f, 0.5f);
        Value.Text = next == null ? "" : Phrase.Of($"+{PreOfferwallController.GetRewardByType(next.Type)}");
        Note.Text = next == null ? "" : Texts.Get($"PreOfferwall.{next.Type}.Title");
        Price.Say("Offerwall.Open");
    }

    public override void ActionBuy() => MainUIController.Instance?.OpenScreen(GameScreen.Offerwall);

    public override void ActionShowDetail() => ActionBuy();
}
