using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;

namespace Skirmora.Rooms.Tests;

/// <summary>A server that sends far more than a game can handle.</summary>
public class FloodTests
{
    static readonly byte[] News = new MessageWriter().Start(ServerMessage.News).Text(Rooms.News.Friends).Text("Utgard").Text("").Finish(),
        Friends = new MessageWriter().Start(ServerMessage.Friends).Number(0).Finish();

    /// <summary>The picture stands still during an update, so none may take long.</summary>
    [Fact]
    public void EachUpdateHandlesOnlyAPartOfIt()
    {
        var (now, heard) = (0.0, 0);
        var player = new Islander("Anna", new Cable(_ => new Torrent(News)), () => now);
        player.Client.NewsCame += _ => heard++;
        player.Client.Connect("Skirmora", "1.0");
        for (var frame = 0; frame < 60; frame++, now += 1 / 60.0)
        {
            var before = heard;
            player.Client.Update();
            Assert.InRange(heard - before, 0, 5000);
        }
        Assert.InRange(heard, 10_000, int.MaxValue);
    }

    /// <summary>The game shows each answer about friends, which takes a while.</summary>
    [Fact]
    public void AnswersThatNobodyHasAskedForAreIgnored()
    {
        var heard = 0;
        var player = new Islander("Anna", new Cable(_ => new Torrent(Friends)), () => 0);
        player.Client.FriendsFound += _ => heard++;
        player.Client.Connect("Skirmora", "1.0");
        for (var frame = 0; frame < 10; frame++)
            player.Client.Update();
        Assert.Equal(0, heard);
    }

    /// <summary>Answers like a server, and then sends the same message again and again.</summary>
    sealed class Torrent(byte[] same) : IConnection
    {
        int left = 1_000_000;

        public bool IsOpen => true;

        public void Send(byte[] message)
        {
        }

        public bool TryReceive([MaybeNullWhen(false)] out byte[] message)
        {
            message = left == 1_000_000 ? new MessageWriter().Start(ServerMessage.Pong).Number(0).Double(0).Double(0).Finish() : same;
            return left-- > 0;
        }

        public void Close()
        {
        }
    }

    /// <summary>While the game is busy, the rest stays in the network, however long the single messages are.</summary>
    [Theory]
    [InlineData(20, 20_000_000)]
    [InlineData(1_000_000, 60_000_000)]
    public async Task AGameThatIsBusyTakesInOnlyAPartOfIt(int length, int most)
    {
        var stopped = TestContext.Current.CancellationToken;
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var game = new WebSocketConnection(new($"ws://{server.LocalEndpoint}"), "secret");
        using var line = await server.AcceptTcpClientAsync(stopped);
        using var socket = await Greet(line.GetStream());
        var (sent, message) = (0, new byte[length]);
        for (var patience = Task.Delay(TimeSpan.FromSeconds(10), stopped); sent < most; sent += length)
        {
            var sending = socket.SendAsync(message, WebSocketMessageType.Binary, endOfMessage: true, stopped);
            if (!sending.IsCompleted && await Task.WhenAny(sending, Task.Delay(500, stopped)) != sending || patience.IsCompleted)
                break;
        }
        Assert.InRange(sent, 1, most / 2);
        game.Close();
    }

    /// <summary>Accepts the request for a WebSocket.</summary>
    static async Task<WebSocket> Greet(NetworkStream line)
    {
        const string key = "Sec-WebSocket-Key: ";
        using var request = new StreamReader(line, leaveOpen: true);
        var secret = "";
        while (await request.ReadLineAsync() is { Length: > 0 } header)
            secret = header.StartsWith(key) ? header[key.Length..] : secret;
        var answer = Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(secret + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11")));
        await line.WriteAsync(Encoding.ASCII.GetBytes(
            $"HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: {answer}\r\n\r\n"));
        return WebSocket.CreateFromStream(line, isServer: true, subProtocol: null, Timeout.InfiniteTimeSpan);
    }
}
