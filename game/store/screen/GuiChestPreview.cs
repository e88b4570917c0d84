namespace Skirmora.UI.Shop;

/// <summary>Shows the possible contents of a chest with their amounts, and sells the chest.</summary>
public sealed class GuiChestPreview : UIFeedbackPanelBase
{
    const float SecondsBetweenRows = 0.2f;

    /// <summary>The height of the window without any rows of contents.</summary>
    const float LeastHeight = 440;

    /// <summary>The height of the row that says why the player can't open the chest yet.</summary>
    const float WaitHeight = 54;

    readonly Image chestImage = new() { IsFigure = true, Size = Vector2.Zero, Place = new(-310, -110) };
    readonly Grid previewContent = new() { Place = new(192, 20), Columns = 1, Spacing = new(0, 4) };
    readonly PriceTag price = new() { Element = { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(400, 108) } };
    Panel? window;
    ChestOffer? chest;

    protected override Element ComposeWindow()
    {
        window = new() { Children = { chestImage, previewContent, price } };
        window.AddClose(ActionClose);
        price.OnBuy = ActionPurchaseChest;
        return window;
    }

    /// <param name="param">The chest.</param>
    public override bool InitScreen(object? param, object? param2)
    {
        chest = param as ChestOffer;
        return chest != null;
    }

    protected override void Activated()
    {
        base.Activated();
        if (chest is not { } offer)
            return;
        window!.Title.Text = Texts.Get(offer.ProductID);
        chestImage.Picture = ChestLooks.Of(offer.ChestType)[0];
        ShowPrice();
        if (offer.IsForFilm)
            Hear(TimeController.OnTickAction, ShowPrice);
        AudioLocator.GetAudio().PlaySound(SoundId.ChestPreview);
        Helpers.ClearSlot(previewContent);
        previewContent.Children.Add(new Label { Size = new(UIPreviewItem.Width, 50), FontSize = 34, Color = Tone.Ink }.Says("Chest.OneOf"));
        var delay = DelayOpen;
        var contents = offer.GetPossibleChestContents();
        window.Size = new(1100, LeastHeight + contents.Count * UIPreviewItem.Height + (offer.MustWait ? WaitHeight : 0));
        foreach (var content in contents)
        {
            var row = new UIPreviewItem(content);
            previewContent.Children.Add(row);
            row.ScaleUp(delay += SecondsBetweenRows);
        }
        if (offer.MustWait)
            previewContent.Children.Add(new Label { Size = new(UIPreviewItem.Width, WaitHeight), Align = Spot.Bottom, FontSize = 32, Color = Tone.Ink }.Says("Chest.Wait"));
    }

    void ShowPrice() => price.Show(chest!);

    void ActionPurchaseChest()
    {
        if (chest is { MustWait: true })
            return;
        ActionClose();
        if (chest is { IsForFilm: true } free)
            IABController.Instance?.PurchaseWithVideoAd(free);
        else if (chest is { } offer && offer.Buy())
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ChestResult, offer);
    }
}
