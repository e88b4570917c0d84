using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Skirmora.Server.Tests;

public class PlayerRequestTests : RequestTest
{
    async Task<string[]> FriendsOf(string who) =>
        [.. (await Ask(who, "GET /users/1/friendships")).Data!["friendships"]!.AsArray().Select(one => $"{one!["user"]!["name"]} {one["state"]}")];

    /// <summary>Anna (1000) and Bo (1001) are friends (friendship 1), Cleo (1002) has asked Anna (friendship 2), and Dag (1003) is a stranger.</summary>
    async Task Befriend()
    {
        await Serve();
        foreach (var name in (string[])["ANNA", "BO", "CLEO", "DAG"])
            await Register(name);
        await Ask("BO", "POST /users/1000/friendships");
        await Ask("ANNA", "PUT /friendships/1");
        await Ask("CLEO", "POST /users/1000/friendships");
    }

    /// <summary>Also tries the statements of requests that have no test yet.</summary>
    [Fact]
    public async Task NoRequestFailsWhateverItLacks()
    {
        await Befriend();
        foreach (var request in Coast.Requests)
        {
            await Register(request);
            var (method, path) = (request.Split(' ')[0], Regex.Replace(request.Split(' ')[1], "{.*?}", "1000"));
            using var message = new HttpRequestMessage(new(method), path) { Headers = { { "auth-key", $"auth-0-{Coast.SecretOf(request)}" } } };
            using var answer = await Http.SendAsync(message, TestContext.Current.CancellationToken);
            Assert.True(Coast.Warnings.Count == 0, $"{request}: {string.Join('\n', Coast.Warnings)}");
            // The game believes no answer without it. These two pages are for people.
            if (path is not ("/health" or "/league"))
                Assert.IsType<JsonObject>(JsonNode.Parse(await answer.Content.ReadAsStringAsync(TestContext.Current.CancellationToken))!["data"]);
        }
    }

    [Fact]
    public async Task WhatTheOwnerWritesReachesPlayersWithoutARestart()
    {
        await Befriend();
        var file = Path.Combine(Coast.Folder, "messages.json");
        const string A = """[{"id":"a","text":{"en":"A"}}]""", B = """[{"id":"b","text":{"en":"B"}}]""";
        foreach (var (written, told) in new[] { (A, A), ("""[{"id":""", "[]"), (B, B) })
        {
            await File.WriteAllTextAsync(file, written, TestContext.Current.CancellationToken);
            File.SetLastWriteTimeUtc(file, DateTime.UnixEpoch.AddDays(told.Length + written.Length + told.IndexOf('b')));
            Assert.Equal(told, (await Ask("BO", "GET /messages")).Data!["messages"]!.ToJsonString());
        }
    }

    /// <summary>The server only accepts complete and plausible competition entries.</summary>
    [Theory]
    [InlineData("1", "ole@example.org", "#vikings", "100", "30", 200)]
    [InlineData("0", "ole@example.org", "#vikings", "100", "30", 400)]
    [InlineData("1", "ole", "#vikings", "100", "30", 400)]
    [InlineData("1", "Ole <ole@example.org>", "#vikings", "100", "30", 400)]
    [InlineData("1", "\"\u001b[2J\"@example.org", "#vikings", "100", "30", 400)]
    [InlineData("1", "ole@example.org", "vikings", "100", "30", 400)]
    [InlineData("1", "ole@example.org", "#vikings", "-1", "30", 400)]
    public async Task AnEntryIsKeptOrRefused(string competition, string email, string type, string value, string minutes, int code)
    {
        await Befriend();
        for (var time = 0; time < 2; time++)
            Assert.Equal(code, (await Ask("BO", "POST /competitions", ("competition", competition), ("email", email), ("type", type), ("value", value), ("minutes", minutes))).Code);
    }

