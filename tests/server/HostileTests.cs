using System.Diagnostics;
using Skirmora.Rooms;
using Skirmora.Rooms.Tests;

namespace Skirmora.Server.Tests;

// Not in parallel, because it measures the memory of this process.
[CollectionDefinition(nameof(HostileTests), DisableParallelization = true)]
[Collection(nameof(HostileTests))]
public sealed class HostileTests : IAsyncDisposable
{
    const int Messages = 100_000;
    const int Intruders = 8;

    /// <summary>How many messages an intruder sends before it reads any answers.</summary>
    const int Burst = 10;

    /// <summary>
    /// How much memory may be left behind per message: buffers grow a little under such a load, but a message that wasn't freed would take more.
    /// </summary>
    const int BytesAMessage = 20;

    static readonly List<byte[]> TrueMessages = Mischief.TrueMessages();
    static readonly List<byte[]> MessagesOfRooms = TrueMessages.FindAll(message => message[0] >= (byte)ClientMessage.ChangeRoom);

    readonly Coast coast = new();

    public ValueTask DisposeAsync() => coast.DisposeAsync();

    /// <summary>Intruders who know the protocol send good and bad messages as fast as they can. When they are thrown out, they come back.</summary>
    [Fact]
    public async Task AHundredThousandBadMessagesTroubleNobody()
    {
        var server = await coast.Serve();
        // The intruders join Cleo's room, and may even become its master. Anna and Bo play in another room, and mustn't notice anything.
        var cleo = coast.Join("Cleo", server, "Valhalla");
        var (anna, bo) = (coast.Join("Anna", server, "Asgard"), coast.Join("Bo", server, "Asgard"));
        var army = anna.Room.Objects.Make("Army", default)!;
        coast.Until(() => bo.Room.Objects.All.Count == 1);
        await Live(Attack(server, Messages / 10));
        var memory = MemoryWithout(bo, cleo);

        var heard = 0;
        var expulsions = await Live(Attack(server, Messages), () => army.Call("Say", To.Others, $"{heard++}"));

        Assert.InRange(expulsions, 1000, Messages);
        coast.Until(() => MemoryWithout(bo, cleo) - memory < Messages * BytesAMessage);
        Assert.Equal(Enumerable.Range(0, heard).Select(i => $"Anna: {i}"), bo.Story);
    }

    [Fact]
    public async Task WhileAllConnectionsAreTakenByThoseWhoOnlyPingOthersGetIn()
    {
        const int Places = 50;
        var server = await coast.Serve(Places);
        var ping = new MessageWriter().Start(ClientMessage.Ping).Number(0).Double(0).Finish();
        var crowd = Enumerable.Range(0, Places).Select(_ => new WebSocketConnection(server, Coast.SecretOf("Loki"))).ToArray();
        foreach (var connection in crowd)
        {
            connection.Send(ping);
            Patience.Until(() => connection.TryReceive(out _));
        }
        var (anna, bo) = (coast.Join("Anna", server), coast.Join("Bo", server));
        Assert.Equal(2, bo.Room.Players.Count);
        Assert.Equal("joined", anna.Story[0]);
        // The server has closed two connections to make room, after telling them why.
        Patience.Until(() => crowd.Count(connection => !connection.TryReceive(out _) && !connection.IsOpen) == 2);
        Array.ForEach(crowd, connection => connection.Close());
    }

    /// <summary>Loki sends as much as he is allowed to. Whenever the server stops him, he continues over a new connection.</summary>
    [Fact]
    public async Task WhoeverShoutsDrivesNobodyOutOfTheBattle()
    {
        var server = await coast.Serve();
        var (anna, bo) = (coast.Join("Anna", server), coast.Join("Bo", server));
        var loki = new Intruder(() => new WebSocketConnection(server, Coast.SecretOf("Loki")));
        await Live(Task.Factory.StartNew(() => Shout(loki), TaskCreationOptions.LongRunning));
        Assert.DoesNotContain("left", anna.Story);
        Assert.DoesNotContain("left", bo.Story);
    }

    /// <summary>They enter Anna's room one after the other, and each shouts until it is thrown out. Anna's connection is silent meanwhile.</summary>
    [Fact]
    public async Task AHundredAccountsInTurnDriveNobodyOut()
    {
        var server = await coast.Serve(isOpen: true);
        var outside = Coast.FromOutside(server);
        var (anna, bo) = (coast.Join("Anna", server), coast.Join("Bo", server));
        anna.Cable.IsCut = true;
        await Live(Task.Factory.StartNew(() => ShoutInTurn(outside), TaskCreationOptions.LongRunning));
        anna.Cable.IsCut = false;
        coast.Wait(3);
        Assert.DoesNotContain("left", anna.Story);
        Assert.DoesNotContain("left", bo.Story);
    }

    static int ShoutInTurn(Uri server)
    {
        for (var i = 0; i < 100; i++)
        {
            var name = $"Loki {i}";
            var loki = new Intruder(() => new WebSocketConnection(server, Coast.SecretOf(name)));
            loki.Enter(intoRoom: true);
            loki.Wait();
            loki.Shout(messages: 100);
            loki.Wait();
            loki.Leave();
        }
        return 100;
    }

