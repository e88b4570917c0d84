using System.Globalization;
using System.Net;
using System.Text.Json.Nodes;

namespace Skirmora.Server.Tests;

public class LeagueTests : RequestTest
{
    readonly Calendar calendar = new();

    void Pass(double days) => calendar.Now += TimeSpan.FromDays(days);

    /// <summary>Anna and Bo are in the first team, Cleo in the second, and Dag in none.</summary>
    async Task Begin()
    {
        await Serve(time: calendar);
        foreach (var (name, team) in ((string, int)[])[("ANNA", 1), ("BO", 1), ("CLEO", 2), ("DAG", 0)])
        {
            await Register(name);
            if (team > 0)
                Assert.Equal(200, (await Join(name, team)).Code);
        }
    }

    Task<(int Code, JsonNode? Data)> Join(string who, int team) => Ask(who, "PUT /team", ("team_id", $"{team}"));

    Task<(int Code, JsonNode? Data)> Score(string who, int match, int score, int season = 1) =>
        Ask(who, "PUT /score", ("season", $"{season}"), ("match", $"{match}"), ("score", $"{score}"));

    async Task<string> Teams() =>
        string.Join(", ", (await Ask("DAG", "GET /teams")).Data!["teams"]!.AsArray().Select(team => $"{team!["id"]}: {team["member_count"]} with {team["score"]}"));

    /// <summary>The rewards that a player hasn't confirmed yet.</summary>
    async Task<JsonArray> Owed(string who) => (await Ask(who, "GET /offer/list")).Data!["transactions"]!.AsArray();

    async Task<string> Prizes() =>
        string.Join(", ", await Task.WhenAll(((string[])["ANNA", "BO", "CLEO", "DAG"]).Select(async who => $"{(await Owed(who)).Sum(one => (int)one!["amount"]!)}")));

    [Fact]
    public async Task SeasonsOfTeamsAndOfSinglePlayersTakeTurns()
    {
        await Begin();
        List<string> seen = [];
        for (var day = 0; day < 30; day += 7)
        {
            var league = (await Ask("DAG", "GET /config")).Data!["values"]!["league"]!;
            seen.Add($"{league["season"]} {league["single"]} {(calendar.Now.ToUnixTimeSeconds() - (long)league["joins"]!) / 86400}");
            Pass(7);
        }
        Assert.Equal(["1 false 0", "1 false 7", "2 true 0", "2 true 7", "3 false 0"], seen);
    }

    /// <summary>Each line gives the day, who asks to join which team, the answer's status code, and the player's team afterwards.</summary>
    [Theory]
    [InlineData(0, "DAG", 2, 200, 2)]
    [InlineData(3.9, "DAG", 2, 200, 2)]
    [InlineData(4, "DAG", 2, 400, -1)]
    [InlineData(13, "DAG", 2, 400, -1)]
    [InlineData(0, "DAG", 5, 400, -1)]
    [InlineData(0, "ANNA", 2, 200, 1)]
    [InlineData(5, "ANNA", 2, 200, 1)]
    [InlineData(14, "ANNA", 2, 200, 2)]
    public async Task OneJoinsOneTeamWhileThereIsTime(double day, string who, int team, int code, int then)
    {
        await Begin();
        Pass(day);
        Assert.Equal(code, (await Join(who, team)).Code);
        Assert.Equal(then, (int)(await Ask(who, "GET /teams")).Data!["team"]!);
    }

    /// <summary>
    /// Anna, Bo and Cleo switch to new accounts, but only Anna's place in the team becomes free: Bo can still return with his key, and Cleo has
    /// already scored.
    /// </summary>
    [Fact]
    public async Task WhoLeavesForGoodMakesRoomInTheTeam()
    {
        await Begin();
        Pass(5);
        await Score("CLEO", match: 1, 50);
        await Ask("BO", "POST /key");
        foreach (var who in (string[])["ANNA", "BO", "CLEO"])
            await Ask(who, "DELETE /key");
        Assert.StartsWith("2: 1 with 50, 1: 1 with 0", await Teams());
    }

