namespace Skirmora.Rooms.Tests;

/// <summary>What everybody at one address can do together. They may be a school, or one person with many accounts.</summary>
public class HomeTests
{
    Island island = new() { Places = 10_000 };

    Intruder At(string home, string account) => new(() => new LocalConnection(island.Service, account, home));

    /// <summary>They ask to destroy what isn't theirs. Each time, the room tells them again all that it has stored about it: thousands of messages.</summary>
    [Fact]
    public void AHundredAccountsMakeTheServerDoNoMoreThanASchool()
    {
        var army = ObjectIds.Of(1, 0);
        Intruder[] lokis = [.. Enumerable.Range(0, 100).Select(i => At("here", $"Loki {i}"))];
        foreach (var (i, loki) in lokis.Index())
        {
            loki.Enter($"Hut {i / 8}");
            if (i % 8 == 0)
                loki.Make(army);
            for (var calls = 0; calls < 450; calls++)
                loki.CallForLater(army);
            island.Wait(0.1);
            Array.ForEach(lokis[..i], other => other.Confirm());
        }
        var (anna, bo) = (island.Join("Anna", "here"), island.Join("Bo", "here"));
        var before = lokis.Sum(loki => loki.Heard);
        for (var tenth = 0; tenth < 100; tenth++)
        {
            foreach (var (i, loki) in lokis.Index())
            {
                if (!loki.IsInside && (i + tenth) % 5 == 0)
                    loki.Enter($"Hut {i / 8}");
                for (var wishes = 0; wishes < 35 && i % 8 > 0; wishes++)
                    loki.Destroy(army);
                loki.Confirm();
            }
            island.Wait(0.1);
        }
        // A busy server sends as much in three seconds. Without limits, it would be a billion.
        Assert.InRange(lokis.Sum(loki => loki.Heard) - before, 0, 1_500_000);
        Assert.DoesNotContain("left", anna.Story.Concat(bo.Story));
    }

    /// <summary>They enter one after the other, and each shouts until it has to wait. Anna's connection is silent meanwhile.</summary>
    [Fact]
    public void AHundredAccountsInTurnDriveNobodyOut()
    {
        var (anna, bo) = (island.Join("Anna", "home of Anna"), island.Join("Bo", "home of Bo"));
        anna.Cable.IsCut = true;
        for (var i = 0; i < 100; i++)
        {
            var loki = At("here", $"Loki {i}");
            loki.Enter(intoRoom: true);
            loki.Shout(messages: 100);
            loki.Leave();
            island.Wait(0.08);
        }
        anna.Cable.IsCut = false;
        island.Wait(5);
        Assert.DoesNotContain("left", anna.Story.Concat(bo.Story));
    }

    /// <summary>At the address from which Anna leads a battle, 290 accounts say as much as they can at once. Bo hears her all the time.</summary>
    [Fact]
    public void WhoeverShoutsSilencesNobodyAtTheSameAddress()
    {
        var (anna, bo) = (island.Join("Anna", "here"), island.Join("Bo", "elsewhere"));
        var army = anna.Room.Objects.Make("Army", default)!;
        Intruder[] lokis = [.. Enumerable.Range(0, 290).Select(i => At("here", $"Loki {i}"))];
        foreach (var (i, loki) in lokis.Index())
            loki.Enter($"Hut {i / 8}");
        for (var said = 0; said < 100; said++)
        {
            if (said == 30)
                Array.ForEach(lokis, loki => loki.Shout(messages: 3));
            army.Call("Say", To.Others, $"{said}".PadLeft(1500));
            island.Wait(0.12);
            Assert.EndsWith($" {said}", bo.Story[^1]);
        }
    }

    /// <summary>Cleo can join a friend's battle and speak there, although others from her address shout, or have shouted and left.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverShoutsKeepsNobodyOut(bool areGone)
    {
        var anna = island.Join("Anna", "elsewhere");
        Intruder[] lokis = [At("here", "Loki"), At("here", "Hela")];
        foreach (var loki in lokis)
        {
            loki.Enter(intoRoom: true);
            loki.Shout(messages: 8);
            if (areGone)
                loki.Enter(intoRoom: false);
        }
        var cleo = island.Join("Cleo", "here");
        cleo.Room.Objects.Make("Army", default)!.Call("Say", To.Others, "hello");
        island.Wait(0.5);
        Assert.Contains("Cleo: hello", anna.Story);
    }

