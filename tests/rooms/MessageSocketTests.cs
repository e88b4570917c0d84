using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;

namespace Skirmora.Rooms.Tests;

public class MessageSocketTests
{
    [Fact]
    public async Task APeerThatReadsNothingLosesTheConnection()
    {
        var here = new TcpListener(IPAddress.Loopback, 0);
        here.Start();
        using var peer = new TcpClient();
        await peer.ConnectAsync((IPEndPoint)here.LocalEndpoint, TestContext.Current.CancellationToken);
        using var line = await here.AcceptTcpClientAsync(TestContext.Current.CancellationToken);
        var socket = new MessageSocket(WebSocket.CreateFromStream(line.GetStream(), isServer: true, null, TimeSpan.Zero), maxMessage: 100);

        var life = socket.Run(_ => Task.CompletedTask);
        // Send more than the system can buffer while the peer reads nothing.
        for (var sent = 0; sent < 200; sent++)
            socket.Send(new byte[100_000]);
        await life.WaitAsync(Patience.Limit, TestContext.Current.CancellationToken);
    }
}
