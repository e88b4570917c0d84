namespace Skirmora.UI;

/// <summary>A page of the league: asks the server when it opens, and says so while there is no answer.</summary>
abstract class LeaguePage : Widget
{
    public const float Width = 1400;

    const float Patience = 15;

    readonly Element content = new("league") { Stretch = Vector2.One };
    readonly Notice loading = Notice.Loading(), offline = Notice.Offline();
    readonly Notice failed;
    readonly Caption time = new("", 40) { Anchor = Spot.TopRight, Size = new(520, 52), Align = Spot.Right };
    bool isWaiting;

    protected LeaguePage() => failed = Notice.Failed(Ask);

    /// <summary>The time stands in the corner, unless the page says it itself.</summary>
    protected virtual bool TellsTime => true;

    /// <summary>What is seen once the server has answered.</summary>
    protected abstract void Fill(Element page);

    /// <summary>Shows what is known now.</summary>
    protected abstract void Show();

    /// <summary>Called once a second.</summary>
    protected virtual void Tick()
    {
    }

    protected sealed override Element Compose()
    {
        Fill(content);
        time.IsActiveSelf = TellsTime;
        content.Children.Add(time);
        return new("league page") { Size = new(Width, 596), Children = { content, loading, failed, offline } };
    }

    protected override void Activated()
    {
        Hear(LeagueController.OnLeagueTeamsUpdated, Refresh);
        Hear(LeagueController.OnLeagueTopPlayersUpdated, Refresh);
        Hear(TimeController.OnTickAction, TickAll);
        Hear(Texts.OnLanguageChanged, Refresh);
        Ask();
    }

    protected override void Deactivated() => CancelAll();

    void Ask()
    {
        isWaiting = true;
        Cancel(GiveUp);
        After(Patience, GiveUp);
        LeagueController.Refresh();
        Refresh();
    }

    void GiveUp()
    {
        isWaiting = false;
        Refresh();
    }

    void Refresh()
    {
        var (isThere, isKnown) = (LeagueController.IsAvailable, LeagueController.AreTeamsKnown);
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

    /// <summary>What the page is about, beside the time.</summary>
    protected static Label Head() => new() { Anchor = Spot.TopLeft, Size = new(860, 70), Align = Spot.Left, FontSize = 30, Color = Tone.Ink, Wraps = true };
}