    /// <summary>
    /// The status codes for a team member, and then for a player without a team: while players join, while they play, and when the results are known.
    /// Anybody without an account is always refused.
    /// </summary>
    [Theory]
    [InlineData("GET /config", "", "200 200 200", "200 200 200")]
    [InlineData("GET /teams", "", "200 200 200", "200 200 200")]
    [InlineData("GET /teams/best", "", "200 200 200", "400 400 400")]
    [InlineData("PUT /team", "team_id=2", "200 200 200", "200 200 200")]
    [InlineData("PUT /team", "team_id=9", "200 200 200", "400 400 400")]
    [InlineData("PUT /team", "", "200 200 200", "400 400 400")]
    [InlineData("PUT /score", "season=1&match=7&score=50", "400 200 400", "400 400 400")]
    [InlineData("PUT /score", "season=2&match=7&score=50", "400 400 400", "400 400 400")]
    [InlineData("PUT /score", "", "400 400 400", "400 400 400")]
    [InlineData("GET /offer/list", "", "200 200 200", "200 200 200")]
    public async Task EachRequestHasItsTime(string request, string form, string ofMember, string ofOther)
    {
        await Begin();
        (string, string)[] fields = [.. form.Split('&', StringSplitOptions.RemoveEmptyEntries).Select(field => (field.Split('=')[0], field.Split('=')[1]))];
        List<int> member = [], other = [];
        foreach (var days in (int[])[0, 5, 8])
        {
            Pass(days);
            member.Add((await Ask("ANNA", request, fields)).Code);
            other.Add((await Ask("DAG", request, fields)).Code);
            Assert.Equal(403, (await Ask("LOKI", request, fields)).Code);
        }
        Assert.Equal((ofMember, ofOther), (string.Join(' ', member), string.Join(' ', other)));
    }

    [Fact]
    public async Task WhoAsksAllTheTimeIsRefusedAndOthersAreNot()
    {
        await Begin();
        Pass(5);
        var codes = await Task.WhenAll(Enumerable.Range(0, 200).Select(async match =>
        {
            try
            {
                return (await Score("ANNA", match, 1)).Code;
            }
            catch (System.Text.Json.JsonException)
            {
                return 429;
            }
        }));
        Assert.InRange(codes.Count(code => code == 200), 50, 199);
        Assert.Equal(200, (await Score("BO", match: 1, 5)).Code);
        Assert.Equal($"1: 2 with {codes.Count(code => code == 200) + 5}", (await Teams()).Split(',')[0]);
    }

    [Fact]
    public async Task AFullTeamTakesNobody()
    {
        await Begin();
        var database = Coast.OpenDatabase();
        database.Ask("WITH RECURSIVE many(id) AS (SELECT 2000 UNION ALL SELECT id + 1 FROM many WHERE id < 2498) INSERT INTO members (season, player, team) SELECT 1, id, 3 FROM many");
        database.Dispose();
        Assert.Equal(200, (await Join("DAG", 3)).Code);
        await Register("LOKI");
        Assert.Equal(400, (await Join("LOKI", 3)).Code);
    }

    /// <summary>One address can only take half of a team's places, except on the server's own machine.</summary>
    [Theory]
    [InlineData("203.0.113.7", "198.51.100.{0}", 250)]
    [InlineData("2001:db8:0:{0}::1", "2001:db8:{0}::1", 250)]
    [InlineData("127.0.0.1", "198.51.100.{0}", 500)]
    public void NobodyTakesAllPlacesFromOneAddress(string crowded, string other, int taken)
    {
        using var database = Coast.OpenDatabase();
        var league = new League(database, new Seasons(database, new Transactions(database), new(), calendar));
        int Join(string from, int first) => Enumerable.Range(first, 600)
            .Count(id => league.Join(id, 1, IPAddress.Parse(string.Format(CultureInfo.InvariantCulture, from, id % 250 + 1))) != null);
        Assert.Equal((taken, 500 - taken), (Join(crowded, 1000), Join(other, 2000)));
    }

