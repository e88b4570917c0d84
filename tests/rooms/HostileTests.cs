using System.Diagnostics;

namespace Skirmora.Rooms.Tests;

// Not in parallel, because one of these tests measures the memory of this process.
[CollectionDefinition(nameof(HostileTests), DisableParallelization = true)]
[Collection(nameof(HostileTests))]
public class HostileTests
{
    readonly Island island = new();

    /// <summary>
    /// An intruder that knows the protocol sends real messages in any order, some with bytes changed, cut short, lengthened or far too big. When it is
    /// thrown out, it comes back.
    /// </summary>
    [Fact]
    public void AHundredThousandBadMessagesTroubleNobody()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        var army = anna.Room.Objects.Make("Army", default)!;
        island.Wait(1);
        var random = new Random(ByHand.Read("SEED", 11));
        var good = Mischief.TrueMessages();
        // Each time with another account, because one alone would soon have to wait.
        var accounts = 0;
        var loki = new Intruder(() => new LocalConnection(island.Service, $"Loki {accounts++}"));
        var heard = 0;
        long memory = 0;

        for (var i = 0; i < 100_000; i++)
        {
            if (!loki.IsInside)
                loki.Enter(random.Next(3) > 0);
            loki.Send(Mischief.Spoil(good[random.Next(good.Count)], random));
            if (i % 100 == 0)
            {
                army.Call("Say", To.Others, $"{heard++}");
                island.Wait(0.1);
                // Delete the players' notes about the intruder, which would look like a memory leak.
                foreach (var diary in new[] { anna.Story, anna.Dropped, bo.Story, bo.Dropped })
                    diary.RemoveAll(line => !line.StartsWith("Anna: "));
            }
            if (i == 20_000)
                memory = GC.GetTotalMemory(forceFullCollection: true);
        }
        loki.Leave();
        island.Wait(20);

        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - memory, long.MinValue, 1_000_000);
        Assert.True(loki.Expulsions > 10_000, $"Thrown out {loki.Expulsions} times.");
        Assert.Equal(Enumerable.Range(0, heard).Select(i => $"Anna: {i}"), bo.Story.Where(line => line.StartsWith("Anna: ")));
        Assert.Equal(["Anna", "Bo"], anna.Room.Players.Select(player => player.Nick));

        // The intruder may have been master for a while, and closed the room. Open it again, so that Cleo can join.
        (anna.Room.IsMaster ? anna : bo).Room.Change(isOpen: true, isVisible: true, maxPlayers: 3);
        Assert.Equal(anna.Objects, island.Join("Cleo").Objects);
    }

    /// <summary>
    /// Three hundred accounts in full rooms fall silent at the same moment, or connect to another server of the cluster. Others can be served before the next
    /// of them is taken out.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverLeavesTogetherIsTakenOutOneAfterTheOther(bool areElsewhere)
    {
        var (now, left) = (1000.0, 300);
        void Fill(RoomService server)
        {
            for (var i = 0; i < left; i++)
                new Intruder(() => new LocalConnection(server, $"Loki {i}")).Enter($"Hut {i / 10}");
        }
        var (service, other) = (new RoomService(() => now), new RoomService(() => now));
        Fill(service);
        if (areElsewhere)
        {
            now++;
            Fill(other);
            service.Learn(new("other", other.Describe()));
        }
        else
            now += 2 * Timing.Resume;
        foreach (var _ in service.UpdateInSteps())
        {
            var before = left;
            left = int.Parse(service.Status.Split(' ', ',')[1]);
            Assert.InRange(before - left, 0, 1);
        }
        Assert.Equal(0, left);
    }

    /// <summary>Three players have been silent together. While the first of them is taken out, the others are heard again.</summary>
    [Fact]
    public void WhoeverIsHeardAgainInTimeStays()
    {
        var now = 1000.0;
        var service = new RoomService(() => now);
        Intruder[] players = [.. Enumerable.Range(0, 3).Select(i => new Intruder(() => new LocalConnection(service, $"{i}")))];
        Array.ForEach(players, player => player.Enter("Hall"));
        now += Timing.Silence + 1;
        foreach (var _ in service.UpdateInSteps())
        {
            foreach (var player in players.Where(player => player.IsInside))
                player.Confirm();
        }
        Assert.Single(players, player => !player.IsInside);
    }

    [Fact]
    public void AMessageCutShortOrDrawnOutIsRefusedWhole()
    {
        island.Join("Anna");
        var reason = "";
        island.Service.Log = line => reason = line;
        var all = Mischief.TrueMessages();
        Assert.Equal(Enum.GetValues<ClientMessage>(), all.Select(message => (ClientMessage)message[0]).Distinct().Order());
        var variants = all
            .Where(message => (ClientMessage)message[0] is ClientMessage.Ping or >= ClientMessage.Enter)
            .SelectMany(message => Enumerable.Range(1, message.Length - 1).Select(length => message[..length]).Append([.. message, 0]))
            // A stream message without any content is valid, so it isn't refused.
            .Where(message => message is not [(byte)ClientMessage.Streams]);
        foreach (var message in variants)
        {
            island.Wait(0.1);
            var loki = new Intruder(island.Service);
            loki.Enter(intoRoom: true);
            loki.Send(message);
            Assert.False(loki.IsInside, Convert.ToHexString(message));
            Assert.Contains("A message ", reason);
        }
    }

    [Theory]
    [InlineData("objects")]
    [InlineData("kept calls")]
    [InlineData("properties")]
    public void WhoWantsTooMuchIsToldAndCutOff(string what)
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        var army = bo.Room.Objects.Make("Army", default)!;
        for (var i = 0; i < 10_000; i++)
        {
            if (what == "objects" && i < 1000)
                bo.Room.Objects.Make("Army", default);
            else if (what == "kept calls" && i < 1000)
                army.Call("Say", To.AllAndLater, "and");
            else if (what == "properties" && i < 100)
                bo.Client.LocalPlayer.Properties[$"{i}"] = i;
        }
        island.Wait(1);
        Assert.Equal(["left", "disconnected: LimitExceeded"], bo.Story[^2..]);
        Assert.Equal("Bo left", anna.Story[^1]);
        Assert.Empty(anna.Objects);
    }

    /// <summary>Bo says far more than he should. It arrives late, but in order, and what Cleo says doesn't wait behind it.</summary>
    [Theory]
    [InlineData(0, 6000)]
    [InlineData(10_000, 100)]
    public void WhoeverTalksTooMuchHasToWait(int bytes, int messages)
    {
        var (anna, heard) = (island.Join("Anna"), new List<string>());
        anna.Prepare = army => army.Receive("Say", From.Anybody, (string name, int number, byte[] _) => heard.Add($"{name} {number}"));
        var (bo, cleo) = (island.Join("Bo"), island.Join("Cleo"));
        var (army, other) = (bo.Room.Objects.Make("Army", default)!, cleo.Room.Objects.Make("Army", default)!);
        for (var i = 0; i < messages; i++)
            army.Call("Say", To.Others, "Bo", i, new byte[bytes]);
        island.Wait(1);
        other.Call("Say", To.Others, "Cleo", 0, Array.Empty<byte>());
        island.Wait(0.2);
        Assert.Contains("Cleo 0", heard);
        Assert.InRange(heard.Count, messages / 20, messages / 2);
        island.Wait(20);
        Assert.Equal(Enumerable.Range(0, messages).Select(i => $"Bo {i}"), heard.Where(line => line != "Cleo 0"));
        Assert.DoesNotContain("left", bo.Story);
    }

    [Theory]
    [InlineData(2, true, 0, true)] // Only the master may create objects that belong to the room, so this one is ignored.
    [InlineData(1, false, 0, false)] // An id that only Anna may assign, so the sender is cut off.
    [InlineData(2, false, float.NaN, false)]
    public void NobodyMakesWhatIsNotTheirs(int maker, bool belongsToRoom, float x, bool mayStay)
    {
        var anna = island.Join("Anna");
        var loki = new Intruder(island.Service);
        loki.Enter(intoRoom: true);
        loki.Send(new MessageWriter().Start(ClientMessage.Make).Double(island.Now).Number(ObjectIds.Of(maker, 7)).Text("Army")
            .Vector(new(x, 0, 0)).Byte(0).Bool(belongsToRoom).Values([]).Finish());
        island.Wait(1);
        Assert.Equal(mayStay, loki.IsInside);
        Assert.Empty(anna.Objects);
        Assert.Empty(island.Join("Bo").Objects);
    }

    /// <summary>Attacks strike some time after they are created. If a player could backdate one, nobody would have time to get away.</summary>
    [Fact]
    public void NobodyMadeAnythingLongAgo()
    {
        var anna = island.Join("Anna");
        var loki = new Intruder(island.Service);
        loki.Enter(intoRoom: true);
        foreach (var (number, age) in ((int[])[14, -14, 100_000]).Index())
            loki.Send(new MessageWriter().Start(ClientMessage.Make).Double(island.Now - age).Number(ObjectIds.Of(2, number)).Text("Arrows")
                .Vector(default).Byte(0).Bool(false).Values([]).Finish());
        var now = island.Now;
        island.Wait(1);
        Assert.Equal(3, anna.Room.Objects.All.Count());
        Assert.All(anna.Room.Objects.All, made => Assert.InRange(made.MadeAt, now - 1, now));
    }

    [Fact]
    public void AGuestChangesNothingThatBelongsToOthers()
    {
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        List<Value> seen = [];
        anna.Prepare = made => made.Stream(_ => { }, state => seen.AddRange(state));
        anna.Room.LoadMap("Fjord");
        anna.Room.Properties["Ready"] = true;
        var (bot, army) = (anna.Room.Objects.MakeForRoom("Bot", default)!, bo.Room.Objects.Make("Army", default)!);
        island.Wait(1);
        var loki = new Intruder(island.Service);
        loki.Enter(intoRoom: true);
        var message = new MessageWriter();
        loki.Send(message.Start(ClientMessage.HandOverMaster).Number(3).Finish());
        loki.Send(message.Start(ClientMessage.LoadMap).Text("Geysir").Finish());
        loki.Send(message.Start(ClientMessage.ChangeRoom).Number(1).Bool(false).Bool(false).Finish());
        loki.Send(message.Start(ClientMessage.ChangeProperties).Bool(true).Properties([new("Ready", false)]).Finish());
        foreach (var made in new[] { bot, army })
        {
            loki.Send(message.Start(ClientMessage.Destroy).Number(made.Id).Finish());
            loki.Send(message.Start(ClientMessage.Streams).Number(made.Id).Values(["far away"]).Finish());
        }
        island.Wait(1);
        Assert.True(loki.IsInside);
        Assert.Empty(seen);
        Assert.True(anna.Room.IsMaster);
        Assert.Equal(["Army ", "Bot "], bo.Objects);
        Assert.DoesNotContain("loads Geysir", bo.Story);
        Assert.Equal((true, true), (bo.Room.IsOpen, bo.Room.Properties.Get("Ready", false)));
    }

    /// <summary>The master leaves a message for later, before he hands over the role.</summary>
    [Fact]
    public void NobodyBelievesWhatAMasterSaidBeforeTheyCame()
    {
        var (loki, anna) = (island.Join("Loki"), island.Join("Anna"));
        loki.IsRude = true;
        var bot = loki.Room.Objects.MakeForRoom("Bot", default)!;
        bot.Call("Rule", To.AllAndLater, "fall");
        bot.Call("Rule", To.All, "stand");
        island.Wait(5);
        loki.Room.MakeMaster(loki.Room.Players[1]);
        island.Until(() => anna.Room.IsMaster);
        var bo = island.Join("Bo");
        Assert.Equal(["master: stand"], anna.Story.Concat(bo.Story).Where(line => line.StartsWith("master: ")));
    }

    [Fact]
    public void NoMasterTurnsTheClockOfARound()
    {
        var loki = island.Add("Loki");
        island.Until(() => loki.Client.IsReady);
        loki.Client.Create("Valhalla", new RoomOptions { Properties = new Dictionary<string, Value> { [RoomOptions.StartKey] = 1 } });
        var anna = island.Join("Anna");
        int[] Look() => [.. new[] { loki, anna }.Select(player => player.Room.Properties.Get(RoomOptions.StartKey, -1))];
        Assert.Equal([0, 0], Look());

        island.Wait(10);
        var begin = anna.Client.Stamp;
        foreach (Value written in new Value[] { 1, begin + 5000, "now", default })
        {
            anna.Room.Properties[RoomOptions.StartKey] = loki.Room.Properties[RoomOptions.StartKey] = written;
            island.Wait(1);
            Assert.All(Look(), start => Assert.InRange(start, begin, begin + 500));
        }
        Assert.Equal(Look()[0], island.Join("Bo").Room.Properties.Get(RoomOptions.StartKey, 0));
    }

    [Fact]
    public void AMasterDestroysNobodysArmy()
    {
        var loki = new Intruder(island.Service);
        loki.Open("Valhalla");
        var (anna, bo) = (island.Join("Anna"), island.Join("Bo"));
        var army = anna.Room.Objects.Make("Army", default)!;
        island.Wait(0.1);
        Assert.Equal("Loki", bo.Room.Master!.Nick);
        loki.Send(new MessageWriter().Start(ClientMessage.Destroy).Number(army.Id).Finish());
        island.Wait(0.1);
        Assert.Equal(["Army "], bo.Objects);
        Assert.Equal(["Army "], anna.Objects);
    }

    [Fact]
    public void WhoOnlyPingsMakesPlaceForOthers()
    {
        var service = new RoomService(() => island.Now, maxVisitors: 10);
        List<LocalConnection> pinging = [.. Enumerable.Range(0, 30).Select(number => new LocalConnection(service, $"{number}"))];
        Assert.Equal(10, pinging.Count(connection => connection.IsOpen));

        // When the server is full, newcomers only replace players outside rooms. The last of these players opens a room, and so must stay.
        List<Intruder> players = [.. Enumerable.Range(0, 12).Select(_ => new Intruder(service))];
        foreach (var player in players)
            player.Enter(intoRoom: false);
        players[^1].Open("Valhalla");
        for (var i = 0; i < 30; i++)
            pinging.Add(new(service, "late"));
        Assert.True(players[^1].IsInside);
        Assert.Equal(9, pinging.Count(connection => connection.IsOpen));
    }

    /// <summary>Loki only claims that he has received nothing. It takes him longer to fill the memory with short messages, but he would get there.</summary>
    [Theory]
    [InlineData(10_000)]
    [InlineData(10)]
    public void WhoDoesNotListenIsCutOffBeforeItFillsTheMemory(int bytes)
    {
        var anna = island.Join("Anna");
        var army = anna.Room.Objects.Make("Army", default)!;
        var loki = new Intruder(island.Service);
        loki.Enter(intoRoom: true);
        for (var second = 0; second < 40 && loki.IsInside; second++)
        {
            for (var message = 0; message < 5; message++)
                army.Call("Say", To.Others, new byte[bytes]);
            loki.Send(new MessageWriter().Start(ClientMessage.Ping).Number(0).Double(0).Finish());
            island.Wait(1);
        }
        Assert.False(loki.IsInside);
        Assert.Equal(["Anna"], anna.Room.Players.Select(player => player.Nick));
    }

    /// <summary>Loki claims to have received everything. But his connection takes nothing, so the service still has to keep it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverConfirmsWhatHasntLeftIsCutOff(bool reads)
    {
        var loki = new Mailbox { Reads = reads };
        var visitor = island.Service.Connect("Loki", loki);
        void Send(MessageWriter message) => island.Service.Receive(visitor, message.Finish());
        Send(new MessageWriter().Start(ClientMessage.Hello).Number(RoomService.Protocol).Text("Skirmora").Text("1.0").Bool(false));
        for (var second = 0; second < 30; second++)
        {
            Send(new MessageWriter().Start(ClientMessage.FindFriends).Number(0));
            for (var pings = 0; pings < 100; pings++)
                Send(new MessageWriter().Start(ClientMessage.Ping).Number(loki.Counted).Double(0));
            island.Wait(1);
        }
        Assert.Equal(reads, loki.IsOpen);
        // Nor does the service pile up answers to his pings.
        Assert.InRange(loki.Waiting, 0, 200);
    }

    /// <summary>A connection that takes each message at once, or none at all.</summary>
    sealed class Mailbox : IPeer
    {
        public bool Reads { get; init; }
        public bool IsOpen { get; private set; } = true;
        public int Waiting { get; private set; }

        /// <summary>How many messages the service has sent that a peer confirms.</summary>
        public int Counted { get; private set; }

        public void Send(byte[] message)
        {
            Waiting += Reads ? 0 : 1;
            Counted += Link.IsCounted(message) ? 1 : 0;
        }

        public void Close() => IsOpen = false;
    }

    /// <summary>Three hundred accounts change what their rooms show. Whoever then looks for a battle doesn't have to wait for that.</summary>
    [Fact]
    public void WhoeverChangesARoomMakesNobodyElseWait()
    {
        Intruder[] hosts = [.. Enumerable.Range(0, 300).Select(i => new Intruder(() => new LocalConnection(island.Service, $"Loki {i}")))];
        foreach (var (i, host) in hosts.Index())
            host.OpenLoudRoom($"Hut {i}");
        var anna = new Intruder(() => new LocalConnection(island.Service, "Anna"));
        anna.Enter("Hall");
        double Search()
        {
            island.Wait(1);
            Array.ForEach(hosts, host => host.Confirm());
            var start = Stopwatch.GetTimestamp();
            anna.Search("Hall", ["Wind"]);
            return Stopwatch.GetElapsedTime(start).TotalSeconds;
        }
        var quiet = Enumerable.Range(0, 10).Min(_ => Search());
        var busy = Enumerable.Range(0, 10).Min(turn =>
        {
            Array.ForEach(hosts, host => host.Shout("0", (char)('a' + turn)));
            return Search();
        });
        Assert.InRange(busy / quiet, 0, 5);
    }

    /// <summary>
    /// The intruders send as much as allowed. When they are stopped, they return with new connections. Anna's own connection is silent for 13 seconds.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(15)]
    public void WhoeverShoutsDrivesNobodyOutOfTheBattle(int hostile)
    {
        island.Delay = 0.15;
        var anna = island.Join("Anna");
        anna.Room.Change(isOpen: true, isVisible: true, maxPlayers: Limits.Players);
        List<Intruder> crowd = [.. Enumerable.Range(0, hostile).Select(number => new Intruder(() => new LocalConnection(island.Service, $"Loki {number}")))];
        crowd.ForEach(loki => loki.Enter(intoRoom: true));
        for (var time = 0; time < 300; time++)
        {
            anna.Cable.IsCut = time is > 20 and < 280;
            foreach (var loki in crowd)
            {
                loki.Shout(messages: 7);
                if (loki.IsInside)
                    loki.Resume();
                else
                    loki.Enter(intoRoom: true);
            }
            island.Wait(0.05);
        }
        Assert.DoesNotContain("left", anna.Story);
        Assert.True(anna.Room.IsJoined);
    }

    /// <summary>Loki never confirms the short messages that he has been sent. Instead, he comes back again and again, so that they are all sent once more.</summary>
    [Fact]
    public void WhoeverKeepsComingBackIsSentLittleAgain()
    {
        island.Join("Anna");
        Intruder[] both = [.. new[] { "Loki", "Hela" }.Select(name => new Intruder(() => new LocalConnection(island.Service, name)))];
        Array.ForEach(both, one => one.Enter(intoRoom: true));
        for (var said = 0; said < 1500; said++)
            both[1].Send(new MessageWriter().Start(ClientMessage.Streams).Finish());
        var before = both[0].Heard;
        for (var time = 0; time < 100; time++)
        {
            both[0].Resume();
            island.Wait(0.1);
        }
        Assert.InRange(both[0].Heard - before, 1500, 40_000);
    }

    [Fact]
    public void RoomsThatShowAllTheyCanDriveNobodyOutOfTheLobby()
    {
        var anna = island.Add("Anna");
        island.Until(() => anna.Client.IsReady);
        for (var i = 0; i < 50; i++)
            new Intruder(() => new LocalConnection(island.Service, $"Loki {i}")).OpenLoudRoom($"Hut {i}");
        island.Wait(2);
        var bo = island.Add("Bo");
        island.Wait(2);
        Assert.Empty(anna.Story);
        Assert.True(bo.Client.IsReady);
    }

    /// <summary>With every player who leaves a room, the service sends a long list of all rooms. Loki claims to leave a hundred times a second.</summary>
    [Fact]
    public void WhoeverLeavesAgainAndAgainHasToWaitForTheList()
    {
        Intruder[] hosts = [.. Enumerable.Range(0, 400).Select(number => new Intruder(() => new LocalConnection(island.Service, $"{number}")))];
        foreach (var (i, host) in hosts.Index())
            host.OpenLoudRoom($"Hut {i}", texts: 1);
        var loki = new Intruder(island.Service);
        loki.Enter("Hut");
        var before = 0;
        for (var tenth = 0; tenth < 300; tenth++)
        {
            if (tenth % 10 == 0)
                Array.ForEach(hosts, host => host.Confirm());
            if (tenth == 200)
                before = loki.Heard;
            for (var times = 0; times < 10 && tenth >= 200; times++)
                loki.Send([(byte)ClientMessage.Leave]);
            loki.Confirm();
            island.Wait(0.1);
        }
        Assert.InRange(loki.Heard - before, 10, 60);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(Limits.Properties)]
    public void RoomsThatShowSomethingElseAllTheTimeDrownNoNews(int texts)
    {
        const int Seconds = 10;
        var (anna, bo) = (island.Add("Anna"), island.Add("Bo"));
        island.Until(() => anna.Client.IsReady && bo.Client.IsReady);
        List<Intruder> loud = [.. Enumerable.Range(0, 50).Select(number => new Intruder(() => new LocalConnection(island.Service, $"{number}")))];
        for (var i = 0; i < loud.Count; i++)
            loud[i].OpenLoudRoom($"Hut {i}", texts);
        var before = anna.Client.Traffic.BytesIn;
        for (var second = 0; second < Seconds; second++)
        {
            loud.ForEach(room => room.Shout("0", (char)('a' + second)));
            if (second == Seconds - 2)
                bo.Client.Create("Hall", new RoomOptions());
            island.Wait(1);
        }
        Assert.InRange(anna.Client.Traffic.BytesIn - before, 0, (Seconds + 1) * (Limits.ListChangesBytes + 100));
        Assert.Contains("Hall", anna.Client.Rooms.Select(room => room.Name));
    }
}
