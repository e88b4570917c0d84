using System.Diagnostics;
using System.Net;
using System.Net.WebSockets;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Orleans.Serialization;
using Skirmora.Rooms;

namespace Skirmora.Server.Tests;

public sealed class PlayTests : IAsyncDisposable
{
    readonly Coast coast = new();

    public ValueTask DisposeAsync() => coast.DisposeAsync();

    [Fact]
    public async Task ACutOfFiveSecondsLosesNothing()
    {
        var server = await coast.Serve();
        var (anna, bo) = (coast.Join("Anna", server), coast.Join("Bo", server));
        var army = anna.Room.Objects.Make("Army", default)!;
        coast.Until(() => bo.Room.Objects.All.Count == 1);

        for (var i = 0; i < 80; i++)
        {
            bo.Cable.IsCut = i is >= 10 and < 60;
            army.Call("Say", To.Others, $"{i}");
            bo.Find(army).Call("Say", To.Others, $"{i}");
            coast.Wait(0.1);
        }
        coast.Until(() => anna.Story[^1] == "Bo: 79" && bo.Story[^1] == "Anna: 79");

        var all = Enumerable.Range(0, 80).ToArray();
        Assert.Equal(all.Select(i => $"Anna: {i}"), bo.Story.Where(line => line.StartsWith("Anna:")));
        Assert.Equal(all.Select(i => $"Bo: {i}"), anna.Story.Where(line => line.StartsWith("Bo:")));
        Assert.DoesNotContain("left", bo.Story);
    }

    [Fact]
    public async Task AStoppedServerSaysSoAndAPlayerGoesOnAlone()
    {
        var server = await coast.Serve();
        var anna = coast.Join("Anna", server);
        var stopping = coast.Stop();
        coast.Until(() => anna.Story is [.., "disconnected: ServerStopped"]);
        await stopping;
        anna.Client.IsOffline = true;
        anna.Client.Create("Hall", new RoomOptions());
        Assert.True(anna.Room.IsJoined);
    }

    /// <summary>Anna's connection is open, but the rooms are busy until they hear that the server stops.</summary>
    [Fact]
    public async Task WhoeverConnectsWhileTheServerStopsHearsItToo()
    {
        using var isFree = new ManualResetEventSlim(true);
        await using var server = await RealServer.Start(coast.Folder, () =>
        {
            isFree.Wait();
            return 0;
        });
        isFree.Reset();
        // The rooms read their clock four times a second.
        await Task.Delay(1000, TestContext.Current.CancellationToken);
        using var anna = new ClientWebSocket();
        anna.Options.SetRequestHeader("Authorization", $"Bearer {Coast.SecretOf("Anna")}");
        await anna.ConnectAsync(server.Address, TestContext.Current.CancellationToken);
        var stopping = server.Stop();
        isFree.Set();
        var heard = new byte[10];
        await anna.ReceiveAsync(heard, TestContext.Current.CancellationToken).WaitAsync(Patience.Limit, TestContext.Current.CancellationToken);
        Assert.Equal([(byte)ServerMessage.Goodbye, (byte)DisconnectCause.ServerStopped], heard[..2]);
        anna.Abort();
        await stopping;
    }

    [Fact]
    public async Task WhenAServerOfTheClusterDiesTheOthersGoOn()
    {
        var (first, second) = (await coast.ServeInCluster(), await coast.ServeInCluster());
        var anna = coast.Enter("Anna", first.Address, client => client.Create("Hall", new RoomOptions()));
        var bo = coast.Enter("Bo", second.Address, client => client.Create("Hut", new RoomOptions()));
        var (cleo, dag) = (coast.Add("Cleo", first.Address), coast.Add("Dag", second.Address));
        coast.Until(() => cleo.Client.Rooms.Count == 2 && dag.Client.Rooms.Count == 2);
        cleo.Client.Join("Hut");
        dag.Client.Join("Hall");
        coast.Until(() => bo.Room.Players.Count == 2 && anna.Room.Players.Count == 2);

        first.Kill();
        coast.Until(() => anna.Story[^1] == "disconnected: TimedOut" && dag.Story[^1] == "disconnected: TimedOut");
        bo.Room.Objects.Make("Army", default);
        coast.Until(() => cleo.Room.Objects.All.Count == 1);
        Assert.Equal(["joined", "creates Army", "Army knows "], cleo.Story);
    }

    /// <summary>A machine that is switched off doesn't refuse connections, it says nothing. The others must not wait for it.</summary>
    [Fact]
    public async Task WhileAServerOfTheClusterStandsStillTheOthersHearOfEachOther()
    {
        ServerProcess[] servers = [await coast.ServeInCluster(), await coast.ServeInCluster(), await coast.ServeInCluster()];
        for (var silent = 0; silent < servers.Length; silent++)
        {
            var anna = coast.Add($"Anna {silent}", servers[(silent + 1) % servers.Length].Address);
            var bo = coast.Add($"Bo {silent}", servers[(silent + 2) % servers.Length].Address);
            coast.Until(() => anna.Client.IsReady && bo.Client.IsReady);
            anna.Client.Create($"Hall {silent}", new RoomOptions());
            coast.Until(() => bo.Client.Rooms.Any(room => room.Name == $"Hall {silent}"));
            servers[silent].Signal("STOP");
            var stopped = Stopwatch.StartNew();
            anna.Client.LeaveRoom();
            coast.Until(() => anna.Client.IsReady);
            anna.Client.Create($"Hut {silent}", new RoomOptions());
            coast.Until(() => bo.Client.Rooms.Any(room => room.Name == $"Hut {silent}"));
            Assert.InRange(stopped.Elapsed.TotalSeconds, 0, 20);
            servers[silent].Signal("CONT");
            // The next round would wait for the answers of a server that is silent then.
            anna.Cable.IsCut = bo.Cable.IsCut = true;
        }
    }

