namespace Skirmora.UI;

/// <summary>How the league stands: all teams, the leader first, or in a season for single players the player's own league.</summary>
sealed class LeagueStanding : Element
{
    public const float Width = 690, Height = 400;

    readonly Grid teams = new() { Stretch = Vector2.One, Columns = 1, Align = Spot.Top, Spacing = new(0, 10) };

    /// <summary>The bars rise once, when the screen opens.</summary>
    bool hasGrown;

    public LeagueStanding(float top)
    {
        (Anchor, Place, Size) = (Spot.TopLeft, new(0, -top), new(Width, Height));
        Children.Add(teams);
    }

    /// <summary>Shows what the server has told last.</summary>
    public void Show()
    {
        Helpers.ClearSlot(teams);
        if (LeagueTexts.IsForSinglePlayers && LeagueController.OwnTeam is { } league)
        {
            teams.Children.Add(new UISinglePlayerLeagueTile(league));
            return;
        }
        var standings = LeagueController.GetStandings();
        foreach (var team in standings)
        {
            var entry = new UILeagueTeamScoreEntry(team, standings, Width);
            teams.Children.Add(entry);
            if (!hasGrown)
                entry.Grow();
        }
        hasGrown = true;
    }
}
