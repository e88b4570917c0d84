namespace Skirmora.UI.Shop;

/// <summary>The server's offers, or a note on why there are none.</summary>
sealed class UIServerOffers : Widget
{
    const float Gap = 12, FootHeight = 44;

    readonly Head first;
    readonly ScrollList others = new()
    {
        Place = new(0, (FootHeight - GuiAppOfTheDay.Height - Gap) / 2),
        Stretch = Vector2.One,
        Size = new(0, -GuiAppOfTheDay.Height - Gap - FootHeight),
        Spacing = new(0, Gap),
    };

    readonly Label foot = new() { Anchor = Spot.Bottom, Size = new(1280, 36), FontSize = 30, Color = Tone.Ink };
    readonly Notice loading = Notice.Loading(), offline = Notice.Offline(), empty = Notice.Empty("Offerwall.NoOffers");
    readonly Notice failed = Notice.Failed(static () => FyberController.Instance?.Refresh());

    AppOfTheDayData[] shown = [];

    public UIServerOffers() => first = new(others) { Anchor = Spot.Top, Size = new(1280, GuiAppOfTheDay.Height) };

    /// <summary>Holds the large offer, and centres it above the rows of the list (not above the whole list, which includes the scroll bar).</summary>
    sealed class Head(ScrollList list) : Element
    {
        public override void Arrange() => Place = new(list.Content.Size.X / 2, 0);
    }

    protected override Element Compose() => new()
    {
        Stretch = Vector2.One,
        Children = { others, first, foot.Says("Offerwall.Once"), loading, offline, empty, failed },
    };

    protected override void Activated()
    {
        Hear(FyberController.OnOffersFetched, ShowWhatIsNew);
        Hear(TimeController.OnTickAction, ShowWhatIsMissing);
        ShowWhatIsNew();
    }

    void ShowWhatIsNew()
    {
        if (FyberController.Instance is { } offers && !offers.AllOffers.SequenceEqual(shown))
            Show([.. offers.AllOffers]);
        ShowWhatIsMissing();
    }

    void Show(AppOfTheDayData[] offers)
    {
        shown = offers;
        Helpers.ClearSlot(first);
        Helpers.ClearSlot(others.Content);
        // If the player has opened all offers, the first is shown large.
        var best = FyberController.Instance?.Data ?? offers.FirstOrDefault();
        if (best != null)
            first.Children.Add(new GuiAppOfTheDay(best));
        foreach (var offer in offers.Where(offer => offer != best))
            others.Content.Children.Add(new GuiOfferwallItem(offer));
    }

    void ShowWhatIsMissing()
    {
        var isOnline = ServerCommunicationController.Instance is { IsRegisteredOnServer: true };
        var isEmpty = isOnline && shown.Length == 0;
        var (isFetching, hasFailed) = FyberController.Instance is { } offers ? (offers.IsFetching, offers.HasFailed) : default;
        first.IsActiveSelf = others.IsActiveSelf = isOnline;
        foot.IsActiveSelf = isOnline && !isEmpty;
        offline.IsActiveSelf = !isOnline;
        loading.IsActiveSelf = isEmpty && isFetching;
        failed.IsActiveSelf = isEmpty && !isFetching && hasFailed;
        empty.IsActiveSelf = isEmpty && !isFetching && !hasFailed;
    }
}