    [Fact]
    public async Task EachMatchCountsOnceAndNeverMoreThanAnHourCanBring()
    {
        await Begin();
        Assert.Equal(400, (await Score("ANNA", match: 1, 100)).Code);
        Pass(5);
        Assert.Equal(400, (await Score("DAG", match: 1, 100)).Code);
        Assert.Equal(400, (await Score("ANNA", match: 1, 100, season: 3)).Code);
        Assert.Equal(400, (await Score("ANNA", match: int.MinValue, 100)).Code);
        foreach (var (match, score, sum) in ((int, int, int)[])
            [(7, 100, 100), (7, 100, 100), (7, 250, 250), (7, 40, 250), (8, 10, 260), (7, 250, 260), (9, -50, 260), (9, 9000, 9260), (9, int.MaxValue, 40_000)])
            Assert.Equal((match, score, sum), (match, score, (int)(await Score("ANNA", match, score)).Data!["user"]!["score"]!));
        // Only 40,000 points count in one hour. In the next hour, points count again.
        for (var match = 10; match < 20; match++)
            await Score("ANNA", match, 8000);
        Assert.Equal("1: 2 with 40000, 2: 1 with 0, 3: 0 with 0, 4: 0 with 0", await Teams());
        Pass(0.05);
        await Score("ANNA", match: 20, 5);
        Assert.StartsWith("1: 2 with 40005", await Teams());
    }

    /// <summary>
    /// The game numbers its matches by the server's time. If the clock is corrected, the numbers jump, but each match must still count once.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void AMatchCountsOnceAlsoWhenTheClockWasSet(int direction)
    {
        using var database = Coast.OpenDatabase();
        var seasons = new Seasons(database, new Transactions(database), new(), calendar);
        var league = new League(database, seasons);
        var season = seasons.Current.Id;
        league.Join(1000, 1, IPAddress.Loopback);
        Pass(5);
        for (var match = 0; match < 60; match++)
            league.Score(1000, season, 1_000_000 + match, total: 1);
        JsonObject? last = null;
        // The answer to the first match arrives late, so that match is reported again after the second one.
        foreach (var (match, total) in ((int, int)[])[(0, 1), (0, 2), (0, 3), (1, 5), (0, 3), (1, 5)])
            last = league.Score(1000, season, 1_000_000 + direction * (500_000 + match), total);
        Assert.Equal(60 + 3 + 5, (long)last!["user"]!["score"]!);
    }

    [Fact]
    public async Task EverybodyHasARankAlsoWithoutPoints()
    {
        await Begin();
        Pass(5);
        await Score("BO", match: 1, 30);
        await Ask("BO", "PUT /user", ("level", "7"), ("prestige_level", "4"));
        foreach (var (who, rank) in ((string, int)[])[("ANNA", 2), ("BO", 1), ("CLEO", 1)])
            Assert.Equal((who, rank), (who, (int)(await Ask(who, "GET /teams/best")).Data!["rank"]!));
        var best = (await Ask("ANNA", "GET /teams/best")).Data!["best"]!.AsArray();
        Assert.Equal(["BO_1001 30 4", "ANNA_1000 0 0"], best.Select(one => $"{one!["name"]} {one["score"]} {one["prestige_level"]}"));
        // A player who has left the server for good stays in the list, but without a name.
        await Ask("BO", "DELETE /key");
        Assert.Equal("–_1001", (string)(await Ask("ANNA", "GET /teams/best")).Data!["best"]![0]!["name"]!);
    }

