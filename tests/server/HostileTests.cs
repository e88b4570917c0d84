using System.Diagnostics;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Authentication;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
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

    /// <summary>Anna, who is somewhere else, hasn't said anything yet either, and keeps her connection.</summary>
    [Fact]
    public async Task WhoeverOpensThousandsOfSilentConnectionsLosesTheFirstOnes()
    {
        const int Places = 50;
        var server = await coast.Serve(Places, isOpen: true);
        var outside = Coast.FromOutside(server);
        using var anna = Open(server);
        var crowd = Enumerable.Range(0, 3 * Places).Select(_ => Open(outside)).ToArray();
        Patience.Until(() => crowd.Count(IsClosed) == (2 * Places) + 1);
        Assert.False(IsClosed(anna));
        Array.ForEach(crowd, socket => socket.Dispose());
    }

    /// <summary>
    /// One customer of a provider can have a whole /48 of IPv6, which is 256 networks as large as those of most homes. From there, somebody fills a server with
    /// battles, and with silent connections. Anna, who is elsewhere, still gets in and saves.
    /// </summary>
    [Fact]
    public async Task WhoeverHasAHugeNetworkKeepsNobodyOut()
    {
        const int Places = 400;
        var world = new World();
        await using var program = await RealServer.Start(coast.Folder, clock: null, Places, origin: world.OriginOf);
        var server = program.Address;
        string[] networks = [.. Enumerable.Range(0, 256).Select(number => $"2001:db8:0:{number:x2}00::1")];
        Intruder From(string address, string name)
        {
            var dialler = new HttpMessageInvoker(world.From(address, server));
            return new(() => new WebSocketConnection(server, Coast.SecretOf(name), dialler));
        }

        var crowd = new List<Intruder>();
        foreach (var (number, network) in networks.Concat(networks).Index())
        {
            crowd.Add(From(network, $"Loki {number}"));
            crowd[^1].Enter($"Hut {number / 2}");
            crowd[^1].Wait();
        }
        var silent = networks.Concat(networks).Select(network => world.Connect(network, server)).ToArray();

        const string Elsewhere = "2001:db8:1::1";
        var anna = From(Elsewhere, "Anna");
        anna.Enter("Valhalla");
        anna.Ask();
        Assert.True(anna.IsInside);
        await Save(server, Coast.SecretOf("Anna"), line: world.From(Elsewhere, server));
        Assert.True(anna.IsInside);
        Array.ForEach(silent, socket => socket.Dispose());
        crowd.ForEach(loki => loki.Leave());
    }

    /// <summary>Each connection takes up some memory, so a server with 100 MB has no more than 400 of them.</summary>
    [Fact]
    public async Task WhoeverOpensThousandsOfSilentConnectionsDoesntFillTheMemory()
    {
        using var program = await ServerProcess.Start(coast.Folder, isAlone: true, megabytes: 100);
        var outside = Coast.FromOutside(program.Address);
        var crowd = Enumerable.Range(0, 1000).Select(_ => Open(outside)).ToArray();
        Patience.Until(() => crowd.Count(IsClosed) >= 600);
        Array.ForEach(crowd, socket => socket.Dispose());
    }

    static Socket Open(Uri server)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        socket.Connect(server.Host, server.Port);
        return socket;
    }

    static bool IsClosed(Socket socket) => socket.Poll(0, SelectMode.SelectRead);

    /// <summary>Loki sends as much as he is allowed to, and continues over a new connection again and again.</summary>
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

    /// <summary>They enter Anna's room one after the other, and each shouts until it has to wait. Anna's connection is silent meanwhile.</summary>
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
        // Whoever is silent for longer than this has left the battle anyway.
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < 100 && Stopwatch.GetElapsedTime(start).TotalSeconds < 10; i++)
        {
            var name = $"Loki {i}";
            var loki = new Intruder(() => new WebSocketConnection(server, Coast.SecretOf(name)));
            loki.Enter(intoRoom: true);
            loki.Wait();
            // About as much as it can without having to wait.
            loki.Shout(messages: 10);
            loki.Wait();
            loki.Leave();
        }
        return 100;
    }

    /// <summary>
    /// Many accounts at one address keep the server as busy as they can. Meanwhile, Bo plays at the same address, and Anna somewhere else. They hardly wait
    /// longer for an answer than before.
    /// </summary>
    [Theory]
    [InlineData("destroy what isn't theirs")]
    [InlineData("make and destroy in full rooms")]
    [InlineData("look for rooms with long properties")]
    public async Task WhoeverKeepsTheServerBusyHoldsUpNobodyElse(string deed)
    {
        await using var program = await RealServer.Start(coast.Folder, clock: null, isOpen: true);
        var outside = Coast.FromOutside(program.Address);
        Intruder At(Uri server, string name) => new(() => new WebSocketConnection(server, Coast.SecretOf(name)));
        Intruder[] players = [At(program.Address, "Anna"), At(outside, "Bo")];
        foreach (var player in players)
            player.Enter("Valhalla");
        var quiet = Array.ConvertAll(players, TimeOfAnswer);

        if (deed.StartsWith("look"))
        {
            for (var i = 0; i < 400; i++)
                At(program.Address, $"Host {i}").OpenLoudRoom($"Hall {i}", texts: 1);
        }
        using var end = new CancellationTokenSource();
        using var ready = new CountdownEvent(40);
        // They have threads of their own, because the server needs those of the thread pool.
        var attack = Enumerable.Range(0, ready.InitialCount)
            .Select(i => Task.Factory.StartNew(
                () => KeepBusy(deed, $"Hut {i}", At(outside, $"Loki {i}"), At(outside, $"Hela {i}"), ready, end.Token), TaskCreationOptions.LongRunning))
            .ToArray();
        while (!ready.Wait(1000, TestContext.Current.CancellationToken))
            Array.ForEach(players, player => player.Confirm());
        var busy = Array.ConvertAll(players, TimeOfAnswer);
        var areInside = Array.TrueForAll(players, player => player.IsInside);
        await end.CancelAsync();
        await Task.WhenAll(attack);
        Assert.True(areInside);
        Assert.All(busy.Zip(quiet), time => Assert.InRange(time.First / time.Second, 0, 20));
    }

    /// <summary>Forty connections on which something arrives all the time don't even need the room service to keep the server busy.</summary>
    [Theory]
    [InlineData("requests")]
    [InlineData("pings")]
    public async Task WhoeverNeverPausesHoldsUpNobodyElse(string deed)
    {
        await using var program = await RealServer.Start(coast.Folder, clock: null, isOpen: true);
        var anna = new Intruder(() => new WebSocketConnection(program.Address, Coast.SecretOf("Anna")));
        anna.Enter("Valhalla");
        var quiet = TimeOfAnswer(anna);
        using var end = new CancellationTokenSource();
        var outside = Coast.FromOutside(program.Address);
        var attack = Enumerable.Range(0, 40)
            .Select(i => Task.Factory.StartNew(() => Pester(outside, Coast.SecretOf($"Loki {i}"), deed == "pings", end.Token), TaskCreationOptions.LongRunning))
            .ToArray();
        Thread.Sleep(500);
        var busy = TimeOfAnswer(anna);
        await end.CancelAsync();
        await Task.WhenAll(attack);
        Assert.True(anna.IsInside);
        Assert.InRange(busy / quiet, 0, 20);
    }

    /// <summary>They have saved as much as they can, ask for it again and again, and read no answers.</summary>
    [Fact]
    public async Task WhoeverAsksForLongAnswersHoldsUpNobodyElse()
    {
        using var program = await ServerProcess.Start(coast.Folder, isAlone: true, isSmall: true);
        var outside = Coast.FromOutside(program.Address);
        string[] secrets = [.. Enumerable.Range(0, 40).Select(i => Coast.SecretOf($"Loki {i}"))];
        foreach (var secret in secrets)
            await Save(outside, secret);
        var anna = new Intruder(() => new WebSocketConnection(program.Address, Coast.SecretOf("Anna")));
        await HoldUpNobody(anna, secrets.Select(secret => (Action<CancellationToken>)(end => AskForSave(outside, secret, end))));
    }

    static async Task Save(Uri server, string secret, int length = 250_000, SocketsHttpHandler? line = null)
    {
        using var http = new HttpClient(line ?? new()) { BaseAddress = new($"http://{server.Authority}"), DefaultRequestHeaders = { { "auth-key", $"auth-0-{secret}" } } };
        await http.PostAsync("/users", new FormUrlEncodedContent([new("password", secret)]));
        // In the answer, each of these letters becomes two.
        using var answer = await http.PutAsync("/save", new StringContent($"names=A-1&record={new string('"', length)}", null, "application/x-www-form-urlencoded"));
        answer.EnsureSuccessStatusCode();
    }

    static void AskForSave(Uri server, string secret, CancellationToken end, int mostOpen = 60)
    {
        var request = Encoding.ASCII.GetBytes($"GET /save/ HTTP/1.1\r\nHost: x\r\nauth-key: auth-0-{secret}\r\n\r\n");
        var open = new Queue<Socket>();
        // As often as it is answered: sixty times at once, and then twice a second.
        for (var asked = 0; !end.IsCancellationRequested; end.WaitHandle.WaitOne(++asked < 60 ? 0 : 500))
        {
            if (open.Count == mostOpen)
                open.Dequeue().Dispose();
            var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
            open.Enqueue(socket);
            try
            {
                socket.Connect(server.Host, server.Port);
                socket.Send(request);
            }
            catch (SocketException)
            {
                // The server has too many connections from this address.
            }
        }
        foreach (var socket in open)
            socket.Dispose();
    }

    /// <summary>
    /// At each address that this machine has in a network, ninety players have saved as much as they can. They ask for it as often as they may, and read no
    /// answers. Meanwhile, Anna plays and saves on a server with little memory.
    /// </summary>
    [Fact]
    public async Task WhoeverReadsNoAnswersDoesntFillTheMemory()
    {
        const int MostOpen = 10_000;
        using var program = await ServerProcess.Start(coast.Folder, isAlone: true, megabytes: 1000);
        (Uri Server, string Secret)[] lokis =
            [.. from server in Coast.AllFromOutside(program.Address) from i in Enumerable.Range(0, 90) select (server, Coast.SecretOf($"{server.Host} {i}"))];
        foreach (var (_, secret) in lokis)
            await Save(program.Address, secret);
        var anna = new Intruder(() => new WebSocketConnection(program.Address, Coast.SecretOf("Anna")));
        anna.Enter("Valhalla");
        // Until now, what the others have saved has counted for this machine, and so for Anna. The server soon forgets that.
        for (var left = lokis.Length / 6; left > 0; left--, Thread.Sleep(100))
            anna.Ask();
        using var end = new CancellationTokenSource();
        var attack = Array.ConvertAll(lokis, loki =>
            Task.Factory.StartNew(() => AskForSave(loki.Server, loki.Secret, end.Token, MostOpen / lokis.Length), TaskCreationOptions.LongRunning));
        var longest = 0.0;
        for (var begun = Stopwatch.StartNew(); begun.Elapsed.TotalSeconds < ByHand.Read("SECONDS", 15);)
        {
            var start = Stopwatch.GetTimestamp();
            var save = Save(program.Address, Coast.SecretOf("Anna"), length: 18_000);
            for (; !save.IsCompleted; Thread.Sleep(100))
                anna.Ask();
            await save;
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalSeconds);
            // She sends no more requests than she may.
            Thread.Sleep(1000);
        }
        Assert.True(anna.IsInside);
        await end.CancelAsync();
        await Task.WhenAll(attack);
        TestContext.Current.SendDiagnosticMessage($"The longest save took {longest:0.00} s");
    }

    /// <summary>They open connections only to close them at once, and the server learns of each.</summary>
    [Fact]
    public async Task WhoeverOnlyKnocksHoldsUpNobodyElse()
    {
        using var program = await ServerProcess.Start(coast.Folder, isAlone: true, isSmall: true);
        var outside = Coast.FromOutside(program.Address);
        var anna = new Intruder(() => new WebSocketConnection(program.Address, Coast.SecretOf("Anna")));
        await HoldUpNobody(anna, Enumerable.Repeat<Action<CancellationToken>>(end => Knock(outside, end), 8));
    }

    static void Knock(Uri server, CancellationToken end)
    {
        var there = new IPEndPoint(IPAddress.Parse(server.Host), server.Port);
        while (!end.IsCancellationRequested)
        {
            using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { LingerState = new(true, 0), Blocking = false };
            try
            {
                socket.Connect(there);
            }
            catch (SocketException)
            {
                // It doesn't wait for the server.
            }
        }
    }

    /// <summary>
    /// For each greeting of TLS, the server has to calculate a signature and more, even if nobody reads its answer. It gets as many as it can take.
    /// </summary>
    [Fact]
    public async Task WhoeverOnlyGreetsHoldsUpNobodyElse()
    {
        var certificate = Path.Combine(coast.Folder, "server.pem");
        using (var key = RSA.Create(2048))
        {
            using var made = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)
                .CreateSelfSigned(DateTimeOffset.Now, DateTimeOffset.Now.AddDays(1));
            File.WriteAllText(certificate, $"{made.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}");
        }
        using var program = await ServerProcess.Start(coast.Folder, isAlone: true, certificate: certificate, isSmall: true);
        var outside = Coast.FromOutside(program.Address);
        using var dialler = new HttpMessageInvoker(ServerProcess.Trusting());
        var anna = new Intruder(() => new WebSocketConnection(program.Address, Coast.SecretOf("Anna"), dialler));
        using var greeting = new MemoryStream();
        using (var client = new SslStream(greeting))
            Assert.Throws<IOException>(() => client.AuthenticateAsClient("localhost"));
        await HoldUpNobody(anna, Enumerable.Repeat<Action<CancellationToken>>(end => Greet(outside, greeting.ToArray(), end), 4));
    }

    /// <summary>While others do all of this, Anna, who is somewhere else, hardly waits longer for an answer than before.</summary>
    static async Task HoldUpNobody(Intruder anna, IEnumerable<Action<CancellationToken>> deeds)
    {
        anna.Enter("Valhalla");
        TimesOfAnswers(anna);
        var quiet = TimesOfAnswers(anna).Sum();
        using var end = new CancellationTokenSource();
        var attack = deeds.Select(deed => Task.Factory.StartNew(() => deed(end.Token), TaskCreationOptions.LongRunning)).ToArray();
        Thread.Sleep(500);
        var busy = TimesOfAnswers(anna).Sum();
        await end.CancelAsync();
        await Task.WhenAll(attack);
        TestContext.Current.SendDiagnosticMessage($"{busy / quiet:0.0} times as long");
        Assert.True(anna.IsInside);
        Assert.InRange(busy / quiet, 0, 20);
    }

    static void Greet(Uri server, byte[] greeting, CancellationToken end)
    {
        var open = new Queue<Socket>();
        while (!end.IsCancellationRequested)
        {
            var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { LingerState = new(true, 0), SendTimeout = 1000 };
            open.Enqueue(socket);
            try
            {
                socket.Connect(server.Host, server.Port);
                socket.Send(greeting);
            }
            catch (SocketException)
            {
                // The server has too many connections from this address.
            }
            if (open.Count > 200)
                open.Dequeue().Dispose();
        }
        foreach (var socket in open)
            socket.Dispose();
    }

    /// <summary>Each of them asks for more than the server can keep for all, and reads nothing.</summary>
    [Fact]
    public async Task WhoeverReadsNothingDoesntFillTheMemory()
    {
        using var program = await ServerProcess.Start(coast.Folder, isAlone: true, megabytes: 200);
        var outside = Coast.FromOutside(program.Address);
        using var end = new CancellationTokenSource();
        // The accounts are made from this machine, because any other address could only make a few.
        foreach (var i in Enumerable.Range(0, 200))
            new Intruder(() => new WebSocketConnection(program.Address, Coast.SecretOf($"Loki {i}"))).Enter("Hut");
        var anna = new Intruder(() => new WebSocketConnection(program.Address, Coast.SecretOf("Anna")));
        anna.Enter("Valhalla");
        var attack = Enumerable.Range(0, 200).Select(i => Demand(outside, Coast.SecretOf($"Loki {i}"), end.Token)).ToArray();
        for (var second = 0; second < 15; second++)
        {
            anna.Ask();
            Thread.Sleep(1000);
        }
        Assert.True(anna.IsInside);
        await end.CancelAsync();
        await Task.WhenAll(attack);
    }

    static async Task Demand(Uri server, string secret, CancellationToken end)
    {
        while (!end.IsCancellationRequested)
        {
            using var socket = new ClientWebSocket();
            socket.Options.SetRequestHeader("Authorization", $"Bearer {secret}");
            try
            {
                await socket.ConnectAsync(server, end);
                var message = new MessageWriter().Start(ClientMessage.Hello).Number(RoomService.Protocol).Text("Skirmora").Text("1.0").Bool(false).Finish();
                for (; ; message = Intruder.LongQuestion)
                    await socket.SendAsync(message, WebSocketMessageType.Binary, endOfMessage: true, end);
            }
            catch (Exception e) when (e is WebSocketException or OperationCanceledException)
            {
                // The server has cut it off, or the test is over.
            }
        }
    }

    /// <summary>What TLS adds to a message is no reason to cut off a player, even if it comes to more than a whole message in the end.</summary>
    [Fact]
    public async Task WhoeverOnlySendsMessagesOverAnOlderTlsKeepsTheConnection()
    {
        const double Often = 400;
        var (certificate, authority, sent) = (Path.Combine(coast.Folder, "server.pem"), new Authority(), 0);
        File.WriteAllText(certificate, authority.Issue(DateTimeOffset.Now, days: 30));
        // Its time only passes with the messages, so that they are never too many.
        await using var program = await RealServer.Start(coast.Folder, () => sent / Often, certificate: certificate);
        using var handler = authority.Dial([]);
        handler.SslOptions.EnabledSslProtocols = SslProtocols.Tls12;
        using var dialler = new HttpMessageInvoker(handler);
        var anna = new Intruder(() => new WebSocketConnection(new UriBuilder(program.Address) { Host = "localhost" }.Uri, Coast.SecretOf("Anna"), dialler));
        anna.Enter("Valhalla");
        var message = new MessageWriter().Start(ClientMessage.Streams).Number(ObjectIds.Of(0, 1)).Values([new byte[150]]).Finish();
        for (; sent < 40_000 && anna.IsInside; sent++)
        {
            anna.Send(message);
            if (sent % Often == 0)
                anna.Ask();
        }
        Assert.True(anna.IsInside);
    }

    /// <summary>Each piece of a request is work for the server, even one with a single letter.</summary>
    [Fact]
    public async Task WhoeverSendsARequestInPiecesLosesTheConnection()
    {
        var server = await coast.Serve();
        using var http = new HttpClient();
        using var request = new HttpRequestMessage(HttpMethod.Put, new UriBuilder(server) { Scheme = "http", Path = "save" }.Uri) { Content = new StringContent("names=A-1") };
        request.Headers.TransferEncodingChunked = true;
        await Assert.ThrowsAsync<HttpRequestException>(() => http.SendAsync(request, TestContext.Current.CancellationToken));
    }

    /// <summary>Loki has to wait before each message. Meanwhile, he costs the rooms nothing: they hardly even look at their clock.</summary>
    [Fact]
    public async Task WhoeverHasToWaitKeepsNobodyBusy()
    {
        const int Waits = 20;
        var (start, looks) = (Stopwatch.GetTimestamp(), 0);
        await using var program = await RealServer.Start(coast.Folder, () =>
        {
            Interlocked.Increment(ref looks);
            return Stopwatch.GetElapsedTime(start).TotalSeconds;
        });
        var loki = new Intruder(() => new WebSocketConnection(program.Address, Coast.SecretOf("Loki")));
        loki.Enter("Valhalla");
        loki.Shout(messages: 40);
        loki.Ask();
        var before = looks;
        loki.Shout(Waits);
        loki.Ask();
        Assert.InRange(looks - before, Waits, 40 * Waits);
    }

    static void Pester(Uri server, string secret, bool pings, CancellationToken end)
    {
        const string Request = "GET / HTTP/1.1\r\nHost: x\r\n";
        var greeting = $"{Request}Authorization: Bearer {secret}\r\nConnection: Upgrade\r\nUpgrade: websocket\r\nSec-WebSocket-Version: 13\r\n"
            + $"Sec-WebSocket-Key: {Convert.ToBase64String(new byte[16])}\r\n\r\n";
        byte[] ping = [0x89, 0x80, 0, 0, 0, 0];
        // So many that the next ones arrive before the server has answered these.
        var many = (pings ? Enumerable.Repeat(ping, 10_000) : Enumerable.Repeat(Encoding.ASCII.GetBytes($"{Request}\r\n"), 100)).SelectMany(one => one).ToArray();
        var answers = new byte[1 << 16];
        while (!end.IsCancellationRequested)
        {
            try
            {
                using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { SendTimeout = 1000, ReceiveTimeout = 1000 };
                socket.Connect(server.Host, server.Port);
                if (pings)
                    socket.Send(Encoding.ASCII.GetBytes(greeting));
                do
                    socket.Send(many);
                while (socket.Receive(answers) > 0 && !end.IsCancellationRequested);
            }
            catch (SocketException)
            {
                // The server has closed the connection, or waits until its answers are read.
            }
        }
    }

    /// <summary>How many milliseconds the player usually waits for an answer.</summary>
    static double TimeOfAnswer(Intruder player)
    {
        var times = TimesOfAnswers(player);
        Array.Sort(times);
        return times[times.Length / 2];
    }

    static double[] TimesOfAnswers(Intruder player)
    {
        var times = new double[100];
        foreach (ref var time in times.AsSpan())
        {
            time = player.Ask();
            Thread.Sleep(10);
        }
        return times;
    }

    static void KeepBusy(string deed, string room, Intruder loki, Intruder hela, CountdownEvent ready, CancellationToken end)
    {
        string[] properties = [.. Enumerable.Range(0, Limits.Properties).Select(i => $"{i}".PadLeft(Limits.NameBytes))];
        loki.Enter(room);
        loki.Ask();
        hela.Enter(room);
        hela.Ask();
        var theirs = ObjectIds.Of(1, 0);
        const int Turns = 9;
        if (deed.StartsWith("destroy"))
        {
            loki.Make(theirs);
            for (var calls = 0; calls < 450; calls++)
                loki.CallForLater(theirs);
        }
        else if (deed.StartsWith("make"))
        {
            // Whatever a master has made stays in the room after it has left. So they take turns until the room is full.
            for (var turn = 1; turn <= Turns; turn++)
            {
                for (var made = 0; made < 450; made++)
                    loki.Make(ObjectIds.Of(turn, made), forRoom: true);
                loki.Ask();
                loki.Enter(room);
                loki.Ask();
                (loki, hela) = (hela, loki);
            }
            loki.Enter($"{room}, too");
        }
        ready.Signal();
        for (; !end.IsCancellationRequested; Thread.Sleep(100))
        {
            // As much as fits into what one account may cause, so that it never has to wait for that.
            for (var i = 0; i < 40; i++)
            {
                if (deed.StartsWith("make"))
                {
                    var own = ObjectIds.Of(Turns + 2, i);
                    hela.Make(own);
                    hela.Destroy(own);
                }
                else if (deed.StartsWith("destroy"))
                    hela.Destroy(theirs);
                else if (i == 0)
                    hela.Search(room, properties);
            }
            hela.Ask();
        }
        hela.Leave();
    }

    static int Shout(Intruder loki)
    {
        loki.Enter(intoRoom: true);
        loki.Wait();
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start).TotalSeconds < 10;)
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
        // Each time with another account, because one alone would soon have to wait.
        var accounts = 0;
        var loki = new Intruder(() => new WebSocketConnection(server, Coast.SecretOf($"Loki {seed} {accounts++}")));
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
