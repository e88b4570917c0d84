namespace Skirmora.UI;

/// <summary>A page of the league. It requests the data when it opens, and shows a notice until the server has answered.</summary>
abstract class LeaguePage : Widget
{
    /// <summary>The width of a part. In a wide window, two are side by side.</summary>
    public const float Width = 690;

    const float Patience = 15, SecondsBetweenLooks = 30;

    readonly Parts content = new();
    readonly Notice loading = Notice.Loading(), offline = Notice.Offline();
    readonly Notice failed;
    readonly Caption time = new("", 34) { Stretch = Vector2.One, Size = new(-76, -8), Place = new(24, 1), Color = Tone.Gold };
    bool isWaiting;

    protected LeaguePage()
    {
        failed = Notice.Failed(Ask);
        Clock = new Image("panel/night")
        {
            Anchor = Spot.TopRight,
            Size = new(450, 56),
            Children = { new Image("icon/hourglass-done") { Anchor = Spot.Left, Place = new(10, 0), Size = new(50, 50) }, time },
        };
    }

    /// <summary>Creates the screen around the page.</summary>
    public ScreenFrame InFrame() => new("League.Title", this) { Corner = new UILeagueLinks() };

    /// <summary>Shows how much time is left.</summary>
    protected Element Clock { get; }

    /// <summary>Lists the parts of the page, which stay hidden until the server has answered.</summary>
    protected abstract IEnumerable<Element> MakeParts();

    /// <summary>Updates the content.</summary>
    protected abstract void Show();

    /// <summary>Called once a second.</summary>
    protected virtual void Tick()
    {
    }

    protected sealed override Element Compose()
    {
        foreach (var part in MakeParts())
            content.Content.Children.Add(part);
        return new("league page") { Stretch = Vector2.One, Children = { content, loading, failed, offline } };
    }

    protected override void Activated()
    {
        Hear(LeagueController.OnLeagueTeamsUpdated, Refresh);
        Hear(LeagueController.OnLeagueTopPlayersUpdated, Refresh);
        Hear(TimeController.OnTickAction, TickAll);
        Hear(Texts.OnLanguageChanged, Refresh);
        // Update the page regularly, because other players keep joining and earning points.
        Every(SecondsBetweenLooks, LeagueController.Refresh, firstAfter: SecondsBetweenLooks);
        Ask();
    }

    protected override void Deactivated() => CancelAll();

    void Ask()
    {
        Wait();
        LeagueController.Refresh();
        Refresh();
    }

    void Wait()
    {
        isWaiting = true;
        Cancel(GiveUp);
        After(Patience, GiveUp);
    }

    void GiveUp()
    {
        isWaiting = false;
        Refresh();
    }

    void Refresh()
    {
        var (isThere, isKnown) = (LeagueController.IsAvailable, LeagueController.AreTeamsKnown);
        // After a reconnection, start waiting for an answer again.
        if (isThere && offline.IsActiveSelf)
            Wait();
        content.IsActiveSelf = isThere && isKnown;
        loading.IsActiveSelf = isThere && !isKnown && isWaiting;
        failed.IsActiveSelf = isThere && !isKnown && !isWaiting;
        offline.IsActiveSelf = !isThere;
        time.Text = LeagueTexts.TimeLeft();
        if (content.IsActiveSelf)
            Show();
    }

    void TickAll()
    {
        time.Text = LeagueTexts.TimeLeft();
        if (offline.IsActiveSelf == LeagueController.IsAvailable)
            Refresh();
        Tick();
    }

    /// <summary>Creates a part from elements that are placed within it.</summary>
    protected static Element Part(float height, params ReadOnlySpan<Element> elements)
    {
        var part = new Element { Size = new(Width, height) };
        foreach (var element in elements)
            part.Children.Add(element);
        return part;
    }
}
