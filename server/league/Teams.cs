namespace Skirmora.Server;

/// <summary>The game's teams. In seasons for single players they are leagues.</summary>
static class Teams
{
    /// <summary>The teams' names, by id.</summary>
    public static readonly IReadOnlyDictionary<long, string> Names =
        Tuning.Usual["LeagueTeams"]!.AsArray().ToDictionary(team => (long)team!["TeamId"]!, team => (string)team!["TeamName"]!);

    /// <summary>The most players in a team or, in a single-player season, in a league.</summary>
    public static long SizeOf(long team, Season season) => (long)(season.IsForSinglePlayers
        ? Tuning.Usual["LeagueTeams"]!.AsArray().First(entry => (long)entry!["TeamId"]! == team)!["MaxMemberCount"]!
        : Tuning.Usual["MaxLeagueTeamSize"]!);
}