    /// <summary>Everybody gets their prize once, no matter when the first request after the end arrives.</summary>
    [Theory]
    [InlineData(12)]
    [InlineData(13)]
    [InlineData(100)]
    public async Task TheEndIsBookedOnceAlsoWhenNoServerRan(double day)
    {
        await Begin();
        Pass(5);
        await Score("ANNA", match: 1, 30);
        await Score("CLEO", match: 1, 20);
        await Coast.Stop();
        Pass(day - 5);
        await Serve(time: calendar);
        // The season is over, so these points no longer count.
        await Score("CLEO", match: 2, 100);
        Assert.Equal("1500, 0, 1000, 0", await Prizes());
        Assert.Equal("1500, 0, 1000, 0", await Prizes());

        var gold = (await Owed("ANNA")).Single()!;
        Assert.Equal(("league_gold", "gold"), ((string)gold["type"]!, (string)gold["currency"]!));
        await Ask("BO", $"DELETE /offer/{gold["transactionId"]}");
        Assert.Single(await Owed("ANNA"));
        await Ask("ANNA", $"DELETE /offer/{gold["transactionId"]}");
        Assert.Empty(await Owed("ANNA"));
        Pass(100);
        Assert.Equal("0, 0, 1000, 0", await Prizes());
    }

    [Fact]
    public async Task SinglePlayersWinInTheirOwnLeague()
    {
        await Begin();
        Pass(14);
        foreach (var (who, team) in ((string, int)[])[("ANNA", 1), ("BO", 1), ("CLEO", 2)])
            await Join(who, team);
        Pass(5);
        foreach (var (who, kills) in ((string, int)[])[("ANNA", 3), ("BO", 5), ("CLEO", 1)])
            await Score(who, match: 1, kills, season: 2);
        Pass(8);
        Assert.Equal("2000, 3000, 3000, 0", await Prizes());
    }

    [Fact]
    public async Task OtherTimesEndTheSeasonThatRuns()
    {
        await Begin();
        Pass(5);
        await Score("ANNA", match: 1, 30);
        await Coast.Stop();
        await Serve("3m+11m+1m", calendar);
        Assert.Equal("1500, 0, 0, 0", await Prizes());
        var league = (await Ask("DAG", "GET /config")).Data!["values"]!["league"]!;
        Assert.Equal((2, 45, 840), ((int)league["season"]!, (int)league["wait"]!, (int)((long)league["ends"]! - (long)league["joins"]!)));
        // The new times have ended the first season. Starting the server again with the same times doesn't end the second one.
        await Coast.Stop();
        await Serve("3m+11m+1m", calendar);
        Assert.Equal(2, (int)(await Ask("DAG", "GET /teams")).Data!["season"]!);
    }

    /// <summary>Somebody asks about the league while the server's clock is ahead. Then the clock is corrected.</summary>
    /// <param name="isBegun">Whether the first season had begun before the clock went wrong.</param>
    /// <param name="season">The season that the players see afterwards.</param>
    /// <param name="age">How many days ago that season began.</param>
    [Theory]
    [InlineData(false, 400, 1, 0)]
    [InlineData(true, 5, 1, 0)]
    [InlineData(true, 13, 1, 12)]
    [InlineData(true, 400, 2, 0)]
    public void NobodyWaitsForASeasonThatAWrongClockHasBegunOrEnded(bool isBegun, double ahead, int season, int age)
    {
        using var database = Coast.OpenDatabase();
        var seasons = new Seasons(database, new Transactions(database), new(), calendar);
        if (isBegun)
            _ = seasons.Current;
        Pass(ahead);
        _ = seasons.Current;
        Pass(-ahead);
        Assert.Equal((season, age), ((int)seasons.Current.Id, (int)(seasons.Now - seasons.Current.Joins) / 86400));
    }

    [Fact]
    public void TheServersOfAClusterKeepToTheTimesThatOneWasTold()
    {
        using var database = Coast.OpenDatabase();
        Seasons Start(string? cluster, string? times) =>
            new(database, new Transactions(database), new() { Cluster = cluster, Season = times == null ? null : SeasonTimes.Read(times) }, calendar);
        var untold = Start("one.example:7777", null);
        Assert.Equal(SeasonTimes.Default, untold.Current.Times);
        Start("two.example:7777", "1d+2d+1d");
        Assert.Equal((2, SeasonTimes.Read("1d+2d+1d")), ((int)untold.Current.Id, untold.Current.Times));
        Pass(4);
        Assert.Equal((3, SeasonTimes.Read("1d+2d+1d")), ((int)untold.Current.Id, untold.Current.Times));
        Pass(4);
        Assert.Equal(SeasonTimes.Default, Start(null, null).Current.Times);
        database.Ask("DELETE FROM seasons");
        Start("two.example:7777", "1d+2d+1d");
        Assert.Equal(SeasonTimes.Read("1d+2d+1d"), untold.Current.Times);
    }

