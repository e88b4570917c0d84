namespace Skirmora.Rooms.Tests;

/// <summary>What everybody at one address can do together. They may be a school, or one person with many accounts.</summary>
public class HomeTests
{
    readonly Island island = new() { Places = 10_000 };

    /// <summary>A peer that enters a room, and confirms whatever it is sent.</summary>
    sealed class Account(Island island, string name, string home, string room)
    {
        readonly MessageWriter writer = new();
        LocalConnection? line;
        int received;

        /// <summary>How many messages it was sent.</summary>
        public int Heard { get; private set; }

        public bool IsInside => line is { IsOpen: true };

        public Account Enter()
        {
            (line, received) = (new(island.Service, name, home), 0);
            Say(writer.Start(ClientMessage.Hello).Number(RoomService.FormerProtocol).Text("Skirmora").Text("1.0"));
            new EnterRequest(EnterKind.JoinOrCreate, room, new(), "Loki", new Dictionary<string, Value>()).Write(writer);
            Say(writer);
            return this;
        }

        void Say(MessageWriter message) => line!.Send(message.Finish());

        public void Make(int id) => Say(writer.Start(ClientMessage.Make).Double(0).Number(id).Text("").Vector(default).Byte(0).Bool(false).Values([]));

        /// <summary>Makes a call that the room keeps for newcomers.</summary>
        public void Call(int id)
        {
            To.OthersAndLater.Write(writer.Start(ClientMessage.Call));
            Say(writer.Double(0).Number(id).Int(1).Values([]));
        }

        public void Destroy(int id) => Say(writer.Start(ClientMessage.Destroy).Number(id));

        public void Live()
        {
            for (; line!.TryReceive(out var message); Heard++)
                received += Link.IsCounted(message) ? 1 : 0;
            Say(writer.Start(ClientMessage.Ping).Number(received).Double(0));
        }
    }

    /// <summary>They ask to destroy what isn't theirs. Each time, the room tells them again all that it has stored about it: thousands of messages.</summary>
    [Fact]
    public void AHundredAccountsMakeTheServerDoNoMoreThanASchool()
    {
        var army = ObjectIds.Of(1, 0);
        Account[] lokis = [.. Enumerable.Range(0, 100).Select(i => new Account(island, $"Loki {i}", "here", $"Hut {i / 8}").Enter())];
        foreach (var (i, loki) in lokis.Index())
        {
            if (i % 8 == 0)
                loki.Make(army);
            for (var calls = 0; calls < 450; calls++)
                loki.Call(army);
            island.Wait(0.1);
            Array.ForEach(lokis, other => other.Live());
        }
        var (anna, bo) = (island.Join("Anna", "here"), island.Join("Bo", "here"));
        var before = lokis.Sum(loki => loki.Heard);
        for (var tenth = 0; tenth < 100; tenth++)
        {
            foreach (var (i, loki) in lokis.Index())
            {
                if (!loki.IsInside && (i + tenth) % 5 == 0)
                    loki.Enter();
                for (var wishes = 0; wishes < 35 && i % 8 > 0; wishes++)
                    loki.Destroy(army);
                loki.Live();
            }
            island.Wait(0.1);
        }
        // 25 battles need some 12,000 messages a second.
        Assert.InRange(lokis.Sum(loki => loki.Heard) - before, 0, 500_000);
        Assert.DoesNotContain("left", anna.Story.Concat(bo.Story));
    }

    /// <summary>They enter one after the other, and each shouts until it is thrown out. Anna's connection is silent meanwhile.</summary>
    [Fact]
    public void AHundredAccountsInTurnDriveNobodyOut()
    {
        var (anna, bo) = (island.Join("Anna", "home of Anna"), island.Join("Bo", "home of Bo"));
        anna.Cable.IsCut = true;
        for (var i = 0; i < 100; i++)
        {
            var loki = new Intruder(() => new LocalConnection(island.Service, $"Loki {i}", "here"));
            loki.Enter(intoRoom: true);
            loki.Shout(messages: 100);
            loki.Leave();
            island.Wait(0.08);
        }
        anna.Cable.IsCut = false;
        island.Wait(5);
        Assert.DoesNotContain("left", anna.Story.Concat(bo.Story));
    }

    /// <summary>There are 25 battles at once. Then the school's line is silent for ten seconds.</summary>
    [Fact]
    public void ASchoolPlaysBehindOneAddress()
    {
        List<(Islander Player, SharedObject Army)> school = [];
        for (var i = 0; i < 200; i++)
        {
            var player = island.Add($"{i}", home: "school");
            island.Until(() => player.Client.IsReady);
            player.Client.JoinOrCreate($"Hall {i / 8}", new RoomOptions());
            island.Until(() => player.Room.IsJoined);
            school.Add((player, player.Room.Objects.Make("Army", default)!));
        }
        for (var tenth = 0; tenth < 400; tenth++)
        {
            foreach (var (player, army) in school)
            {
                player.Cable.IsCut = tenth is > 200 and < 340;
                // As much as in a busy battle, in which the master says five times as much as the others.
                for (var calls = player.Room.IsMaster ? 2 : tenth % 3 == 0 ? 1 : 0; calls > 0; calls--)
                    army.Call("Say", To.Others, new byte[40]);
            }
            island.Wait(0.1);
        }
        island.Wait(2);
        Assert.All(school, one => Assert.DoesNotContain("left", one.Player.Story));
    }

    /// <summary>One address can have three of these hundred places. Its own players make space for a fourth, but nobody has to leave a battle.</summary>
    [Theory]
    [InlineData("crowd", "Hall 1", "Hall 1", false)]
    [InlineData("crowd", "Hall 1", "Hall 2", true)]
    [InlineData("elsewhere", "Hall 1", "Hall 1", true)]
    public void NoAddressTakesAllPlaces(string from, string first, string others, bool getsIn)
    {
        var server = new Island { Places = 100 };
        Account[] crowd = [.. Enumerable.Range(0, 3).Select(i => new Account(server, $"{i}", "crowd", i == 0 ? first : others).Enter())];
        Assert.Equal(getsIn, new Account(server, "Anna", from, "Hall 3").Enter().IsInside);
        Assert.Equal(from != "crowd" || !getsIn, crowd[0].IsInside);
        Assert.True(crowd[1].IsInside && crowd[2].IsInside);
    }
}
