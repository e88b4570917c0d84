using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;

namespace Skirmora.Rooms.Tests;

/// <summary>Two servers that tell each other what they host. Their clocks are an hour apart.</summary>
public class ClusterTests
{
    readonly Island island = new();
    readonly Dictionary<string, RoomService> servers = [];
    readonly HashSet<string> dead = [];
    readonly Silence silence = new();

    public ClusterTests()
    {
        foreach (var (address, ahead) in new[] { ("first", 3600), ("second", 0) })
            servers.Add(address, new RoomService(() => island.Now + ahead, address) { FriendsOf = (_, tell) => tell(new HashSet<string> { "id of Anna" }) });
    }

    /// <summary>Adds a player who connects to one of the servers.</summary>
    Islander Add(string name, string server, string version = "1.0")
    {
        var cable = new Cable(sentTo =>
        {
            var address = sentTo == "" ? server : sentTo;
            if (address == silence.Server)
                return silence;
            var connection = new LocalConnection(servers[address], $"id of {name}");
            if (dead.Contains(address))
                connection.Close();
            return connection;
        });
        var player = new Islander(name, cable, () => island.Now);
        player.Client.Regions = [new Region("here", cable.Connect)];
        player.Client.Connect("Skirmora", version, "here");
        island.Add(player);
        Wait(0.5);
        Assert.True(player.Client.IsReady);
        return player;
    }

    void Wait(double seconds)
    {
        for (var end = island.Now + seconds; island.Now < end; island.Wait(0.25))
        {
            var alive = servers.Where(server => !dead.Contains(server.Key)).ToArray();
            foreach (var (address, server) in alive)
            {
                server.Update();
                foreach (var (other, neighbour) in alive)
                {
                    if (other != address)
                        neighbour.Learn(new(address, server.Describe()));
                }
            }
        }
    }

    static readonly RoomOptions Duel = new()
    {
        MaxPlayers = 2,
        Properties = new Dictionary<string, Value> { ["Tier"] = 7 },
        ShownProperties = ["Tier"],
    };

    [Theory]
    [InlineData("by name")]
    [InlineData("join or create")]
    [InlineData("random")]
    [InlineData("create")]
    public void PlayersOfDifferentServersMeet(string way)
    {
        var (anna, bo) = (Add("Anna", "first"), Add("Bo", "second"));
        anna.Client.Create("Hall", Duel);
        Wait(2);
        Assert.Equal("Hall", Assert.Single(bo.Client.Rooms).Name);
        IReadOnlyList<Friend> found = [];
        bo.Client.FriendsFound += friends => found = friends;
        bo.Client.FindFriends(["id of Anna"]);
        bo.Client.LocalPlayer.Properties["Level"] = 1;

        if (way == "by name")
            bo.Client.Join("Hall");
        else if (way == "join or create")
            bo.Client.JoinOrCreate("Hall", Duel);
        else if (way == "random")
            bo.Client.JoinRandom("Hut", Duel, "Tier");
        else
            bo.Client.Create("Hall", Duel);
        bo.Client.LocalPlayer.Properties["Level"] = 2;
        Wait(1);

        Assert.Equal([new Friend("id of Anna", true, "Hall")], found);
        if (way == "create")
        {
            Assert.Equal(["not let in: NameTaken"], bo.Story);
            return;
        }
        Assert.Equal(["joined"], bo.Story);
        Assert.Equal(["joined", "Bo came"], anna.Story);
        bo.Client.LocalPlayer.Properties["Level"] = 3;
        Wait(1);
        Assert.Equal(3, anna.Room.Players[1].Properties["Level"]);

        bo.Client.LeaveRoom();
        Wait(1);
        Assert.True(bo.Client.IsReady);
    }

    /// <summary>Players of different strength only stay apart while enough others with the same version are online, on whichever server.</summary>
    [Theory]
    [InlineData(24, "Hut")]
    [InlineData(23, "Hall")]
    [InlineData(24, "Hall", "1.1")]
    public void ThePlayersOfAllServersDecideWhetherEverybodyMeets(int strangersOnEach, string room, string version = "1.0")
    {
        foreach (var server in servers.Values)
            for (var i = 0; i < strangersOnEach; i++)
            {
                var id = $"{server.GetHashCode()} {i}";
                new Intruder(() => new LocalConnection(server, id)).Enter(intoRoom: true);
            }
        var (anna, bo) = (Add("Anna", "first", version), Add("Bo", "second", version));
        anna.Client.Create("Hall", Duel);
        Wait(1);
        Assert.Equal(room, Meet(bo));
    }

