namespace Skirmora.UI;

/// <summary>A page of the league. It requests the data when it opens, and shows a notice until the server has answered.</summary>
abstract class LeaguePage : Widget
{
    public const float Width = 1400;

    const float Patience = 15, SecondsBetweenLooks = 30;

    readonly Element content = new("league") { Stretch = Vector2.One };
    readonly Notice loading = Notice.Loading(), offline = Notice.Offline();
    readonly Notice failed;
    readonly Caption time = new("", 34) { Stretch = Vector2.One, Size = new(-76, -8), Place = new(24, 1), Color = Tone.Gold };
    readonly Image clock;
    bool isWaiting;

    protected LeaguePage()
    {
        failed = Notice.Failed(Ask);
        clock = new("panel/night")
        {
            Anchor = Spot.TopRight,
            Size = new(450, 56),
            Children = { new Image("icon/hourglass-done") { Anchor = Spot.Left, Place = new(10, 0), Size = new(50, 50) }, time },
        };
    }

    /// <summary>Whether the corner shows how much time is left; false if the page shows it elsewhere.</summary>
    protected virtual bool TellsTime => true;

    protected virtual float Height => 620;

    /// <summary>Adds the page's content, which stays hidden until the server has answered.</summary>
    protected abstract void Fill(Element page);

    /// <summary>Updates the content.</summary>
    protected abstract void Show();

    /// <summary>Called once a second.</summary>
    protected virtual void Tick()
    {
    }

    protected sealed override Element Compose()
    {
        Fill(content);
        clock.IsActiveSelf = TellsTime;
        content.Children.Add(clock);
        return new("league page") { Size = new(Width, Height), Children = { content, loading, failed, offline } };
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

    /// <summary>Creates the heading of a page, which leaves room for the countdown beside it.</summary>
    protected static Label Head() => new() { Anchor = Spot.TopLeft, Size = new(910, 70), Align = Spot.TopLeft, FontSize = 32, Color = Tone.Ink, Wraps = true };
}