    /// <summary>Whoever joins with the address of a server that is running would replace it in the cluster, and so end it.</summary>
    [Fact]
    public async Task ASecondStartLeavesTheClusterAsItIs()
    {
        var server = await coast.ServeInCluster();
        Assert.Contains($"{server.Address.Port + 1000}", await server.StartAgain());
        using var database = coast.OpenDatabase();
        using var clerk = new Clerk(database);
        await using var services = new ServiceCollection().AddSerializer().BuildServiceProvider();
        var members = await new MemberTable(database, clerk, services.GetRequiredService<Serializer<MembershipTableData>>()).ReadAll();
        Assert.Equal(SiloStatus.Active, Assert.Single(members.Members).Item1.Status);
    }

    /// <summary>
    /// The clock of the other server is some hours off. It still counts as alive as long as it gives signs of life, by the clock of whoever reads
    /// them. And a server whose own clock has been put back can start again, although its last start seems to lie in the future.
    /// </summary>
    [Theory]
    [InlineData(-3)]
    [InlineData(3)]
    public async Task AClusterDoesntDependOnClocks(int hours)
    {
        using var database = coast.OpenDatabase();
        using var clerk = new Clerk(database);
        await using var services = new ServiceCollection().AddSerializer().BuildServiceProvider();
        MemberTable Open(SiloAddress own) => new(database, clerk, services.GetRequiredService<Serializer<MembershipTableData>>(), new Place(own));
        static SiloAddress At(int port, int start) => SiloAddress.New(IPAddress.Loopback, port, start);
        var wrong = DateTime.UtcNow.AddHours(hours);
        var other = new MembershipEntry { SiloAddress = At(1, start: 7), StartTime = wrong, IAmAliveTime = wrong, Status = SiloStatus.Active };
        var later = new MembershipEntry { SiloAddress = At(2, start: 8), StartTime = wrong, IAmAliveTime = wrong, Status = SiloStatus.Active };
        var (theirs, own) = (Open(other.SiloAddress), Open(At(2, start: 7)));
        await theirs.InitializeMembershipTable(true);
        Assert.True(await theirs.InsertRow(other, new(1, "0")));
        Assert.True(await theirs.InsertRow(later, new(2, "1")));

        await own.InitializeMembershipTable(true);
        async Task<DateTime> LastSign()
        {
            var (known, _) = Assert.Single((await own.ReadAll()).Members);
            Assert.Equal(other.SiloAddress, known.SiloAddress);
            Assert.InRange(known.StartTime, DateTime.UtcNow.AddMinutes(-3), DateTime.UtcNow);
            return known.IAmAliveTime;
        }
        var first = await LastSign();
        Assert.InRange(first, DateTime.UtcNow.AddMinutes(-3), DateTime.UtcNow);
        Thread.Sleep(10);
        Assert.Equal(first, await LastSign());
        other.IAmAliveTime = wrong.AddSeconds(1);
        await theirs.UpdateIAmAlive(other);
        Assert.True(await LastSign() > first);
    }

    sealed record Place(SiloAddress SiloAddress) : ILocalSiloDetails
    {
        public string Name => "";
        public string ClusterId => "";
        public string DnsHostName => "";
        public SiloAddress GatewayAddress => SiloAddress;
    }

    [Fact]
    public async Task ASecondServerWithTheSameNameIsMentionedOnce()
    {
        using var diary = new Diary();
        using var log = LoggerFactory.Create(log => log.AddProvider(diary));
        var rooms = new RoomService(() => 0, "one.example:7777");
        var turns = new Turns(rooms, () => 0);
        using var gossip = new Gossip(turns, null!, new() { Cluster = "one.example:7777" }, log.CreateLogger<Gossip>());
        foreach (var name in (string[])["two.example:7777", "one.example:7777", "one.example:7777"])
            await gossip.Hear(name, rooms.Describe());
        Assert.Contains("one.example:7777", Assert.Single(diary.Warnings));
    }

    [Fact]
    public async Task AServerStopsSoonEvenIfItCantSignOffInItsCluster()
    {
        var server = await coast.ServeInCluster();
        using (var database = coast.OpenDatabase())
            database.Ask("DROP TABLE cluster");
        Assert.InRange(server.Stop().TotalSeconds, 0, 40);
    }

    [Fact]
    public async Task TheSecretOfAnInstallSaysWhoAPlayerIs()
    {
        var server = await coast.Serve();
        string IdOf(string name)
        {
            var player = coast.Add(name, server);
            coast.Until(() => player.Client.IsReady);
            return player.Client.LocalPlayer.UserId;
        }
        Assert.Equal(["1000", "1001", "1000"], new[] { "Anna", "Bo", "Anna" }.Select(IdOf));

        var loki = new WebSocketConnection(server, "1000");
        coast.Until(() => !loki.IsOpen);
        Assert.All(Directory.GetFiles(coast.Folder), file => Assert.DoesNotContain(Coast.SecretOf("Anna"), File.ReadAllText(file)));
    }
}
