namespace Skirmora.UI;

/// <summary>The ranking of the teams or, in a single-player season, the player's own league.</summary>
sealed class LeagueStanding : Element
{
    public const float Height = 400;

    readonly Grid teams = new() { Stretch = Vector2.One, Columns = 1, Align = Spot.Top, Spacing = new(0, 10) };

    /// <summary>The points that are currently shown, by team id.</summary>
    readonly Dictionary<int, int> known = [];
    int ownTeam;

    /// <summary>When the first animation ends. Until then, the bars start at 0 even if the points are updated.</summary>
    double risen;

    public LeagueStanding()
    {
        (Anchor, Size) = (Spot.Bottom, new(LeaguePage.Width, Height));
        Children.Add(teams);
    }

    /// <summary>Updates the ranking.</summary>
    public void Show()
    {
        if (LeagueTexts.IsForSinglePlayers && LeagueController.GetCurrentLeagueState() is Phase.Playing or Phase.Ended && LeagueController.OwnTeam is { } league)
        {
            known.Clear();
            Helpers.ClearSlot(teams);
            teams.Children.Add(new UISinglePlayerLeagueTile(league));
        }
        else if (LeagueController.GetStandings() is var standings && HasNews(standings))
            ShowTable(standings);
    }

    bool HasNews(List<LeagueTeam> standings) => ownTeam != LeagueController.LeagueJoinedTeamId
        || standings.Exists(team => !known.TryGetValue(team.TeamId, out var score) || score != team.TeamScore);

    void ShowTable(List<LeagueTeam> standings)
    {
        if (known.Count == 0)
            risen = Time.Now + LeagueScoreRow.SecondsToGrow;
        ownTeam = LeagueController.LeagueJoinedTeamId;
        Helpers.ClearSlot(teams);
        foreach (var team in standings)
        {
            var entry = new UILeagueTeamScoreEntry(team, standings, LeaguePage.Width);
            teams.Children.Add(entry);
            entry.Grow(Time.Now < risen ? 0 : known.GetValueOrDefault(team.TeamId));
            known[team.TeamId] = team.TeamScore;
        }
    }
}