    /// <summary>
    /// While a cluster is being updated, its servers have different versions. The old ones must ignore descriptions in a format that they don't know.
    /// </summary>
    [Fact]
    public void AServerOfAnotherVersionIsPassedOver()
    {
        Add("Anna", "first").Client.Create("Hall", Duel);
        var bo = Add("Bo", "second");
        Wait(2);
        Assert.Single(bo.Client.Rooms);
        dead.Add("first");
        var description = servers["first"].Describe();
        description[0]++;
        for (var length = 1; length <= description.Length; length++)
        {
            servers["second"].Learn(new("first", description.AsSpan(..length)));
            Wait(0.25);
        }
        Assert.Empty(bo.Client.Rooms);
        bo.Client.JoinRandom("Hut", Duel, "Tier");
        Wait(1);
        Assert.Equal("Hut", bo.Room.Name);
    }

    [Fact]
    public void WhoTurnsBackOnTheWayToAnotherServerIsInTheLobbyOnce()
    {
        Add("Anna", "first").Client.Create("Hall", Duel with { MaxPlayers = 16 });
        Wait(2);
        for (var moment = 0; moment < 40; moment += 2)
        {
            var bo = Add($"Bo {moment}", "second");
            bo.Client.Trouble.Delay = 0.05;
            var entries = 0;
            bo.Client.LobbyEntered += () => entries++;
            bo.Client.Join("Hall");
            island.Wait(moment * 0.01);
            bo.Client.LeaveRoom();
            Wait(1);
            Assert.Equal((1, true), (entries, bo.Client.IsReady));
            bo.Client.Disconnect();
        }
    }

    /// <summary>
    /// A player who complains about a master several times, some time apart, is no longer matched into that master's room. Fewer or faster complaints
    /// may be mistakes.
    /// </summary>
    [Theory]
    [InlineData("first", 1, 1, "Hall")]
    [InlineData("first", 9, 1, "Hall")]
    [InlineData("first", 3, 16, "Hut")]
    [InlineData("second", 3, 16, "Hut")]
    public void WhoeverComplainsOfAMasterAgainAndAgainMeetsItNoMoreByChance(string server, int complaints, double pause, string next)
    {
        var (loki, bo, cleo) = (Add("Loki", "first"), Add("Bo", server), Add("Cleo", server));
        loki.Client.Create("Hall", Duel with { MaxPlayers = 3 });
        Wait(1);
        Assert.Equal("Hall", Meet(bo));
        for (; complaints > 0; complaints--)
        {
            bo.Room.ReportMaster();
            Wait(pause);
        }
        Assert.Equal(next, Meet(bo));
        // Cleo hasn't complained, so she is still matched into this room. Then she joins it by name. Her complaints are now ignored, because the
        // master may be a friend.
        Assert.Equal("Hall", Meet(cleo));
        cleo.Client.LeaveRoom();
        Wait(1);
        cleo.Client.Join("Hall");
        Wait(1);
        for (var time = 0; time < 3; time++)
        {
            cleo.Room.ReportMaster();
            Wait(16);
        }
        Assert.Equal("Hall", Meet(cleo));
        // The complaints are forgotten after a while.
        Wait(15 * 60);
        Assert.Equal("Hall", Meet(bo));
    }

    /// <summary>
    /// Bo and Cleo give up Loki's battle again and again. That only matters to their own random joins, so he remains the master. If they are friends, Bo still
    /// finds Cleo.
    /// </summary>
    [Theory]
    [InlineData(false, "Hut")]
    [InlineData(true, "Hall")]
    public void WhoeverGivesUpAMastersBattlesAgainAndAgainMeetsItNoMoreByChance(bool areFriends, string next)
    {
        var (loki, bo, cleo) = (Add("Loki", "first"), Add("Bo", "first"), Add("Cleo", "first"));
        bo.Room.IsFriend = id => areFriends && id == "id of Cleo";
        loki.Client.Create("Hall", Duel with { MaxPlayers = 3 });
        Wait(1);
        Assert.Equal(("Hall", "Hall"), (Meet(bo), Meet(cleo)));
        for (var time = 0; time < 3; time++)
        {
            Wait(16);
            bo.Room.GiveUp();
            cleo.Room.GiveUp();
        }
        Wait(1);
        Assert.True(loki.Room.IsMaster);
        Assert.Equal(next, Meet(bo));
    }