    /// <summary>
    /// New players can name the friend who invited them, but only one who registered before them. Anna registered first, so she can't name anybody.
    /// </summary>
    [Fact]
    public async Task EachNewPlayerCountsOnceForTheOneWhoWasThereBefore()
    {
        await Befriend();
        Assert.Equal(400, (await Ask("ANNA", "POST /invites/1001")).Code);
        Assert.Equal(400, (await Ask("BO", "POST /invites/1001")).Code);
        Assert.Equal(400, (await Ask("BO", "POST /invites/7")).Code);
        Assert.Equal(200, (await Ask("BO", "POST /invites/1000")).Code);
        Assert.Equal(400, (await Ask("BO", "POST /invites/1000")).Code);
        // Anna isn't rewarded yet, because at level 1 Bo may not have played at all.
        await Ask("BO", "PUT /user", ("level", "1"));
        Assert.Empty(await Owed("ANNA"));
        foreach (var level in (string[])["2", "1", "3"])
            await Ask("BO", "PUT /user", ("level", level));
        Assert.Equal(400, (await Ask("BO", "POST /invites/1000")).Code);
        var reward = (await Owed("ANNA")).Single()!;
        Assert.Equal(("invite", "gold", 100), ((string)reward["type"]!, (string)reward["currency"]!, (int)reward["amount"]!));
        await Ask("ANNA", $"DELETE /offer/{reward["transactionId"]}");
        Assert.Equal("""{"transactions":[],"guests":["BO"]}""", (await Ask("ANNA", "GET /offer/list")).Data!.ToJsonString());
        Assert.Equal("""{"transactions":[],"guests":[]}""", (await Ask("BO", "GET /offer/list")).Data!.ToJsonString());
    }

    [Fact]
    public async Task AFriendWhoseLevelsStartOverHasGainedALevel()
    {
        await Befriend();
        await Ask("BO", "PUT /user", ("level", "49"), ("prestige_level", "1"));
        Assert.Equal(200, (await Ask("BO", "POST /invites/1000")).Code);
        await Ask("BO", "PUT /user", ("level", "49"), ("prestige_level", "1"));
        Assert.Empty(await Owed("ANNA"));
        await Ask("BO", "PUT /user", ("level", "1"), ("prestige_level", "2"));
        Assert.Single(await Owed("ANNA"));
    }

    [Fact]
    public async Task NobodyIsRewardedForMoreFriendsThanThereAreRewards()
    {
        await Befriend();
        for (var guest = 0; guest < 10; guest++)
        {
            var name = $"GUEST{guest}";
            await Register(name);
            Assert.Equal(200, (await Ask(name, "POST /invites/1000")).Code);
            await Ask(name, "PUT /user", ("level", "2"));
        }
        Assert.Equal([100, 500, 750, 1000, 1, 5, 10, 15], (await Owed("ANNA")).Select(reward => (int)reward!["amount"]!));
    }

    async Task<JsonArray> Owed(string who) => (await Ask(who, "GET /offer/list")).Data!["transactions"]!.AsArray();

    /// <summary>The status code that each one gets: Anna herself, her friend Bo, the stranger Dag, and somebody without an account.</summary>
    [Theory]
    [InlineData("GET /users?name=anna", 200, 200, 200, 403)]
    [InlineData("PUT /user", 200, 200, 200, 403)]
    [InlineData("GET /users/1000/friendships", 200, 200, 200, 403)]
    [InlineData("POST /users/1001/friendships", 200, 400, 200, 403)]
    [InlineData("POST /users/7/friendships", 400, 400, 400, 403)]
    [InlineData("PUT /friendships/2", 200, 400, 400, 403)]
    [InlineData("DELETE /friendships/1", 200, 400, 400, 403)]
    [InlineData("DELETE /friendships/2", 200, 400, 400, 403)]
    [InlineData("POST /pushes", 200, 400, 400, 403)]
    [InlineData("GET /save", 200, 200, 200, 403)]
    [InlineData("PUT /save", 200, 200, 200, 403)]
    [InlineData("POST /key", 200, 200, 200, 403)]
    [InlineData("PUT /key", 400, 400, 400, 403)]
    [InlineData("DELETE /key", 200, 200, 200, 403)]
    [InlineData("GET /config", 200, 200, 200, 403)]
    [InlineData("GET /teams", 200, 200, 200, 403)]
    [InlineData("PUT /team", 400, 400, 400, 403)]
    [InlineData("GET /teams/best", 400, 400, 400, 403)]
    [InlineData("PUT /score", 400, 400, 400, 403)]
    [InlineData("GET /offer/list", 200, 200, 200, 403)]
    [InlineData("DELETE /offer/1", 200, 200, 200, 403)]
    [InlineData("POST /transactions", 400, 400, 400, 403)]
    [InlineData("GET /feed/v1/offers.json", 400, 400, 400, 403)]
    [InlineData("GET /nowhere.html", 501, 501, 501, 501)]
    [InlineData("DELETE /user", 501, 501, 501, 501)]
    public async Task EverybodyMayDoWhatIsTheirs(string request, int own, int friend, int stranger, int unknown)
    {
        await Befriend();
        // Anna comes after those who mustn't do it. Otherwise, they might only be refused because she has already done it.
        foreach (var (who, code) in ((string, int)[])[("LOKI", unknown), ("DAG", stranger), ("ANNA", own), ("BO", friend)])
            Assert.Equal((who, code), (who, (await Ask(who, request, ("name", who), ("friend_id", "1001"), ("names", "A-1"), ("record", who))).Code));
    }

