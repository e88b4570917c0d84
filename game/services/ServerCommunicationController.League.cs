namespace Skirmora;

// Requests about the league.
public sealed partial class ServerCommunicationController
{
    /// <summary>Fetches the server's decisions for all games, such as the league's season.</summary>
    public void GetBalancingData() => Ask("GET", "config", response =>
    {
        if (response.JsonData is not { } config)
            return;
        Balancing.Instance.ParseConfigJSON(config);
        LeagueController.ParseSeason(config.Object("values").Object("league"));
    });

    /// <summary>Fetches members and points of all teams.</summary>
    public void GetLeagueTeams() => Ask("GET", "teams", response => LeagueController.ParseTeams(response.JsonData));

    /// <summary>Fetches the best players in the player's team.</summary>
    public void GetLeagueTeamTopPlayer() => Ask("GET", "teams/best", response =>
    {
        if (response.Code == 200)
            LeagueController.ParseLeagueTeamTopPlayers(response.JsonData);
    });

    /// <summary>Asks the server to add the player to the team that they have applied for.</summary>
    public void UpdateLeagueTeam()
    {
        if (!IsRegisteredOnServer)
            return;
        MainUIController.Instance?.SetWaitingSpinner(true);
        Ask("PUT", "team", response =>
        {
            MainUIController.Instance?.SetWaitingSpinner(false);
            if (response is { Code: 200, JsonData: { } data })
                LeagueController.ReportTeamJoinResult(data.Int("team", -1));
            else
            {
                // The application stays open.
                GetLeagueTeams();
                if (MainUIController.Instance is { CurrentGameScreen: GameScreen.LeagueJoin })
                    UIFeedbackController.Instance?.OpenFeedbackScreen(response.Code == 400 ? FeedbackScreen.LeagueJoinFailure : FeedbackScreen.NoInternetConnection);
            }
        }, ("team_id", $"{LeagueController.LeagueJoinRequestedTeamId}"));
    }

    /// <summary>Tells the server the points that a match has earned so far.</summary>
    internal void UpdateLeagueScore(LeagueScore score)
    {
        var total = score.Total;
        if (IsRegisteredOnServer)
            Ask("PUT", "score", response => LeagueController.ParseScoreResponse(response, score, total),
                ("season", $"{score.Season}"), ("match", $"{score.Match}"), ("score", $"{total}"));
    }
}
