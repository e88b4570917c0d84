namespace Skirmora.Rooms.Tests;

public class ConnectionTests
{
    readonly Island island = new();

    [Theory]
    [InlineData(0.0, 0.0)]
    [InlineData(0.1, 0.1)]
    public void ACutOfFiveSecondsLosesNothing(double jitter, double loss)
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        (bo.Client.Trouble.Jitter, bo.Client.Trouble.Loss) = (jitter, loss);
        var army = anna.Room.Objects.Make("Army", default)!;
        island.Wait(1);

        for (var i = 0; i < 1000; i++)
        {
            if (i == 200)
                bo.Cable.IsCut = true;
            if (i == 700)
                bo.Cable.IsCut = false;
            army.Call("Say", To.Others, $"{i}");
            bo.Find(army).Call("Say", To.Others, $"{i}");
            island.Wait(0.01);
        }
        island.Wait(5);

        var all = Enumerable.Range(0, 1000).ToArray();
        Assert.Equal(all.Select(i => $"Anna: {i}"), bo.Story.Where(line => line.StartsWith("Anna:")));
        Assert.Equal(all.Select(i => $"Bo: {i}"), anna.Story.Where(line => line.StartsWith("Bo:")));
        Assert.DoesNotContain("left", bo.Story);
    }

    /// <summary>Outside of a room, a player whose connection breaks greets the server again. A friend's invitation may come just then.</summary>
    [Fact]
    public void AnInvitationReachesAPlayerWhoseConnectionWasBroken()
    {
        var anna = island.Add("Anna");
        island.Until(() => anna.Client.IsReady);
        List<News> heard = [];
        anna.Client.NewsCame += heard.Add;
        anna.Cable.IsCut = true;
        island.Service.Tell("id of Anna", new News(News.Invitation, "BO_1001", "Hall"));
        island.Wait(3);
        anna.Cable.IsCut = false;
        island.Wait(5);
        Assert.Equal(("BO_1001", "Hall"), (Assert.Single(heard).From, heard[0].Room));
    }

    /// <summary>Hundreds of accounts ask Bo for friendship, take it back, and ask again.</summary>
    [Fact]
    public void NewsThatComesAgainAndAgainDrivesNobodyOut()
    {
        var bo = island.Join("Bo");
        List<News> heard = [];
        bo.Client.NewsCame += heard.Add;
        bo.Cable.IsCut = true;
        island.Wait(7);
        for (var i = 0; i < 50_000; i++)
            island.Service.Tell("id of Bo", new News(News.Friends));
        island.Wait(1);
        bo.Cable.IsCut = false;
        island.Wait(5);
        Assert.Single(heard);
        Assert.Equal(["joined"], bo.Story);
    }

    [Fact]
    public void WhoStaysAwayTooLongIsGoneAndCanComeBackAsSomebodyNew()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        bo.Cable.IsCut = true;
        island.Wait(16);
        Assert.Equal("Bo left", anna.Story[^1]);
        Assert.Equal(["joined", "left", "disconnected: TimedOut"], bo.Story);

        bo.Cable.IsCut = false;
        bo.Client.Connect("Skirmora", "1.0");
        island.Until(() => bo.Client.IsReady);
        bo.Client.Join("Valhalla");
        island.Until(() => bo.Room.IsJoined);
        Assert.Equal(3, bo.Client.LocalPlayer.Actor);
    }

    [Fact]
    public void WhoStartsAnewDoesNotStandBesideItsFormerSelf()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        bo.Die();
        island.Wait(6);
        island.Join("Bo");
        Assert.Equal(["Anna", "Bo"], anna.Room.Players.Select(player => player.Nick));
    }

    /// <summary>After two seconds, the service hasn't noticed yet that the connection is lost; after eight, it has.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(8)]
    public void AFullServerKeepsThePlacesOfPlayersWhoWereCutOff(double seconds)
    {
        var full = new Island { Places = 2 };
        var (anna, bo) = (full.Join("Anna"), full.Join("Bo"));
        bo.Cable.IsCut = true;
        full.Wait(seconds);
        Assert.False(new LocalConnection(full.Service, "id of Cai").IsOpen);
        var back = new LocalConnection(full.Service, "id of Bo");
        Assert.False(new LocalConnection(full.Service, "id of Cai").IsOpen);
        Assert.True(back.IsOpen);

        bo.Cable.IsCut = false;
        full.Wait(5);
        Assert.Equal((true, true), (anna.Room.IsJoined, bo.Room.IsJoined));
        Assert.Equal(["Anna", "Bo"], anna.Room.Players.Select(player => player.Nick));
    }

    [Fact]
    public void AFullServerCountsAsNoneUntilSomebodyLeaves()
    {
        var full = new Island { Places = 2 };
        var (anna, _, cai) = (full.Join("Anna"), full.Join("Bo"), full.Add("Cai"));
        HashSet<Line> lines = [];
        cai.Client.LineChanged += () => lines.Add(cai.Client.Line);
        full.Wait(20);
        Assert.Equal([Line.Alone], lines);

        anna.Client.Disconnect();
        full.Wait(6);
        Assert.Equal(Line.Found, cai.Client.Line);
    }

    [Fact]
    public void AStoppedServiceSaysSo()
    {
        var anna = island.Join("Anna");
        island.Service.Stop();
        island.Wait(0.1);
        Assert.Equal(["joined", "left", "disconnected: ServerStopped"], anna.Story);
    }

    [Fact]
    public void TheBestRegionIsTheOneThatAnswersFirst()
    {
        var anna = new Islander(island, "Anna");
        Region At(string name, double delay) => new(
            name,
            _ => new TroubledConnection(new LocalConnection(island.Service, "Anna"), new Trouble { Delay = delay }, () => island.Now));
        anna.Client.Regions = [At("us", 0.2), At("eu", 0.05), At("asia", 5)];

        Assert.Equal(Line.Searching, anna.Client.Line);
        anna.Client.Connect("Skirmora", "1.0");
        island.Add(anna);
        island.Until(() => anna.Client.IsReady);
        Assert.Equal("eu", anna.Client.Server?.Name);

        island.Service.Stop();
        island.Until(() => anna.Client.Line == Line.Searching);
        island.Until(() => anna.Client.IsReady);
        Assert.Equal(Line.Online, anna.Client.Line);
    }

    /// <summary>Every second connection leads to a server of the region that has failed.</summary>
    [Fact]
    public void TheServerThatAnsweredIsTheOneThatIsGreeted()
    {
        var anna = new Islander(island, "Anna");
        var connections = 0;
        anna.Client.Regions = [new("eu", _ =>
        {
            var connection = new LocalConnection(island.Service, "Anna");
            if (connections++ % 2 > 0)
                connection.Close();
            return connection;
        })];
        anna.Client.Connect("Skirmora", "1.0");
        island.Add(anna);
        island.Wait(1);
        Assert.True(anna.Client.IsReady);
    }

    /// <summary>Old and new games ask each server whether it is there, and have to understand that it refuses them. So these bytes never change.</summary>
    [Fact]
    public void AGameOfAnyVersionUnderstandsThatItIsRefused()
    {
        var connection = new LocalConnection(island.Service, "Anna");
        Assert.Equal((1, 18), Ask([1, 0, .. BitConverter.GetBytes(5d)]) is var pong ? (pong[0], pong.Length) : default);
        Assert.Equal([4, 4], Ask([2, 99, 1, 2, 3]));

        byte[] Ask(byte[] question)
        {
            connection.Send(question);
            island.Service.Update();
            Assert.True(connection.TryReceive(out var answer));
            return answer;
        }
    }

    [Fact]
    public void AGameOfAnotherVersionAsksAgainOnceTheServerMayBeUpdated()
    {
        var anna = new Islander(island, "Anna");
        var greetings = 0;
        var isUpdated = false;
        anna.Cable.Overhear = message =>
        {
            if (message[0] != (byte)ClientMessage.Hello)
                return;
            greetings++;
            message[1] += (byte)(isUpdated ? 0 : 1);
        };
        anna.Client.Connect("Skirmora", "1.0");
        island.Add(anna);
        island.Wait(290);
        Assert.Equal(["disconnected: OtherProtocol"], anna.Story);
        Assert.Equal((Line.Alone, DisconnectCause.OtherProtocol, 1), (anna.Client.Line, anna.Client.Refusal, greetings));

        isUpdated = true;
        island.Wait(20);
        Assert.Equal(Line.Found, anna.Client.Line);
        anna.Client.Connect("Skirmora", "1.0");
        island.Until(() => anna.Client.IsReady);
        Assert.Null(anna.Client.Refusal);
    }

    [Fact]
    public void WithoutAServerAPlayerLearnsItAndPlaysAlone()
    {
        var anna = new Islander(island, "Anna");
        anna.Cable.IsCut = true;
        anna.Client.Connect("Skirmora", "1.0", "here");
        island.Add(anna);
        island.Wait(1);
        Assert.Equal(["disconnected: Unreachable"], anna.Story);

        anna.Client.IsOffline = true;
        Assert.True(anna.Client.IsReady);
        anna.Client.JoinRandom("Hall", new RoomOptions());
        Assert.True(anna.Room.IsJoined && anna.Room.IsMaster);
        Assert.NotEqual(0, anna.Client.Stamp);
        anna.Room.Objects.MakeForRoom("Bot", default)!.Call("Rule", To.All, "here");
        Assert.Equal("master: here", anna.Story[^1]);
        Assert.Equal(Line.Alone, anna.Client.Line);

        anna.Cable.IsCut = false;
        island.Wait(6);
        island.Sleep(600);
        island.Wait(6);
        Assert.Equal(Line.Found, anna.Client.Line);
        Assert.True(anna.Room.IsJoined);

        // That nobody answered before doesn't count any more.
        anna.Client.Connect("Skirmora", "1.0", "here");
        Assert.Equal(Line.Searching, anna.Client.Line);
    }

    [Fact]
    public void APlayerCanGoOfflineAsSoonAsTheConnectionEnds()
    {
        var anna = island.Join("Anna");
        anna.Client.Disconnected += _ => anna.Client.IsOffline = true;
        island.Service.Stop();
        island.Wait(0.1);
        Assert.True(anna.Client.IsOffline && anna.Client.IsReady);

        // The player can still connect again.
        anna.Client.Connect("Skirmora", "1.0");
        island.Until(() => anna.Client.IsReady && !anna.Client.IsOffline);
    }

    [Fact]
    public void AMachineThatHasSleptSoonReadsTheSameClockAgain()
    {
        var slept = 0.0;
        var anna = new Islander("Anna", new Cable(island.Service, "Anna"), () => island.Now - slept);
        anna.Client.Connect("Skirmora", "1.0", "here");
        island.Add(anna);
        island.Until(() => anna.Client.IsReady);

        slept = 3;
        island.Sleep(slept);
        anna.Client.Trouble.Delay = 0.05;
        island.Wait(1.5);
        Assert.Equal(island.Now, anna.Client.Time, 0.11);
    }

    [Fact]
    public void AllPeersReadTheSameClock()
    {
        var players = new[] { "Anna", "Bo", "Cleo" }.Select(island.Join).ToArray();
        players[1].Client.Trouble.Jitter = 0.1;
        players[2].Client.Trouble.Loss = 0.2;
        var before = players.Select(player => (player.Client.Time, player.Client.Stamp)).ToArray();
        // The timestamps overflow within this minute, and become negative.
        for (var second = 0; second < 60; second++)
        {
            island.Wait(1);
            Assert.All(players, player => Assert.Equal(island.Now, player.Client.Time, 0.03));
        }
        Assert.All(players.Zip(before), pair =>
        {
            Assert.True(pair.First.Client.Stamp < 0 && pair.Second.Stamp > 0);
            Assert.Equal(60_000, Stamps.Between(pair.Second.Stamp, pair.First.Client.Stamp), 40.0);
        });
    }
}
