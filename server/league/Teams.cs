namespace Skirmora.Server;

/// <summary>The teams as the game knows them, which are leagues in the seasons for single players.</summary>
static class Teams
{
    /// <summary>Their names, by number.</summary>
    public static readonly IReadOnlyDictionary<long, string> Names =
        Tuning.Usual["LeagueTeams"]!.AsArray().ToDictionary(team => (long)team!["TeamId"]!, team => (string)team!["TeamName"]!);

    /// <summary>How many players fit into it, as a team or as a league.</summary>
    public static long SizeOf(long team, Season season) => (long)(season.IsForSinglePlayers
        ? Tuning.Usual["LeagueTeams"]!.AsArray().First(entry => (long)entry!["TeamId"]! == team)!["MaxMemberCount"]!
        : Tuning.Usual["MaxLeagueTeamSize"]!);
}
