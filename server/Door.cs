using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;

namespace Skirmora.Server;

/// <summary>
/// Lets new connections in, each behind everything that has arrived for the battles. The web server alone would go on as long as any are waiting, and anybody
/// can open thousands a second only to close them. Those that have to wait stay in the network.
/// </summary>
sealed class Door(SocketTransportFactory sockets) : IConnectionListenerFactory
{
    public async ValueTask<IConnectionListener> BindAsync(EndPoint here, CancellationToken end) => new Listener(await sockets.BindAsync(here, end));

    sealed class Listener(IConnectionListener socket) : IConnectionListener
    {
        public EndPoint EndPoint => socket.EndPoint;

        public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken end)
        {
            await Task.Yield();
            return await socket.AcceptAsync(end);
        }

        public ValueTask UnbindAsync(CancellationToken end) => socket.UnbindAsync(end);
        public ValueTask DisposeAsync() => socket.DisposeAsync();
    }
}
