namespace Skirmora;

/// <summary>A team of the league, or one of the single-player leagues.</summary>
public sealed class LeagueTeam
{
    public int TeamId { get; set; }
    public string TeamName { get; set; } = "";

    /// <summary>The number of members. The server sends it together with the score.</summary>
    public int MemberCount { get; set; }
    public int TeamScore { get; set; }

    /// <summary>The rank among the teams; 0 until the server has sent the standings.</summary>
    public int TeamRank { get; set; }

    /// <summary>The player level that is required for a single-player league.</summary>
    public int RequiredLevel { get; set; }
    public int MaxMemberCount { get; set; } = 250;

    /// <summary>The maximum number of members this season.</summary>
    public int SizeNow => SwarmLogic.Balancing.Instance.IsSinglePlayerLeagueActive ? MaxMemberCount : SwarmLogic.Balancing.Instance.MaxLeagueTeamSize;

    public bool IsFull => MemberCount >= SizeNow;

    /// <summary>The web address of the banner; empty if it comes with the game.</summary>
    public string TeamImageUrl { get; set; } = "";

    /// <summary>What earns points, if this is a single-player league.</summary>
    public SinglePlayerLeagueType LeagueType { get; set; }
}
