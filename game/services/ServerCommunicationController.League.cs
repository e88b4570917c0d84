namespace Skirmora;

// Requests about the league.
public sealed partial class ServerCommunicationController
{
    /// <summary>Fetches the settings that apply to all players, such as the league's season.</summary>
    public void GetBalancingData() => Ask("GET", "config", response =>
    {
        if (response.JsonData is not { } config)
            return;
        Balancing.Instance.ParseConfigJSON(config);
        LeagueController.ParseSeason(config.Object("values").Object("league"));
    });

    /// <summary>Fetches the number of members and the points of all teams.</summary>
    public void GetLeagueTeams() => Ask("GET", "teams", response => LeagueController.ParseTeams(response.JsonData));

    /// <summary>Fetches the best players in the player's team.</summary>
    public void GetLeagueTeamTopPlayer() => Ask("GET", "teams/best", response =>
    {
        if (response.Code == 200)
            LeagueController.ParseLeagueTeamTopPlayers(response.JsonData);
    });

    /// <summary>Asks the server to add the player to the chosen team.</summary>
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
                // Fetch the teams' current numbers, so that the player can try again.
                GetLeagueTeams();
                if (MainUIController.Instance is { CurrentGameScreen: GameScreen.LeagueJoin })
                    UIFeedbackController.Instance?.OpenFeedbackScreen(response.Code == 400 ? FeedbackScreen.LeagueJoinFailure : FeedbackScreen.NoInternetConnection);
            }
        }, ("team_id", $"{LeagueController.LeagueJoinRequestedTeamId}"));
    }

    /// <summary>Sends the server the points that the player has earned in a match so far.</summary>
    internal void UpdateLeagueScore(LeagueScore score)
    {
        var total = score.Total;
        if (IsRegisteredOnServer)
            Ask("PUT", "score", response => LeagueController.ParseScoreResponse(response, score, total),
                ("season", $"{score.Season}"), ("match", $"{score.Match}"), ("score", $"{total}"));
    }
}
