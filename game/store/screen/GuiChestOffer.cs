namespace Skirmora.UI.Shop;

/// <summary>A chest for sale, with its possible contents.</summary>
public sealed class GuiChestOffer(ChestOffer chestOffer) : StoreTile
{
    const int MostSigns = 5;

    /// <summary>An overview of the possible contents.</summary>
    readonly Grid contents = new() { Place = new(68, 16), Columns = 2, Spacing = new(12, 4) };

    /// <summary>Says why the player can't open the chest yet.</summary>
    readonly Label wait = new() { Place = new(72, 14), Size = new(170, 84), FontSize = 24, Color = Tone.Ink, Wraps = true };

    protected override Element Compose()
    {
        var tile = base.Compose();
        tile.Children.Add(contents);
        tile.Children.Add(wait.Says("Chest.Wait"));
        return tile;
    }

    protected override void Show()
    {
        Helpers.ClearSlot(contents);
        Picture?[] pictures = [.. chestOffer.GetPossibleChestContents().Select(content => UIPreviewItem.Describe(content).Item1).Distinct().Take(MostSigns)];
        contents.Columns = pictures.Length > 4 ? 3 : 2;
        foreach (var picture in pictures)
            contents.Children.Add(new Image { Picture = picture, Size = new(44, 44) });
        Icon.Picture = ChestLooks.Of(chestOffer.ChestType)[0];
        Title.Text = Texts.Get(chestOffer.ProductID);
        ShowPrice();
    }

    protected override void Activated()
    {
        base.Activated();
        if (chestOffer.IsForFilm)
            Hear(TimeController.OnTickAction, ShowPrice);
    }

    void ShowPrice()
    {
        Price.Show(chestOffer);
        wait.IsActiveSelf = chestOffer.MustWait;
        contents.IsActiveSelf = !wait.IsActiveSelf;
    }

    public override void ActionBuy() => ActionShowDetail();

    public override void ActionShowDetail() => UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ChestPreview, chestOffer);
}