    /// <summary>
    /// A player who avoids a room can still meet its master in another room. They can also meet the player whose id is the room's name: a hostile
    /// master may have named the room after an honest player, to keep others away from them.
    /// </summary>
    [Theory]
    [InlineData("first")]
    [InlineData("second")]
    public void WhoeverAvoidsARoomStillMeetsItsMasterAndWhoeverIsCalledLikeIt(string server)
    {
        var (loki, anna, bo) = (Add("Loki", "first"), Add("Anna", "first"), Add("Bo", server));
        loki.Client.Create("id of Anna", Duel);
        Wait(1);
        Assert.Equal("id of Anna", Meet(bo));
        bo.Room.Avoid();
        Assert.Equal("Hut", Meet(bo));
        bo.Client.LeaveRoom();
        anna.Client.Create("Hall", Duel);
        Wait(1);
        Assert.Equal("Hall", Meet(bo));
        anna.Client.LeaveRoom();
        bo.Client.LeaveRoom();
        loki.Client.LeaveRoom();
        Wait(1);
        loki.Client.Create("Cave", Duel);
        Wait(1);
        Assert.Equal("Cave", Meet(bo));
    }

    /// <summary>
    /// Loki opens one room after the other, each without a battle. Bo's next random joins avoid him, and find Anna. But nobody avoids a friend.
    /// </summary>
    [Theory]
    [InlineData("first", false, "Hall")]
    [InlineData("second", false, "Hall")]
    [InlineData("first", true, "Cave 3")]
    public void WhoeverKeepsOpeningRoomsWithoutABattleIsAvoided(string server, bool isFriend, string next)
    {
        var (loki, anna, bo) = (Add("Loki", "first"), Add("Anna", "first"), Add("Bo", server));
        bo.Room.IsFriend = id => isFriend && id == "id of Loki";
        for (var cave = 1; cave <= 3; cave++)
        {
            loki.Client.LeaveRoom();
            Wait(1);
            loki.Client.Create($"Cave {cave}", Duel);
            Wait(1);
            if (cave == 3)
                anna.Client.Create("Hall", Duel);
            Wait(1);
            Assert.Equal(cave < 3 ? $"Cave {cave}" : next, Meet(bo));
            if (cave < 3)
                Assert.True(bo.Room.Avoid());
        }
    }

    /// <summary>Several hostile players may have opened all rooms there are. So the search ends at some point, but the next one begins afresh.</summary>
    [Fact]
    public void NobodyLeavesOneRoomWithoutABattleAfterTheOtherForEver()
    {
        var bo = Add("Bo", "first");
        for (var cave = 1; cave <= 6; cave++)
        {
            Add($"Loki {cave}", "first").Client.Create($"Cave {cave}", Duel);
            Wait(1);
            Assert.Equal($"Cave {cave}", Meet(bo));
            Assert.Equal(cave != 5, bo.Room.Avoid());
            if (cave == 5)
                Wait(120);
        }
    }

