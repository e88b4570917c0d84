namespace Skirmora.UI.Shop;

/// <summary>The server's offers, or a note on why there are none.</summary>
sealed class UIServerOffers : Widget
{
    /// <summary>The height of the list: three offers with the gaps between them.</summary>
    const float Height = 3 * RubyRow.Height + 2 * Gap, Gap = 12;

    readonly Element first = new() { Size = new(RubyRow.Width, Height) };
    readonly ScrollList others = new() { Size = new(RubyRow.Width + 24, Height), Spacing = new(0, Gap) };
    readonly Label foot = new() { Size = new(RubyRow.Width, 44), FontSize = 30, Color = Tone.Ink };
    readonly Parts page;
    readonly Notice loading = Notice.Loading(), offline = Notice.Offline(), empty = Notice.Empty("Offerwall.NoOffers");
    readonly Notice failed = Notice.Failed(static () => FyberController.Instance?.Refresh());

    AppOfTheDayData[] shown = [];

    public UIServerOffers() => page = new(first, others, foot.Says("Offerwall.Once"));

    protected override Element Compose() => new()
    {
        Stretch = Vector2.One,
        Children = { page, loading, offline, empty, failed },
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
            first.Children.Add(new GuiAppOfTheDay(best) { Element = { Stretch = Vector2.One } });
        foreach (var offer in offers.Where(offer => offer != best))
            others.Content.Children.Add(new GuiOfferwallItem(offer));
        others.IsActiveSelf = offers.Length > 1;
    }

    void ShowWhatIsMissing()
    {
        var isOnline = ServerCommunicationController.Instance is { IsRegisteredOnServer: true };
        var isEmpty = isOnline && shown.Length == 0;
        var (isFetching, hasFailed) = FyberController.Instance is { } offers ? (offers.IsFetching, offers.HasFailed) : default;
        page.IsActiveSelf = isOnline && !isEmpty;
        offline.IsActiveSelf = !isOnline;
        loading.IsActiveSelf = isEmpty && isFetching;
        failed.IsActiveSelf = isEmpty && !isFetching && hasFailed;
        empty.IsActiveSelf = isEmpty && !isFetching && !hasFailed;
    }
}
