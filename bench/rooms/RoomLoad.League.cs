using System.Text.Json.Nodes;

namespace Skirmora.Bench;

// Measures how much the league slows down battles: some players report league points while others fight.
static partial class RoomLoad
{
    /// <summary>As many reports as 2,800 players send if each sends one every 20 seconds.</summary>
    const double DeedsASecond = 140;

    /// <summary>The teams have no room for more players, so each reports more often.</summary>
    const int Reporters = 2000;

    const int LeagueTeams = 4;

    static int reports, refusals;

    public static void CompareWithLeague(Uri server, int rooms)
    {
        Reach(server);
        JoinLeague().Wait();
        Fill(server, rooms);
        var season = Season().Result;
        Live(Math.Max(0, (long)season["plays"]! + 1 - DateTimeOffset.UtcNow.ToUnixTimeSeconds()));
        Compare("deeds", (isWith, end) =>
        {
            if (isWith)
                _ = Report((long)season["season"]!, end);
        });
        Console.WriteLine($"{reports / (double)(Turns * SecondsOfTurn):0} deeds a second counted, {refusals} refused");
    }

    static async Task<JsonNode> Season() => (await Ask(0, HttpMethod.Get, "config"))!["data"]!["values"]!["league"]!;

    static Task JoinLeague() => Parallel.ForAsync(0, Reporters, async (i, _) =>
    {
        await Ask(i, HttpMethod.Post, "users", ("name", $"P{i}"), ("password", SecretOf(i)));
        await Ask(i, HttpMethod.Put, "team", ("team_id", $"{i % LeagueTeams + 1}"));
    });

    /// <summary>Makes one player after another report one more point for the same match.</summary>
    static Task Report(long season, CancellationToken end)
    {
        var match = Environment.TickCount64;
        return Repeat(DeedsASecond, i => _ = ReportOne(i % Reporters, season, match, i / Reporters + 1), end);
    }

    static async Task ReportOne(int player, long season, long match, int deeds)
    {
        try
        {
            await Ask(player, HttpMethod.Put, "score", ("season", $"{season}"), ("match", $"{match}"), ("score", $"{deeds}"));
            Interlocked.Increment(ref reports);
        }
        catch (HttpRequestException)
        {
            Interlocked.Increment(ref refusals);
        }
    }
}