    [Fact]
    public async Task OneIsFoundByNameWithAndWithoutTheNumber()
    {
        await Befriend();
        foreach (var name in (string[])["anna", "ANNA", "ANNA_1000"])
            Assert.Equal("ANNA_1000", $"{(await Ask("BO", $"GET /users?name={name}")).Data!["users"]!.AsArray().Single()!["name"]}");
        foreach (var name in (string[])["ANNA_1001", "ANN", "", "%25", "'%20OR%201--"])
            Assert.Empty((await Ask("BO", $"GET /users?name={name}")).Data!["users"]!.AsArray());
    }

    /// <summary>Friendships that were copied from a file to PostgreSQL keep their ids. New ones must not get the same ids.</summary>
    [Fact]
    public void FriendshipsThatWereBroughtAlongDontKeepOthersFromAsking()
    {
        using Database database = Coast.OpenDatabase(), other = Coast.OpenDatabase();
        _ = new Accounts(database, new());
        _ = new Friendships(database);
        for (var id = 1; id <= 9; id++)
            database.Ask("INSERT INTO players (id, name) VALUES (@id, 'VIKING')", ("@id", id));
        for (var id = 1; id <= 5; id++)
            database.Ask("INSERT INTO friendships (id, asker, asked) VALUES (@number, @id, 9)", ("@number", 1000 + id), ("@id", id));

        long Ask(Friendships friendships, int id)
        {
            Assert.True(friendships.Ask(id, 9, IPAddress.Loopback));
            return (long)database.Ask("SELECT id FROM friendships WHERE asker = @id", ("@id", id))!;
        }

        var before = new Friendships(database);
        var number = Ask(before, 6);
        Assert.InRange(number, 1006, 1010);
        // Ids aren't used again, even if the row with the highest id is deleted and another server starts.
        before.End(6, number);
        Assert.InRange(Ask(new Friendships(other), 7), number + 1, number + 5);
        Assert.InRange(Ask(before, 8), number + 2, number + 6);
    }

    /// <summary>Many accounts at one address send Anna friend requests. They must not push the earlier ones from other addresses off her list.</summary>
    [Fact]
    public void ManyAccountsOfOneAddressDriveAwayNoOtherQuestions()
    {
        const int Most = 50;
        using var database = Coast.OpenDatabase();
        _ = new Accounts(database, new());
        _ = new Transactions(database);
        var friendships = new Friendships(database);
        for (var id = 0; id <= 3 * Most; id++)
            database.Ask("INSERT INTO players (id, name) VALUES (@id, 'VIKING')", ("@id", id));
        void AskAnna(int id, string home) => Assert.True(friendships.Ask(id, 0, IPAddress.Parse(home)));
        for (var id = 1; id <= Most / 2; id++)
            AskAnna(id, $"10.0.0.{id}");
        for (var id = Most; id <= 3 * Most; id++)
            AskAnna(id, "10.0.1.1");
        var asking = friendships.List(0).Select(one => (int)(long)one!["user"]!["id"]!).ToArray();
        Assert.Equal([.. Enumerable.Range(1, Most / 2), .. Enumerable.Range(2 * Most + 1 + Most / 2, Most / 2)], asking);
    }

    /// <summary>Anna has 99 friends, and strangers have sent her 50 requests. She still has one place, which her own next request takes.</summary>
    [Fact]
    public void OnlyFriendsAndOnesOwnQuestionsFillTheList()
    {
        const int Most = 100, Strangers = 50;
        using var database = Coast.OpenDatabase();
        _ = new Accounts(database, new());
        _ = new Transactions(database);
        var friendships = new Friendships(database);
        for (var id = 0; id <= Most + Strangers; id++)
            database.Ask("INSERT INTO players (id, name) VALUES (@id, 'VIKING')", ("@id", id));
        for (var id = 1; id < Most; id++)
        {
            friendships.Ask(id, 0, IPAddress.Loopback);
            friendships.Ask(0, id, IPAddress.Loopback);
        }
        for (var id = Most + 1; id <= Most + Strangers; id++)
            friendships.Ask(id, 0, IPAddress.Loopback);
        Assert.True(friendships.HasRoom(0));
        Assert.True(friendships.Ask(0, Most, IPAddress.Loopback));
        Assert.False(friendships.HasRoom(0));
        Assert.Null(friendships.Ask(0, Most + 1, IPAddress.Loopback));
    }

