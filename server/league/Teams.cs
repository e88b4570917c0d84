using System.Text.Json;
using System.Text.Json.Nodes;

namespace Skirmora.Server;

/// <summary>The teams as the game knows them, which are leagues in the seasons for single players.</summary>
static class Teams
{
    static readonly JsonNode Tuning = Read();

    /// <summary>Their names, by number.</summary>
    public static readonly IReadOnlyDictionary<long, string> Names =
        Tuning["LeagueTeams"]!.AsArray().ToDictionary(team => (long)team!["TeamId"]!, team => (string)team!["TeamName"]!);

    /// <summary>So many players have room in it, as a team or as a league.</summary>
    public static long SizeOf(long team, Season season) => (long)(season.IsForSinglePlayers
        ? Tuning["LeagueTeams"]!.AsArray().First(entry => (long)entry!["TeamId"]! == team)!["MaxMemberCount"]!
        : Tuning["MaxLeagueTeamSize"]!);

    static JsonNode Read()
    {
        using var file = typeof(Teams).Assembly.GetManifestResourceStream("balancing.json")!;
        return JsonNode.Parse(file, documentOptions: new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true })!;
    }
}
