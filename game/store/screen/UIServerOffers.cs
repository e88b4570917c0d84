namespace Skirmora.UI.Shop;

/// <summary>The server's offers, or why there are none.</summary>
sealed class UIServerOffers : Widget, IFrame
{
    const float Gap = 12, FootHeight = 44;

    readonly Element first = new() { Anchor = Spot.Top, Size = new(1280, GuiAppOfTheDay.Height) };
    readonly ScrollList others = new() { Place = new(0, (FootHeight - GuiAppOfTheDay.Height - Gap) / 2), Stretch = Vector2.One, Size = new(0, -GuiAppOfTheDay.Height - Gap - FootHeight), Spacing = new(0, Gap) };
    readonly Label foot = new() { Anchor = Spot.Bottom, Size = new(1280, 36), FontSize = 30, Color = Tone.Ink };
    readonly Notice loading = Notice.Loading(), offline = Notice.Offline(), empty = Notice.Empty("Offerwall.NoOffers");
    readonly Notice failed = Notice.Failed(static () => FyberController.Instance?.Refresh());

    protected override Element Compose() => new() { Stretch = Vector2.One, Children = { first, others, foot.Says("Offerwall.Once"), loading, offline, empty, failed } };

    protected override void Activated()
    {
        Hear(FyberController.OnOffersFetched, Show);
        Hear(TimeController.OnTickAction, ShowWhatIsMissing);
        Show();
    }

    void Show()
    {
        Helpers.ClearSlot(first);
        Helpers.ClearSlot(others.Content);
        var offers = FyberController.Instance?.AllOffers ?? [];
        // The player may have opened all of them.
        var best = FyberController.Instance?.Data ?? offers.FirstOrDefault();
        if (best != null)
            first.Children.Add(new GuiAppOfTheDay(best));
        foreach (var offer in offers.Where(offer => offer != best))
            others.Content.Children.Add(new GuiOfferwallItem(offer));
        ShowWhatIsMissing();
    }

    void ShowWhatIsMissing()
    {
        var isOnline = ServerCommunicationController.Instance is { IsRegisteredOnServer: true };
        var isEmpty = isOnline && first.Children.Count == 0;
        var (isFetching, hasFailed) = FyberController.Instance is { } offers ? (offers.IsFetching, offers.HasFailed) : default;
        first.IsActiveSelf = others.IsActiveSelf = isOnline;
        foot.IsActiveSelf = isOnline && !isEmpty;
        offline.IsActiveSelf = !isOnline;
        loading.IsActiveSelf = isEmpty && isFetching;
        failed.IsActiveSelf = isEmpty && !isFetching && hasFailed;
        empty.IsActiveSelf = isEmpty && !isFetching && !hasFailed;
    }

    /// <summary>The bar beside the other offers moves them to the left.</summary>
    void IFrame.Frame() => first.Place = new(others.Content.Size.X / 2, 0);
}
