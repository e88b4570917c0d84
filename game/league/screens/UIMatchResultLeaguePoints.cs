namespace Skirmora.UI;

/// <summary>Shows how many league points a match has earned, before the result appears. Closes by itself or when the player presses the button.</summary>
sealed class UIMatchResultLeaguePoints : Widget
{
    /// <summary>How long to wait for the server's answer, and how long the standings are then shown.</summary>
    const float SecondsToWait = 6, SecondsToRead = 5;

    readonly Image banner = new() { Place = new(-290, 60), Size = new(240, 256) };
    readonly Tally gain = new(Signs.Points, "Result.Points") { Place = new(150, 116) };
    readonly InkCaption receiver = new("", 46) { Place = new(150, -34), Size = new(560, 54) };
    readonly Element standing = new() { Place = new(0, -126), Size = new(760, 94) };
    readonly TextButton next = new("green") { Anchor = Spot.Bottom, Place = new(0, Panel.Foot), Size = new(380, 110), Confirms = true };
    int points;
    Action? goOn;

    protected override Element Compose()
    {
        next.Caption.Says("Button.Continue");
        next.OnClick = Leave;
        var window = new Panel { Place = new(0, -40), Size = new(1000, 660), Children = { banner, gain, receiver, standing, next } };
        window.Title.Says("League.Title");
        return window;
    }

    /// <summary>Opens the window. False if there are no points to show.</summary>
    public bool Open(int leaguePoints, Action then)
    {
        (points, goOn) = (leaguePoints, then);
        return IsShown = points > 0 && LeagueController.OwnTeam != null;
    }

    protected override void Activated()
    {
        // Right after the start, no server has said yet which kind of league this is.
        Hear(LeagueController.OnLeagueTeamsUpdated, Describe);
        Hear(LeagueController.OnLeagueTeamsUpdated, ShowTeam);
        Hear(LeagueController.OnLeagueTopPlayersUpdated, ShowPlayer);
        Helpers.ClearSlot(standing);
        if (LeagueController.OwnTeam == null)
            return;
        Describe();
        gain.Clear();
        Element.Sequence().Pause(0.5f).Then(gain.Count(points));
        After(SecondsToWait, Leave);
        LeagueController.Refresh();
    }

    /// <summary>Says for whom the points count, and for what.</summary>
    void Describe()
    {
        if (LeagueController.OwnTeam is not { } team)
            return;
        banner.Shows(team);
        var isForSinglePlayers = LeagueTexts.IsForSinglePlayers;
        receiver.Text = isForSinglePlayers ? LeagueTexts.ConditionOf(team) : Texts.Get("League.Added", team.TeamName.ToUpperInvariant());
        (gain.Icon, gain.What) = (LeagueTexts.IconOf(team), isForSinglePlayers ? "League.Deeds" : "Result.Points");
    }

    protected override void Deactivated()
    {
        CancelAll();
        Element.StopTweens();
    }

    /// <summary>Shows the team once new standings have arrived. The old ones don't include this match.</summary>
    void ShowTeam()
    {
        if (!LeagueTexts.IsForSinglePlayers && LeagueController.AreTeamsKnown && LeagueController.OwnTeam is { } team)
            Show(new UILeagueTeamScoreEntry(team, LeagueController.GetStandings(), standing.Size.X), team.TeamScore);
    }

    void ShowPlayer()
    {
        if (!LeagueTexts.IsForSinglePlayers)
            return;
        var own = LeagueController.GetOwnLeaguePlayer();
        var best = Math.Max(own.Score, LeagueController.GetTopPlayers().FirstOrDefault()?.Score ?? 0);
        Show(new UIHeroLeagueTeamScoreEntry(own, best, standing.Size.X), own.Score);
    }

    /// <summary>Shows the score, and animates it from its value before this match.</summary>
    void Show(LeagueScoreRow entry, int score)
    {
        Helpers.ClearSlot(standing);
        standing.Children.Add(entry);
        entry.Grow(Math.Max(0, score - points));
        Cancel(Leave);
        After(SecondsToRead, Leave);
    }

    /// <summary>Closes the window, and continues with the result.</summary>
    public void Leave()
    {
        IsShown = false;
        goOn?.Invoke();
    }
}
