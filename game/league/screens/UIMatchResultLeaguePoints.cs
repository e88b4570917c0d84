namespace Skirmora.UI;

/// <summary>Tells before the result of a match what it has brought for the league. The button sends it away at any time.</summary>
sealed class UIMatchResultLeaguePoints : Widget
{
    const float SecondsToCount = 1;

    readonly Image banner = new() { Place = new(-290, 60), Size = new(240, 256) };
    readonly Tally gain = new("star/full", "Result.Points") { Place = new(150, 112) };
    readonly Caption receiver = new("", 46) { Place = new(150, -40), Size = new(560, 54) };
    readonly Element standing = new() { Place = new(0, -126), Size = new(690, 94) };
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

    /// <summary>Shows what there is to tell; false if that is nothing.</summary>
    public bool Open(int leaguePoints, Action then)
    {
        (points, goOn) = (leaguePoints, then);
        return IsShown = points > 0 && LeagueController.IsPlayerInLeagueTeam();
    }

    protected override void Activated()
    {
        Hear(LeagueController.OnLeagueTeamsUpdated, ShowTeam);
        Hear(LeagueController.OnLeagueTopPlayersUpdated, ShowPlayer);
        Helpers.ClearSlot(standing);
        if (Balancing.Instance.GetLeagueTeamById(LeagueController.LeagueJoinedTeamId) is not { } team)
            return;
        banner.Picture = Pictures.Find(LeagueTexts.BannerOf(team));
        receiver.Text = LeagueTexts.IsForSinglePlayers ? LeagueTexts.ConditionOf(team) : Texts.Get("League.Added", team.TeamName.ToUpperInvariant());
        gain.Icon = LeagueTexts.IconOf(team);
        gain.Clear();
        Element.Sequence().Pause(SecondsToCount / 2).Then(gain.Count(points));
        LeagueController.Refresh();
    }

    protected override void Deactivated() => Element.StopTweens();

    /// <summary>Only what the server has answered since is shown: older tables lack this match.</summary>
    void ShowTeam()
    {
        var standings = LeagueController.GetStandings();
        var rank = standings.FindIndex(team => team.TeamId == LeagueController.LeagueJoinedTeamId);
        if (LeagueTexts.IsForSinglePlayers || rank < 0)
            return;
        var entry = new UILeagueTeamScoreEntry(standings[rank], rank + 1, standings[^1].TeamScore, standings[0].TeamScore);
        Show(entry);
        entry.Grow();
    }

    void ShowPlayer()
    {
        if (LeagueTexts.IsForSinglePlayers)
            Show(new UILeaguePlayerEntry(LeagueController.GetOwnLeaguePlayer(), isOwn: true, standing.Size.X));
    }

    void Show(Element entry)
    {
        Helpers.ClearSlot(standing);
        standing.Children.Add(entry);
    }

    void Leave()
    {
        IsShown = false;
        goOn?.Invoke();
    }
}