    /// <summary>Otherwise, the game offers buttons that do nothing.</summary>
    [Fact]
    public async Task TheGameHearsWhetherTheFriendsListIsFull()
    {
        await Befriend();
        async Task<bool> IsFull() => (bool)(await Ask("ANNA", "GET /users/1000/friendships")).Data!["full"]!;
        Assert.False(await IsFull());
        using (var database = Coast.OpenDatabase())
            for (var id = 2000; id < 2100; id++)
                database.Ask("INSERT INTO friendships (id, asker, asked) VALUES (@id, 1000, @id)", ("@id", id));
        Assert.True(await IsFull());
    }

    /// <summary>A hostile server that knows the number of somebody's prize would give it first, with nothing in it.</summary>
    [Fact]
    public void NobodyCanGuessTheNumberOfTheNextGift()
    {
        using var database = Coast.OpenDatabase();
        var transactions = new Transactions(database);
        HashSet<long> steps = [];
        for (var gift = 0; gift < 20; gift++)
        {
            var last = transactions.Last;
            transactions.Owe(1000, "league_gold", "gold", 200);
            steps.Add((transactions.Last - last) / 1000);
        }
        Assert.True(steps.Count > 15, $"The numbers of 20 gifts are only {steps.Count} different distances apart.");
    }

    [Fact]
    public async Task BothHearOfWhatChangesBetweenThem()
    {
        await Befriend();
        // Cleo can't accept the request that she has sent.
        Assert.Equal(400, (await Ask("CLEO", "PUT /friendships/2")).Code);
        Assert.Equal(["BO_1001 1", "CLEO_1002 0"], await FriendsOf("ANNA"));
        Assert.Equal(["ANNA_1000 -1"], await FriendsOf("CLEO"));
        var anna = Coast.Add("ANNA", Home);
        List<string> heard = [];
        anna.Client.NewsCame += news => heard.Add($"{news.Kind} {news.From} {news.Room}");
        Coast.Until(() => anna.Client.IsReady);

        // Repeated friend requests don't notify Anna again.
        for (var time = 0; time < 5; time++)
            Assert.Equal(200, (await Ask("DAG", "POST /users/1000/friendships")).Code);
        // By asking Cleo in return, Anna accepts Cleo's friend request.
        await Ask("ANNA", "POST /users/1002/friendships");
        await Ask("CLEO", "POST /users/1000/friendships");
        await Ask("BO", "DELETE /friendships/1");
        Coast.Until(() => heard.Count == 2);
        Assert.Equal(["CLEO_1002 1", "DAG_1003 0"], await FriendsOf("ANNA"));

        Coast.Join("CLEO", Home, "Hall");
        await Ask("BO", "POST /pushes", ("friend_id", "1000"));
        await Ask("CLEO", "POST /pushes", ("friend_id", "1000"));
        Coast.Until(() => heard.Count == 3);
        Assert.Equal(["friends  ", "friends  ", "invitation CLEO_1002 Hall"], heard);
    }

    [Fact]
    public async Task ANewPlayerBringsALevel()
    {
        await Serve();
        var answer = await Ask("", "POST /users", ("name", "OLE"), ("level", "7"), ("password", Coast.SecretOf("OLE")));
        Assert.Equal("7", $"{answer.Data!["user"]!["level"]}");
    }

