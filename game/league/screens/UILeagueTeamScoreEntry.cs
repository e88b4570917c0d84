namespace Skirmora.UI;

/// <summary>A team in the ranking.</summary>
sealed class UILeagueTeamScoreEntry : LeagueScoreRow
{
    /// <param name="standings">All teams, the leader first.</param>
    public UILeagueTeamScoreEntry(LeagueTeam team, List<LeagueTeam> standings, float width)
        : base(SpritePool.Instance.GetLeagueHeadSprite(team), team.TeamName.ToUpperInvariant(), team.TeamRank, team.TeamScore, standings[^1].TeamScore, standings[0].TeamScore, width)
    {
        Icon.Shows(team);
        IsOwn = team.TeamId == LeagueController.LeagueJoinedTeamId;
    }
}