    /// <summary>
    /// Ten accounts at one address want to enter Anna's room, and get all seats but two, of which one is hers. So her friend Bo finds one. Cleo, at the same
    /// address as the ten, plays elsewhere, and her game isn't told that it could still follow her friend Anna.
    /// </summary>
    [Theory]
    [InlineData(8, 6)]
    [InlineData(6, 4)]
    [InlineData(3, 1)]
    public void NobodyTakesAllSeatsOfAnothersRoom(int seats, int taken)
    {
        island.Service.FriendsOf = (_, tell) => tell(new HashSet<string> { "id of Anna" });
        var anna = island.Join("Anna", "home of Anna");
        anna.Room.Change(isOpen: true, isVisible: true, seats);
        island.Wait(0.1);
        for (var i = 0; i < 10; i++)
            At("here", $"Loki {i}").Enter(intoRoom: true);
        island.Wait(0.1);
        Assert.Equal(1 + taken, anna.Room.Players.Count);

        var cleo = island.Add("Cleo", home: "here");
        island.Until(() => cleo.Client.IsReady);
        cleo.Client.JoinRandom("Hut", new RoomOptions());
        island.Until(() => cleo.Room.IsJoined);
        cleo.Client.FindFriends(["id of Anna"]);
        island.Wait(1);
        Assert.Equal(("Hut", false), (cleo.Room.Name, cleo.Client.Rooms.Single(room => room.Name == "Valhalla").IsOpen));
        island.Join("Bo", "home of Bo");
        Assert.Equal("Bo", anna.Room.Players[^1].Nick);
    }

    /// <summary>
    /// There are 38 battles at once. Then the hostel's line is silent for thirteen seconds. In the end, all leave at once. Meanwhile, a thousand
    /// accounts at ten other addresses ask for long answers, or talk to each other in pairs, and confirm nothing, on a server with 512 MB.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AHostelPlaysBehindOneAddress(bool areInPairs)
    {
        const int Memory = 128 << 20;
        island = new() { Places = 10_000, Memory = Memory };
        List<(Islander Player, SharedObject Army)> hostel = [];
        for (var i = 0; i < 300; i++)
        {
            var player = island.Add($"{i}", home: "hostel");
            island.Until(() => player.Client.IsReady);
            player.Client.JoinOrCreate($"Hall {i / 8}", new RoomOptions());
            island.Until(() => player.Room.IsJoined);
            hostel.Add((player, player.Room.Objects.Make("Army", default)!));
        }
        // On a full server, everybody who leaves a battle is sent a long list of rooms.
        Intruder[] others = [.. Enumerable.Range(0, 400).Select(i => At($"{i}", $"Loki {i}"))];
        foreach (var (i, loki) in others.Index())
            loki.OpenLoudRoom($"Hut {i}", texts: 1);
        Intruder[] greedy = [.. Enumerable.Range(0, 1000).Select(i => At($"den {i % 10}", $"Hela {i}"))];
        for (var tenth = 0; tenth < 400; tenth++)
        {
            if (tenth % 10 == 0)
                Array.ForEach(others, loki => loki.Confirm());
            foreach (var (i, hela) in greedy.Index().Where(_ => tenth % 8 == 0))
            {
                if (!hela.IsInside)
                    hela.Enter($"Den {i / (areInPairs ? 2 : 8)}");
                if (areInPairs)
                    hela.Shout(messages: 3);
                else
                    hela.AskForLongAnswer();
            }
            foreach (var (player, army) in hostel)
            {
                player.Cable.IsCut = tenth is > 200 and < 340;
                // More than in a busy battle, in which the master says six times as much as the others.
                for (var calls = player.Room.IsMaster ? 3 : tenth % 2 == 0 ? 1 : 0; calls > 0; calls--)
                    army.Call("Say", To.Others, new byte[40]);
            }
            island.Wait(0.1);
        }
        Assert.All(hostel, one => Assert.DoesNotContain("left", one.Player.Story));
        Assert.InRange(greedy.Where(hela => hela.IsInside).Sum(hela => (long)hela.Unconfirmed), Memory / 2, Memory);
        hostel.ForEach(one => one.Player.Client.LeaveRoom());
        island.Wait(2);
        Assert.All(hostel, one => Assert.Equal("left", one.Player.Story[^1]));
        Assert.InRange(hostel[0].Player.Client.Rooms.Count, 350, 1000);
    }

