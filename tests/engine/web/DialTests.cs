using System.Net;
using System.Net.Sockets;

namespace Skirmora.Engine.Tests;

public sealed class DialTests : IDisposable
{
    readonly List<Socket> sockets = [];

    public void Dispose() => sockets.ForEach(socket => socket.Dispose());

    static Socket Open() => new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);

    /// <summary>An address that answers, refuses, says nothing, or can't be reached from here.</summary>
    IPEndPoint Address(string kind)
    {
        if (kind == "unreachable")
            // Only for several receivers, so nobody can connect to it.
            return new(IPAddress.Parse("224.0.0.1"), 80);
        var socket = Open();
        sockets.Add(socket);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        var address = (IPEndPoint)socket.LocalEndPoint!;
        if (kind != "refuses")
            socket.Listen(1);
        // Once nobody accepts those who wait, the system ignores all others.
        while (kind == "silent" && Connects(address)) { }
        return address;
    }

    bool Connects(IPEndPoint address)
    {
        sockets.Add(Open());
        return sockets[^1].ConnectAsync(address).Wait(200);
    }

    /// <summary>Without a second attempt, the system would wait two minutes for a silent address.</summary>
    [Theory]
    [InlineData("answers")]
    [InlineData("refuses", "answers")]
    [InlineData("silent", "answers")]
    [InlineData("silent", "refuses", "silent", "answers")]
    [InlineData("unreachable", "answers", "refuses")]
    public async Task OneAddressThatAnswersIsEnough(params string[] kinds)
    {
        var addresses = kinds.Select(Address).ToArray();
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(30));
        using var socket = await Dial.ConnectToFirst(addresses, patience.Token);
        Assert.Equal(addresses[Array.IndexOf(kinds, "answers")], socket.RemoteEndPoint);
    }

    /// <summary>A server that hangs still accepts connections, so whoever gets no answer there has to try another one.</summary>
    [Fact]
    public async Task EachAttemptReachesAnotherMachine()
    {
        var addresses = Enumerable.Repeat("answers", 8).Select(Address).ToArray();
        var reached = new HashSet<EndPoint?>();
        foreach (var _ in addresses)
        {
            using var socket = await Dial.ConnectToFirst([.. Dial.Arrange(addresses)], TestContext.Current.CancellationToken);
            reached.Add(socket.RemoteEndPoint);
        }
        Assert.Equal(addresses.Length, reached.Count);
    }

    [Theory]
    [InlineData("refuses", "unreachable")]
    [InlineData("unreachable", "refuses")]
    public async Task ARefusalIsTheReasonThatIsGiven(params string[] kinds)
    {
        var trouble = await Assert.ThrowsAsync<SocketException>(() => Dial.ConnectToFirst([.. kinds.Select(Address)], TestContext.Current.CancellationToken));
        Assert.Equal(SocketError.ConnectionRefused, trouble.SocketErrorCode);
    }

    /// <summary>A name server that takes longer than an attempt to connect, and a router that never answers the question for IPv6 addresses.</summary>
    /// <param name="answered">The kind of addresses that is found in the end.</param>
    [Theory]
    [InlineData(AddressFamily.Unspecified)]
    [InlineData(AddressFamily.InterNetwork)]
    public async Task ASlowNameServerIsHeardOut(AddressFamily answered)
    {
        var (name, usual, answer, questions) = ($"{Guid.NewGuid()}.example", Dial.NameServer, new TaskCompletionSource<IPAddress[]>(), 0);
        Dial.NameServer = (asked, kind) =>
        {
            // Other tests run at the same time.
            if (asked != name)
                return usual(asked, kind);
            questions++;
            return kind == answered ? answer.Task : new TaskCompletionSource<IPAddress[]>().Task;
        };
        try
        {
            using (var patience = new CancellationTokenSource(TimeSpan.FromSeconds(1)))
                await Assert.ThrowsAnyAsync<OperationCanceledException>(() => Dial.Find(name, patience.Token));
            var first = answer;
            answer = new();
            first.SetResult([IPAddress.Loopback]);
            // The second time, it takes as long, but the name's addresses are known.
            for (var time = 0; time < 2; time++)
                Assert.Equal([IPAddress.Loopback], await Dial.Find(name, TestContext.Current.CancellationToken).WaitAsync(TimeSpan.FromSeconds(30), TestContext.Current.CancellationToken));
            // Those that are still open aren't repeated.
            Assert.InRange(questions, 2, 3);
        }
        finally
        {
            Dial.NameServer = usual;
        }
    }

    [Fact]
    public async Task NobodyWaitsAfterGivingUp()
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(0.1));
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => Dial.ConnectToFirst([Address("silent"), Address("silent")], patience.Token));
    }
}