    /// <summary>Returns the room that the player's next random join leads to.</summary>
    string Meet(Islander player)
    {
        player.Client.LeaveRoom();
        Wait(1);
        player.Client.JoinRandom("Hut", Duel with { MaxPlayers = 3 }, "Tier");
        Wait(1);
        return player.Room.Name;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PlayersWhoAskForANewRoomAtTheSameMomentMeet(bool areStrangers)
    {
        var (anna, bo) = (Add("Anna", "first"), Add("Bo", "second"));
        foreach (var player in new[] { anna, bo })
        {
            if (areStrangers)
                player.Client.JoinRandom($"{player.Client.Nick}'s", Duel, "Tier");
            else
                player.Client.JoinOrCreate("Hall", Duel);
        }
        Wait(1);
        Assert.Equal(2, anna.Room.Players.Count);
        Assert.Equal(2, bo.Room.Players.Count);
    }

    /// <summary>
    /// Players who ask for the same room on different servers must meet, although each server only learns later who has joined the other one.
    /// </summary>
    [Fact]
    public void WhoAsksForARoomByNameMeetsThereHoweverFullTheServersAre()
    {
        List<Islander> players = [.. Enumerable.Range(0, 8).SelectMany(room => (Islander[])[Add($"Anna {room}", "first"), Add($"Bo {room}", "second")])];
        for (var i = 0; i < 110; i++)
            new Intruder(() => new LocalConnection(servers["first"], $"{i}")).Enter(intoRoom: true);
        for (var i = 0; i < players.Count; i++)
            players[i].Client.JoinOrCreate($"Hall {i / 2}", Duel);
        Wait(1);
        Assert.All(players, player => Assert.Equal(2, player.Room.Players.Count));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoIsSentToADeadServerGetsAnAnswerFromAnother(bool seemsAlive)
    {
        var (anna, bo) = (Add("Anna", "first"), Add("Bo", "second"));
        anna.Client.Create("Hall", Duel);
        Wait(2);
        anna.Die();
        dead.Add("first");
        silence.Server = seemsAlive ? "first" : "";
        bo.Client.JoinRandom("Hut", Duel, "Tier");
        Wait(seemsAlive ? 6 : 1);
        Assert.Equal(!seemsAlive, silence.IsOpen);
        Assert.Equal(["joined"], bo.Story);
        Assert.Equal("Hut", bo.Room.Name);
        bo.Client.LeaveRoom();
        Wait(6);
        Assert.Empty(bo.Client.Rooms);
    }

    [Fact]
    public void ANewRoomOpensWhereThereIsRoom()
    {
        for (var i = 0; i < 110; i++)
            new Intruder(() => new LocalConnection(servers["first"], $"{i}")).Enter(intoRoom: true);
        var anna = Add("Anna", "first");
        anna.Client.Create("Hall", Duel);
        Wait(1);
        Assert.True(anna.Room.IsJoined);
        Assert.Equal("Players: 1, rooms: 1", servers["second"].Status);
    }

    /// <summary>A server that accepts connections and says nothing.</summary>
    sealed class Silence : IConnection
    {
        public string Server { get; set; } = "";
        public bool IsOpen { get; private set; } = true;

        public void Send(byte[] message)
        {
        }

        public bool TryReceive([MaybeNullWhen(false)] out byte[] message)
        {
            message = null;
            return false;
        }

        public void Close() => IsOpen = false;
    }

    /// <summary>For a while, the other server believes that the player is still in the room, on another machine.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(13)]
    public void WhoeverLosesTheLineAndTheRoomIsLetInByAnotherServer(double seconds)
    {
        var anna = Add("Anna", "first");
        anna.Client.Create("Hall", Duel);
        Wait(1);
        anna.Cable.IsCut = true;
        anna.Client.LeaveRoom();
        Wait(seconds);
        anna.Cable.Open = _ => new LocalConnection(servers["second"], "id of Anna");
        anna.Cable.IsCut = false;
        Wait(6);
        Assert.True(anna.Client.IsReady);
        Assert.Equal(["joined", "left"], anna.Story);
    }

    /// <summary>Six hundred accounts ask players who are offline for friendship. The other server hears of it twice a second.</summary>
    [Fact]
    public void MuchNewsHoldsUpNoOtherServer()
    {
        for (var asked = 0; asked < 35_000; asked++)
            servers["first"].Tell($"{asked % 58}", new News(News.Friends, "LOKI_666"));
        var description = servers["first"].Describe();
        double Learn()
        {
            var start = Stopwatch.GetTimestamp();
            servers["second"].Learn(new("first", description));
            return Stopwatch.GetElapsedTime(start).TotalSeconds;
        }
        // The first time, the server has nothing to compare with.
        var quick = Learn();
        Assert.InRange(Enumerable.Range(0, 3).Min(_ => Learn()), 0, 10 * quick);
    }

    [Fact]
    public void APlayerIsOnOneServerOnlyAndHearsNewsThereOnce()
    {
        var (former, anna) = (Add("Anna", "first"), Add("Anna", "second"));
        List<News> heard = [];
        anna.Client.NewsCame += heard.Add;
        servers["first"].Tell("id of Anna", new News(News.Invitation, "BO_1001", "Hall"));
        Wait(8);
        Assert.Equal("disconnected: TakenOver", former.Story[^1]);
        Assert.True(anna.Client.IsReady);
        Assert.Equal(("BO_1001", "Hall"), (Assert.Single(heard).From, heard[0].Room));

        // A machine that returns late doesn't end the player's battle on another server.
        anna.Client.Create("Hall", Duel);
        Wait(20);
        former.Client.Connect("Skirmora", "1.0");
        Wait(2);
        Assert.Equal((Line.Alone, true), (former.Client.Line, anna.Room.IsJoined));
    }
}