    [Fact]
    public async Task TheServersOfAClusterBookTheEndTogetherOnce()
    {
        var settings = new Settings { Data = Coast.Folder, Season = SeasonTimes.Read("1d+1d+1d") };
        using var first = Coast.OpenDatabase();
        using var second = Coast.OpenDatabase();
        _ = new Accounts(first, new());
        Seasons[] servers = [.. ((Database[])[first, second]).Select(database => new Seasons(database, new Transactions(database), settings, calendar))];
        Assert.Equal(servers[0].Current, servers[1].Current);
        first.Ask("INSERT INTO members (season, player, team, score) VALUES (1, 1000, 1, 5)");
        for (var season = 2; season < 6; season++)
        {
            Pass(3);
            await Task.WhenAll(Enumerable.Range(0, 8).Select(i => Task.Run(() => servers[i % 2].Current)));
            Assert.Equal((season, 1L), ((int)servers[0].Current.Id, first.Ask("SELECT count(*) FROM transactions")));
        }
    }

    [Fact]
    public void NothingCountsAfterThePrizesAlsoWhereTheClockIsBehind()
    {
        var settings = new Settings { Data = Coast.Folder, Season = SeasonTimes.Read("1d+1d+1d") };
        using var database = Coast.OpenDatabase();
        _ = new Accounts(database, new());
        var late = new Calendar();
        Seasons[] servers = [.. ((Calendar[])[calendar, late]).Select(clock => new Seasons(database, new Transactions(database), settings, clock))];
        var season = servers[0].Current;
        database.Ask("INSERT INTO members (season, player, team) VALUES (1, 1000, 1)");
        Pass(2);
        late.Now = calendar.Now.AddSeconds(-5);
        var league = new League(database, servers[1]);
        Assert.NotNull(league.Score(1000, season.Id, match: 1, total: 5));
        _ = servers[0].Current;
        Assert.Null(league.Score(1000, season.Id, match: 1, total: 9));
    }

