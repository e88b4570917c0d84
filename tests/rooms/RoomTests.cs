using System.Numerics;

namespace Skirmora.Rooms.Tests;

public class RoomTests
{
    readonly Island island = new();

    [Fact]
    public void PropertiesAreThereAtOnceAndEndUpTheSame()
    {
        var players = new[] { "Anna", "Bo", "Cleo" }.Select(island.Join).ToArray();
        var random = new Random(ByHand.Read("SEED", 5));
        var moods = new Value[3];
        for (var i = 0; i < 500; i++)
        {
            var who = random.Next(3);
            var player = players[who];
            player.Client.LocalPlayer.Properties["Mood"] = moods[who] = i % 7 == 0 ? default : i;
            Assert.Equal(moods, players.Select(one => one.Client.LocalPlayer.Properties["Mood"]));
            if (player.Room.IsMaster)
            {
                player.Room.Properties["Wind"] = i;
                Assert.Equal(i, player.Room.Properties.Get("Wind", -1));
            }
            // Change the master while its last changes are still on their way. The new master's changes must come after them.
            if (i % 20 == 0 && players.FirstOrDefault(one => one.Room.IsMaster) is { } master)
                master.Room.MakeMaster(player.Client.LocalPlayer);
            island.Wait(random.Next(4) * 0.01);
        }
        island.Wait(1);

        foreach (var player in players)
        {
            Assert.Equal(players[0].Room.Properties.All, player.Room.Properties.All);
            Assert.Equal(moods, player.Room.Players.Select(one => one.Properties["Mood"]));
        }
    }

    [Fact]
    public void WhatAPlayerTellsOnItsWayInIsKnown()
    {
        var anna = island.Join("Anna");
        var bo = island.Add("Bo");
        bo.Client.LocalPlayer.Properties["Level"] = 3;
        island.Until(() => bo.Client.IsReady);
        bo.Client.Join("Valhalla");
        bo.Client.LocalPlayer.Properties["Level"] = 4;
        island.Wait(1);
        Assert.Equal(4, anna.Room.Players[1].Properties.Get("Level", 0));
    }

    [Fact]
    public void TheMapComesBeforeEverythingElse()
    {
        var anna = island.Join("Anna");
        var early = island.Join("Early");
        anna.Room.LoadMap("Fjord");
        anna.Room.Objects.Make("Army", default);
        early.LoadsSlowly = true;

        var late = island.Add("Late");
        late.LoadsSlowly = true;
        island.Until(() => late.Client.IsReady);
        late.Client.Join("Valhalla");
        island.Wait(20);
        Assert.Equal(["loads Fjord"], late.Story);
        Assert.False(late.Room.IsJoined);

        late.FinishLoading();
        early.FinishLoading();
        island.Wait(1);
        Assert.Equal(["loads Fjord", "joined", "creates Army", "Army knows "], late.Story);
        Assert.Equal(["joined", "loads Fjord", "creates Army", "Army knows ", "Late came"], early.Story);
    }

    [Fact]
    public void AnObjectIsTheSameForItsMakerAndForThoseWhoComeLater()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        Value[] about = [7, (byte)8, true, 0.5f, "Æsir", new Vector2(1, 2), new Vector3(3, 4, 5), new byte[] { 6 }, new[] { -7, 8 }];
        var made = anna.Room.Objects.Make(group: 3, belongsToRoom: false, "Army", new Vector3(1, 0, 2), about)!;
        // Cleo joins later, so she only receives the first and the third call: those are stored for newcomers.
        made.Call("Say", To.AllAndLater, "first");
        made.Call("Say", To.All, "missed");
        made.Call("Order", To.OthersAndLater, "second");
        island.Wait(1);
        var cleo = island.Join("Cleo");

        Assert.True(made.IsMine);
        foreach (var copy in new[] { bo.Find(made), cleo.Find(made) })
        {
            Assert.Equal(about, copy.Values);
            Assert.Equal(
                (made.Position, made.Group, made.MadeAt, made.Maker, "Anna", false),
                (copy.Position, copy.Group, copy.MadeAt, copy.Maker, copy.Owner!.Nick, copy.IsMine));
        }
        Assert.Equal(["Anna: first", "owner: second"], cleo.Story[^2..]);