    /// <summary>A saved game comes with the names of all that it contains, and its own at the end. It can only replace one that it contains.</summary>
    [Theory]
    [InlineData("A-7", 200)]
    [InlineData("B-1", 409)]
    [InlineData("X-1 A-7 B-1", 200)]
    [InlineData("A-12 B-1", 200)]
    [InlineData("A-6 B-1", 409)]
    [InlineData("B!", 400)]
    [InlineData("", 400)]
    public async Task AStateReplacesOnlyOneThatItContains(string names, int code)
    {
        await Befriend();
        Assert.Equal(200, await Save("first", "A-7"));
        Assert.Equal(code, await Save("second", names));
        var kept = (await Ask("ANNA", "GET /save")).Data!;
        Assert.Equal(code == 200 ? ("second", names.Split(' ')[^1]) : ("first", "A-7"), ($"{kept["record"]}", $"{kept["state"]}"));
        Assert.Null((await Ask("BO", "GET /save")).Data!["record"]);
        Assert.Equal(400, await Save(new string('x', 300_000), "A-7"));
        Assert.Equal(400, await Save("\0", "A-7"));

        async Task<int> Save(string record, string names) => (await Ask("ANNA", "PUT /save", ("record", record), ("names", names))).Code;
    }

    [Fact]
    public async Task AGameThatDiesWhileItSavesLeavesTheOldRecord()
    {
        await Befriend();
        await Ask("ANNA", "PUT /save", ("names", "A-1"), ("record", "old"));
        using (var socket = new TcpClient(Home.Host, Home.Port))
        {
            var text = $"PUT /save HTTP/1.1\r\nHost: x\r\nauth-key: auth-1000-{Coast.SecretOf("ANNA")}\r\n"
                + "Content-Type: application/x-www-form-urlencoded\r\nContent-Length: 500\r\n\r\nnames=A-1&record=ne";
            await socket.GetStream().WriteAsync(Encoding.ASCII.GetBytes(text), TestContext.Current.CancellationToken);
        }
        await Task.Delay(200, TestContext.Current.CancellationToken);
        Assert.Equal("old", $"{(await Ask("ANNA", "GET /save")).Data!["record"]}");
    }

    [Fact]
    public async Task AKeyMakesAnotherInstallTheSamePlayerUntilThereIsANewOne()
    {
        await Befriend();
        var old = $"{(await Ask("ANNA", "POST /key")).Data!["key"]}";
        var key = $"{(await Ask("ANNA", "POST /key")).Data!["key"]}";
        Assert.True(Gift.Book(["DAG_1003", "500", "gold", .. Coast.WhereAccountsAre], out _));
        Assert.Equal(400, (await Ask("DAG", "PUT /key", ("key", old))).Code);
        Assert.Single(await Owed("DAG"));
        Assert.Equal("ANNA_1000", $"{(await Ask("DAG", "PUT /key", ("key", key))).Data!["user"]!["name"]}");
        Assert.Equal(["BO_1001 1", "CLEO_1002 0"], await FriendsOf("DAG"));
        // Dag now plays as Anna, and nobody can use his old account any more. So Anna gets the gift that was waiting there.
        Assert.Single(await Owed("ANNA"));
        Assert.Empty((await Ask("BO", "GET /users?name=DAG")).Data!["users"]!.AsArray());

        await Ask("DAG", "DELETE /key");
        Assert.Empty(await FriendsOf("DAG"));
        Assert.Equal((0, 1), ((await Owed("DAG")).Count, (await Owed("ANNA")).Count));
        Assert.Equal("1004", await Register("DAG"));
        Assert.Equal(["BO_1001 1", "CLEO_1002 0"], await FriendsOf("ANNA"));
    }

    [Fact]
    public async Task WhoseServerIsKilledIsTheSamePersonOnAnother()
    {
        var (one, other) = (await Coast.ServeInCluster(), await Coast.ServeInCluster());
        Reach(one.Address);
        foreach (var name in (string[])["ANNA", "BO"])
            await Register(name);
        await Ask("BO", "POST /users/1000/friendships");
        await Ask("ANNA", "POST /users/1001/friendships");
        await Ask("ANNA", "PUT /team", ("team_id", "3"));
        await Ask("ANNA", "PUT /save", ("names", "A-1"), ("record", "hers"));
        Assert.True(Gift.Book(["ANNA", "5", "gold", .. Coast.WhereAccountsAre], out _));

        one.Kill();
        Reach(other.Address);
        var anna = Coast.Add("ANNA", Home);
        Coast.Until(() => anna.Client.IsReady);
        Assert.Equal("1000", anna.Client.LocalPlayer.UserId);
        Assert.Equal("1000", await Register("ANNA"));
        Assert.Equal(["BO_1001 1"], await FriendsOf("ANNA"));
        Assert.Equal(3, (int)(await Ask("ANNA", "GET /teams")).Data!["team"]!);
        Assert.Equal("hers", $"{(await Ask("ANNA", "GET /save")).Data!["record"]}");
        Assert.Single(await Owed("ANNA"));
    }