    /// <summary>
    /// Servers are killed one after the other, from the first match to the prizes. The clients repeat each request until it is answered, as they always
    /// do.
    /// </summary>
    [Fact]
    public async Task WhicheverServerOfAClusterIsKilledNothingIsLostOrCountedTwice()
    {
        const int Kills = 3;
        ServerProcess[] servers = [await Coast.ServeInCluster(), await Coast.ServeInCluster()];
        using var database = Coast.OpenDatabase();
        var (now, begun) = (DateTimeOffset.UtcNow.ToUnixTimeSeconds(), TimeProvider.System.GetTimestamp());
        _ = new Seasons(database, new Transactions(database), new Settings(), TimeProvider.System);
        database.Ask("INSERT INTO seasons (id, joins, plays, ends, closes) VALUES (1, @now, @now + 3600, @now + 7200, @now + 9000)", ("@now", now));
        string[] players = ["ANNA", "BO", "CLEO", "DAG", "EIR", "FINN"];
        foreach (var name in players)
        {
            await Insist("", "POST /users", ("name", name), ("password", Coast.SecretOf(name)));
            await Insist(name, "PUT /team", ("team_id", name.Length % 2 == 0 ? "1" : "2"));
        }
        database.Ask("UPDATE seasons SET plays = @now", ("@now", now));

        var isOver = false;
        var matches = Task.WhenAll(players.Select(PlayOn));
        await Kill();
        isOver = true;
        var points = await matches;
        Assert.Equal(points, players.Select(name => (int)(long)database.Ask("SELECT score FROM members JOIN players ON id = player WHERE name = @name", ("@name", name))!));

        database.Ask("UPDATE seasons SET ends = @now + 1", ("@now", DateTimeOffset.UtcNow.ToUnixTimeSeconds()));
        isOver = false;
        var prizes = Task.WhenAll(players.Select(TakeGold));
        await Kill();
        isOver = true;
        var ofFirst = points.Where((_, i) => players[i].Length % 2 == 0).Sum() >= points.Where((_, i) => players[i].Length % 2 != 0).Sum();
        Assert.Equal(players.Select(name => name.Length % 2 == 0 == ofFirst ? "1500" : "1000"), await prizes);

        async Task Kill()
        {
            for (var i = 0; i < Kills; i++)
            {
                servers[i % 2].Kill();
                servers[i % 2] = await Coast.ServeInCluster();
            }
        }

        async Task<JsonNode> Insist(string who, string request, params (string, string)[] form)
        {
            while (true)
            {
                try
                {
                    if (await AskAt(servers[Random.Shared.Next(2)].Address, who, request, form) is (200, { } data))
                        return data;
                }
                catch (Exception lost) when (lost is HttpRequestException or IOException or System.Text.Json.JsonException)
                {
                    // The server has just been killed.
                }
                await Wait(20, $"{request} never succeeds.");
            }
        }

        Task Wait(int milliseconds, string trouble)
        {
            Assert.True(TimeProvider.System.GetElapsedTime(begun) < 2 * Patience.Limit, trouble);
            return Task.Delay(milliseconds);
        }

        async Task<int> PlayOn(string who)
        {
            var sum = 0;
            for (var match = 1; !isOver; match++)
            {
                await Insist(who, "PUT /score", ("season", "1"), ("match", $"{match}"), ("score", $"{match % 7 + 1}"));
                sum += match % 7 + 1;
                await Task.Delay(100);
            }
            return sum;
        }

        async Task<string> TakeGold(string who)
        {
            Dictionary<string, string> taken = [];
            while (!isOver || taken.Count == 0)
            {
                foreach (var gift in (await Insist(who, "GET /offer/list"))["transactions"]!.AsArray())
                {
                    taken[(string)gift!["transactionId"]!] = $"{gift["amount"]}";
                    await Insist(who, $"DELETE /offer/{gift["transactionId"]}");
                }
                await Wait(100, $"{who}'s prize never comes.");
            }
            return string.Join(", ", taken.Values);
        }
    }

    [Fact]
    public async Task AnybodyReadsTheResultsAndNamesAreOnlyText()
    {
        await Begin();
        Assert.Contains("No results yet", await Http.GetStringAsync("/league", TestContext.Current.CancellationToken));
        Pass(5);
        await Score("CLEO", match: 1, 20);
        Pass(8);
        var database = Coast.OpenDatabase();
        database.Ask("UPDATE players SET name = '<b>CLEO' WHERE name = 'CLEO'");
        Http.DefaultRequestHeaders.Add("Accept-Language", "xx, balancing, *;q=0.1, de-AT;q=0.9, en;q=0.5");
        var page = await Http.GetStringAsync("/league", TestContext.Current.CancellationToken);
        Assert.Contains("Ergebnisse der Liga", page);
        Assert.Contains("<td>1.<td>&lt;b&gt;CLEO<td>20<td>+1500 Gold", page);

        // Everybody gets the same page for some seconds. Otherwise, many requests at once would keep the database from answering others.
        database.Ask("UPDATE players SET name = 'CLEOPATRA' WHERE name = '<b>CLEO'");
        database.Dispose();
        Assert.Equal(page, await Http.GetStringAsync("/league", TestContext.Current.CancellationToken));
        calendar.Now += TimeSpan.FromSeconds(10);
        Assert.Contains("<td>1.<td>CLEOPATRA<td>20", await Http.GetStringAsync("/league", TestContext.Current.CancellationToken));
    }
}
