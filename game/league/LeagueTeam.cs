namespace Skirmora;

/// <summary>A team of the league, or one of the leagues for single players.</summary>
public sealed class LeagueTeam
{
    public int TeamId { get; set; }
    public string TeamName { get; set; } = "";

    /// <summary>From the game server, as is the score.</summary>
    public int MemberCount { get; set; }
    public int TeamScore { get; set; }

    /// <summary>The rank among the teams; 0 until the server has sent the standings.</summary>
    public int TeamRank { get; set; }

    /// <summary>The player's level at which a league for single players is open.</summary>
    public int RequiredLevel { get; set; }
    public int MaxMemberCount { get; set; } = 250;

    /// <summary>How many players it has room for this season.</summary>
    public int SizeNow => SwarmLogic.Balancing.Instance.IsSinglePlayerLeagueActive ? MaxMemberCount : SwarmLogic.Balancing.Instance.MaxLeagueTeamSize;

    public bool IsFull => MemberCount >= SizeNow;

    /// <summary>The address of a banner that doesn't come with the game.</summary>
    public string TeamImageUrl { get; set; } = "";

    /// <summary>The deed that counts in a league for single players.</summary>
    public SinglePlayerLeagueType LeagueType { get; set; }
}