    [Fact]
    public async Task WhatCantBeReadIsRefusedWithoutAWordInTheLog()
    {
        await Befriend();
        foreach (var type in (string[])["", "; charset=utf-7", "; charset=utf-16", "; charset=nonsense", "; charset=\""])
        {
            foreach (var body in (string[])["record=%", "record=%ff%fe", "record=\u00ff", "=&=&", "record", "\0"])
            {
                using var message = new HttpRequestMessage(HttpMethod.Put, "/save") { Headers = { { "auth-key", $"auth-0-{Coast.SecretOf("ANNA")}" } } };
                message.Content = new ByteArrayContent(Encoding.Latin1.GetBytes(body));
                message.Content.Headers.TryAddWithoutValidation("Content-Type", $"application/x-www-form-urlencoded{type}");
                using var answer = await Http.SendAsync(message, TestContext.Current.CancellationToken);
                Assert.Contains(answer.StatusCode, (HttpStatusCode[])[HttpStatusCode.OK, HttpStatusCode.BadRequest]);
            }
        }
        for (var time = 0; time < 10; time++)
        {
            using var socket = new TcpClient(Home.Host, Home.Port);
            var request = $"PUT /save HTTP/1.1\r\nHost: x\r\nauth-key: auth-0-{Coast.SecretOf("CLEO")}\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: 100\r\n\r\nrecord";
            await socket.GetStream().WriteAsync(Encoding.ASCII.GetBytes(request), TestContext.Current.CancellationToken);
            await Task.Delay(20, TestContext.Current.CancellationToken);
            socket.LingerState = new(true, 0);
        }
        await Task.Delay(500, TestContext.Current.CancellationToken);
        Assert.Empty(Coast.Warnings);
    }

    /// <summary>If every request fails, for example because the disk is full, the server logs it, but not each time.</summary>
    [Fact]
    public async Task WhatFailsForEverybodyIsWrittenDownNowAndThen()
    {
        await Befriend();
        using var database = Coast.OpenDatabase();
        database.Ask("DROP TABLE saved_games");
        for (var time = 0; time < 50; time++)
            Assert.Equal(503, (await Ask("ANNA", "GET /save")).Code);
        Assert.InRange(Coast.Warnings.Count, 1, 30);
        Assert.All(Coast.Warnings, line => Assert.InRange(line.Length, 10, 200));
    }

    /// <summary>A program creates as many accounts as it can, in every possible way. Other players at its address keep theirs.</summary>
    [Fact]
    public async Task AnAddressGetsAccountsForASchoolAndNoMore()
    {
        await Befriend();
        using var database = Coast.OpenDatabase();
        var accounts = new Accounts(database, new());
        int Register(string address) =>
            Enumerable.Range(0, 450).Count(i => accounts.Find(Coast.SecretOf($"{address} {i}"), IPAddress.Parse(address)) != null);

        var crowded = IPAddress.Parse("2001:db8::7");
        for (var time = 0; time < 50; time++)
            Assert.NotNull(accounts.Leave(Coast.SecretOf("DAG"), crowded));
        Assert.InRange(Register("2001:db8::8"), 350, 365);
        Assert.Null(accounts.Leave(Coast.SecretOf("BO"), crowded));
        Assert.Equal(1001, accounts.Find(Coast.SecretOf("BO"), crowded));
        Assert.Equal(["ANNA_1000 1"], await FriendsOf("BO"));
        Assert.InRange(Register("203.0.113.7"), 400, 415);
        Assert.Equal(450, Register("127.0.0.1"));
    }

    [Fact]
    public async Task WhoAsksAllTheTimeKeepsNobodyElseFromIt()
    {
        const int AtOnce = 60, ASecond = 2;
        await Befriend();
        var (answered, begin) = (0, Stopwatch.StartNew());
        for (var i = 0; i < 200; i++)
        {
            answered += await Ask("BO", "GET /save") is { Code: 429, Data: JsonObject } ? 0 : 1;
        }
        Assert.InRange(answered, 1, AtOnce + ASecond * (begin.Elapsed.TotalSeconds + 1));
        Assert.Equal(200, (await Ask("ANNA", "GET /save")).Code);
        // Although Bo has sent too many requests, he can still connect for a battle.
        var bo = Coast.Add("BO", Home);
        Coast.Until(() => bo.Client.IsReady);
    }
}