    /// <summary>
    /// Forty accounts at one address ask to destroy what isn't theirs. Each time, the server tells them again all that it has stored about it: hundreds
    /// of messages. Meanwhile, Anna and Bo play somewhere else.
    /// </summary>
    [Fact]
    public async Task FortyAccountsAtOneAddressHoldUpNobody()
    {
        var server = await coast.Serve(isOpen: true);
        var outside = Coast.FromOutside(server);
        var (anna, bo) = (coast.Join("Anna", server), coast.Join("Bo", server));
        var army = anna.Room.Objects.Make("Army", default)!;
        coast.Until(() => bo.Room.Objects.All.Count == 1);
        using var end = new CancellationTokenSource();
        List<Task> attack = [];
        for (var i = 0; i < 40; i++)
        {
            var name = $"Loki {i}";
            var loki = new Intruder(() => new WebSocketConnection(outside, Coast.SecretOf(name)));
            var hut = $"Hut {i / 8}";
            loki.Enter(hut);
            loki.Wait();
            var isFirst = i % 8 == 0;
            if (isFirst)
                loki.Make(ObjectIds.Of(1, 0));
            for (var calls = 0; calls < 450; calls++)
                loki.CallForLater(ObjectIds.Of(1, 0));
            attack.Add(Task.Factory.StartNew(() => Ask(loki, hut, isFirst ? 0 : 35, end.Token), TaskCreationOptions.LongRunning));
        }
        List<double> delays = [];
        for (var said = 0; said < 25; said++)
        {
            var begin = Stopwatch.GetTimestamp();
            army.Call("Say", To.Others, $"{said}");
            coast.Until(() => bo.Story[^1] == $"Anna: {said}");
            delays.Add(Stopwatch.GetElapsedTime(begin).TotalMilliseconds);
            Thread.Sleep(200);
        }
        await end.CancelAsync();
        await Task.WhenAll(attack);
        delays.Sort();
        Assert.InRange(delays[delays.Count / 2], 0, 200);
    }

    static void Ask(Intruder loki, string room, int wishes, CancellationToken end)
    {
        for (; !end.IsCancellationRequested; Thread.Sleep(100))
        {
            if (!loki.IsInside)
                loki.Enter(room);
            for (var i = 0; i < wishes; i++)
                loki.Destroy(ObjectIds.Of(1, 0));
            loki.Confirm();
        }
        loki.Leave();
    }

    static int Shout(Intruder loki)
    {
        loki.Enter(intoRoom: true);
        loki.Wait();
        for (var time = 0; time < 100; time++)
        {
            loki.Shout(messages: 7);
            loki.Wait();
            if (loki.IsInside)
                loki.Resume();
            else
                loki.Enter(intoRoom: true);
        }
        loki.Leave();
        return loki.Expulsions;
    }

    /// <summary>Keeps the players running during an attack, because the server drops those who fall silent.</summary>
    Task<int> Live(Task<int> attack, Action? deed = null)
    {
        while (!attack.IsCompleted)
        {
            deed?.Invoke();
            coast.Wait(0.1);
            // The clock mustn't run too fast for the intruders, or they would seem silent.
            Thread.Sleep(100);
        }
        return attack;
    }

    /// <summary>The bytes in use, without these players' notes about the intruders.</summary>
    long MemoryWithout(params Islander[] witnesses)
    {
        // Wait until the connections of expelled intruders are gone: each stays open for two more seconds, and takes up memory.
        Thread.Sleep(2500);
        foreach (var diary in witnesses.SelectMany(witness => new[] { witness.Story, witness.Dropped }))
        {
            diary.RemoveAll(line => !line.StartsWith("Anna: "));
            diary.TrimExcess();
        }
        return GC.GetTotalMemory(forceFullCollection: true);
    }

    /// <summary>Returns how many times somebody was thrown out.</summary>
    static async Task<int> Attack(Uri server, int messages)
    {
        // The intruders get their own threads, because the server needs those of the thread pool.
        var intruders = Enumerable.Range(0, Intruders)
            .Select(seed => Task.Factory.StartNew(() => Intrude(server, messages / Intruders, seed), TaskCreationOptions.LongRunning));
        return (await Task.WhenAll(intruders)).Sum();
    }

    static int Intrude(Uri server, int messages, int seed)
    {
        var random = new Random(seed);
        // Each intruder has its own account, because a player can't be connected twice.
        var loki = new Intruder(() => new WebSocketConnection(server, Coast.SecretOf($"Loki {seed}")));
        for (var sent = 0; sent < messages; sent += Burst)
        {
            if (!loki.IsInside)
                loki.Enter(intoRoom: random.Next(20) > 0);
            for (var i = 0; i < Burst; i++)
                loki.Send(ChooseMessage(random));
            loki.Wait();
        }
        loki.Leave();
        return loki.Expulsions;
    }

    // Most messages are valid ones that players send in a room. With too many others, the intruder would hardly ever be in one.
    static byte[] ChooseMessage(Random random)
    {
        var kinds = random.Next(100) > 0 ? MessagesOfRooms : TrueMessages;
        var message = kinds[random.Next(kinds.Count)];
        return random.Next(10) > 0 ? message : Mischief.Spoil(message, random);
    }
}