    /// <summary>Hundreds of accounts at 27 addresses close their rooms together. Bo still learns at once of the one that Anna opens then.</summary>
    [Fact]
    public void WhoeverClosesManyRoomsHidesNoOthers()
    {
        var (anna, bo) = (island.Add("Anna", home: "home of Anna"), island.Add("Bo", home: "home of Bo"));
        Intruder[] lokis = [.. Enumerable.Range(0, 810).Select(i => At($"den {i % 27}", $"Loki {i}"))];
        foreach (var (i, loki) in lokis.Index())
            loki.Enter($"{i}".PadLeft(Limits.NameBytes));
        for (var second = 0; bo.Client.Rooms.Count < lokis.Length; second++)
        {
            Assert.InRange(second, 0, 20);
            Array.ForEach(lokis, loki => loki.Confirm());
            island.Wait(1);
        }
        Array.ForEach(lokis, loki => loki.Enter("Hut"));
        island.Wait(1);
        anna.Client.Create("Hall", new RoomOptions());
        island.Wait(2);
        Assert.Contains("Hall", bo.Client.Rooms.Select(room => room.Name));
    }

    /// <summary>Four hundred accounts at four addresses have their rooms keep as much as they can. That would be far too much, so some lose theirs.</summary>
    [Fact]
    public void WhoeverFillsRoomsDoesntFillTheMemory()
    {
        const int Memory = 10 << 20;
        island = new() { Memory = Memory };
        var anna = island.Join("Anna", "elsewhere");
        Intruder[] lokis = [.. Enumerable.Range(0, 400).Select(i => At($"den {i % 4}", $"Loki {i}"))];
        foreach (var (i, loki) in lokis.Index())
        {
            loki.Enter($"Hut {i}");
            for (var made = 0; made < 450; made++)
                loki.Make(ObjectIds.Of(1, made));
            loki.Confirm();
        }
        Assert.InRange(lokis.Count(loki => loki.IsInside) * Limits.Memory, Memory / 2, Memory * 5 / 4);
        Assert.True(anna.Room.IsJoined);
    }

    /// <summary>
    /// When an address has all the places that it can have, its own players make space for another. But nobody has to leave a battle, even if the connection
    /// there has just been lost.
    /// </summary>
    [Theory]
    [InlineData("here", "Hall 0", false, false)]
    [InlineData("here", "Hall 0", true, false)]
    [InlineData("here", "Hut", false, true)]
    [InlineData("elsewhere", "Hall 0", false, true)]
    public void NoAddressTakesAllPlaces(string from, string first, bool areCutOff, bool getsIn)
    {
        // These have left, so they take up no places.
        for (var i = 0; i < 5; i++)
        {
            var gone = At("here", $"Hela {i}");
            gone.Enter(intoRoom: false);
            gone.Leave();
        }
        Intruder[] crowd = [.. Enumerable.Range(0, Limits.PlacesOfHome).Select(i => At("here", $"Loki {i}"))];
        foreach (var (i, loki) in crowd.Index())
            loki.Enter(i == 0 ? first : $"Hall {i / 8}");
        if (areCutOff)
            Array.ForEach(crowd, loki => loki.Leave());
        var anna = At(from, "Anna");
        anna.Enter("Valhalla");
        Assert.Equal(getsIn, anna.IsInside);
        if (areCutOff)
            Array.ForEach(crowd, loki => loki.Resume());
        Assert.Equal(first != "Hut", crowd[0].IsInside);
        Assert.All(crowd[1..], loki => Assert.True(loki.IsInside));
    }
}