        made.Destroy();
        island.Wait(1);
        Assert.All([anna, bo, cleo], player => Assert.Equal("Army is gone", player.Story[^1]));
        Assert.Empty(island.Join("Dag").Objects);
    }

    [Fact]
    public void OnlyWhoMaySpeakIsHeard()
    {
        var (anna, bo, cleo) = (island.Join("Anna"), island.Join("Bo"), island.Join("Cleo"));
        // Anna is the master, but somebody else may be the next one, who wouldn't listen either.
        anna.Room.Objects.Make("Army", default)!.Call("Order", To.Master, "Anna");
        Assert.DoesNotContain("owner: Anna", anna.Story);
        Assert.Equal("Order isn't sent: this call only counts To.All or To.Others.", Assert.Single(anna.Dropped));
        anna.IsRude = true;
        var army = bo.Room.Objects.Make("Army", default)!;
        bo.IsRude = true;
        var horde = bo.Room.Objects.Make("Horde", default)!;
        island.Wait(1);
        cleo.Story.Clear();

        foreach (var name in new[] { "Rule", "Order", "Say" })
        {
            anna.Find(horde).Call(name, To.Others, "Anna");
            bo.Find(horde).Call(name, To.Others, "Bo");
        }
        island.Wait(1);
        Assert.Equal(["master: Anna", "Anna: Anna", "owner: Bo", "Bo: Bo"], cleo.Story);
        Assert.Equal(2, cleo.Dropped.Count);

        // What only Cleo hears could make her see another battle than the others do.
        anna.Find(horde).Call("Rule", cleo.Client.LocalPlayer, "Anna");
        bo.Find(horde).Call("Order", cleo.Client.LocalPlayer, "Bo");
        island.Wait(1);
        Assert.Equal((4, 4), (cleo.Story.Count, cleo.Dropped.Count));

        // Only the master may call "Rule", so Bo's own client neither sends nor runs this call.
        army.Call("Rule", To.All, "Bo");
        island.Wait(1);
        Assert.Equal(4, cleo.Dropped.Count);
        Assert.DoesNotContain("master: Bo", bo.Story);

        Assert.Null(bo.Room.Objects.MakeForRoom("Bot", default));
    }

    [Fact]
    public void ACallToAllRunsAtOnceAndWithTheTypesThatWereDeclared()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        List<string> heard = [];
        anna.Prepare = bo.Prepare = made =>
        {
            made.Receive("Nothing", From.Owner, () => heard.Add("nothing"));
            made.Receive<Vector2, byte, bool>("Jump", From.Owner, (to, high, twice) => heard.Add($"{to} {high} {twice}"));
        };
        var army = anna.Room.Objects.Make("Army", default)!;
        army.Call("Jump", To.All, new Vector2(1, 2), (byte)3, true);
        Assert.Equal(["<1, 2> 3 True"], heard);
        army.Call("Nothing", To.All);
        island.Wait(1);
        Assert.Equal(["<1, 2> 3 True", "nothing", "<1, 2> 3 True", "nothing"], heard);

        army.Call("Jump", To.Others, new Vector2(1, 2), 3, true);
        army.Call("Jump", To.Others, new Vector2(1, 2), (byte)3, true, 4);
        army.Call("Jump", To.Others, new Vector2(float.NaN, 2), (byte)3, true);
        island.Wait(1);
        Assert.Equal(4, heard.Count);
        Assert.Equal(3, bo.Dropped.Count);
    }

    [Fact]
    public void OwnersStreamTwiceASecondInOneMessage()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        Dictionary<int, int> read = [];
        anna.Prepare = made => made.Stream(state => state.Add(made.Id), _ => Assert.Fail("The owner reads nothing."));
        bo.Prepare = made => made.Stream(_ => Assert.Fail("Only the owner writes."), state =>
        {
            Assert.Equal(made.Id, state[0].Or(0));
            read[made.Id] = read.GetValueOrDefault(made.Id) + 1;
        });
        for (var i = 0; i < 20; i++)
            anna.Room.Objects.Make("Swarm", default);
        island.Wait(1);
        read.Clear();
        var sent = anna.Client.Traffic.MessagesOut;
        island.Wait(10);
        Assert.Equal(20, read.Count);
        Assert.All(read.Values, times => Assert.Equal(20, times));
        Assert.Equal(30, anna.Client.Traffic.MessagesOut - sent);
    }

    [Fact]
    public void WhatEveryPeerHasByItselfCanTalkToo()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        List<string> heard = [];
        SharedObject PlaceGate(Islander player)
        {
            var gate = player.Room.Objects.Place(4);
            gate.Receive("Knock", From.Anybody, () => heard.Add($"a knock at {player.Client.Nick}'s gate"));
            return gate;
        }
        PlaceGate(bo);
        PlaceGate(anna).Call("Knock", To.AllAndLater);
        foreach (var number in new[] { 4, -1, ObjectIds.Block })
            Assert.Throws<ArgumentException>(() => bo.Room.Objects.Place(number));
        island.Wait(1);

        // Cleo comes while Anna is still here, and Dag after she has left.
        foreach (var name in new[] { "Cleo", "Dag" })
        {
            var late = island.Add(name);
            PlaceGate(late);
            island.Until(() => late.Client.IsReady);
            late.Client.Join("Valhalla");
            island.Wait(1);
            anna.Client.LeaveRoom();
            island.Wait(1);
        }
        Assert.Equal(["a knock at Anna's gate", "a knock at Bo's gate", "a knock at Cleo's gate"], heard);
    }

    [Fact]
    public void IdsAreNeverGivenTwice()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        HashSet<int> ids = [];
        foreach (var objects in new[] { anna.Room.Objects, bo.Room.Objects })
        {
            for (var i = 0; i < 300; i++)
            {
                Assert.True(ids.Add(objects.ReserveId()));
                Assert.True(ids.Add(objects.Make("Army", default)!.Id));
            }
        }
        Assert.All(ids, id => Assert.True(id > ObjectIds.MaxActor));
    }

    [Fact]
    public void AnIdThatIsGivenBackCanBeHadAgain()
    {
        var objects = island.Join("Anna").Room.Objects;
        var ids = Enumerable.Range(1, ObjectIds.Block - 1).Select(_ => objects.ReserveId()).ToArray();
        Assert.Throws<InvalidOperationException>(() => objects.ReserveId());
        objects.ReleaseId(ids[7]);
        Assert.Equal(ids[7], objects.ReserveId());
    }

    [Fact]
    public void ARefusedObjectIsNotThere()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        Assert.Null(anna.Room.Objects.Make("Forbidden", default));
        island.Wait(1);
        Assert.Empty(bo.Objects);
        Assert.Empty(island.Join("Cleo").Dropped);
    }

    [Fact]
    public void WhatAMasterMadeAgainstTheRulesGoesWithIt()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        anna.AllowsAll = true;
        anna.Room.Objects.MakeForRoom("Forbidden", default);
        island.Wait(1);
        Assert.Empty(bo.Objects);
        anna.Client.LeaveRoom();
        island.Wait(1);
        Assert.Empty(island.Join("Cleo").Dropped);
    }

    [Fact]
    public void AFaultHoldsUpNothingThatFollows()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        List<string> faults = [];
        bo.Client.Failed = fault => faults.Add(fault.Message);
        bo.Prepare = made =>
        {
            if (made.Values.Count == 1)
                throw new InvalidOperationException("made");
            made.Receive("Fail", From.Owner, () => throw new InvalidOperationException("called"));
        };
        var army = anna.Room.Objects.Make("Army", default)!;
        anna.Room.Objects.Make("Army", default, true);
        army.Call("Fail", To.Others);
        army.Call("Say", To.Others, "still here");
        island.Wait(2 * island.Delay + 0.03);
        Assert.Equal(["made", "called"], faults);
        Assert.Equal("Anna: still here", bo.Story[^1]);
        Assert.Equal(["Army "], bo.Objects);
    }

    [Fact]
    public void ARoomKeepsItsMap()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        anna.Room.LoadMap("Fjord");
        anna.Room.LoadMap("Geysir");
        anna.Room.MakeMaster(anna.Room.Players[1]);
        island.Wait(1);
        bo.Room.LoadMap("Geysir");
        island.Wait(1);
        foreach (var player in new[] { anna, bo, island.Join("Cleo") })
            Assert.Equal("loads Fjord", player.Story.Single(line => line.StartsWith("loads")));
    }
}
