using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Skirmora.Server.Tests;

/// <summary>Connections from this machine that seem to come from any address in the world. The server tells them apart by their ports.</summary>
public sealed class World
{
    readonly ConcurrentDictionary<int, IPAddress> addresses = [];

    public IPEndPoint OriginOf(IPEndPoint known) => addresses.TryGetValue(known.Port, out var address) ? new(address, known.Port) : known;

    /// <summary>Opens a connection that seems to come from the address.</summary>
    public Socket Connect(string address, Uri server)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        addresses[((IPEndPoint)socket.LocalEndPoint!).Port] = IPAddress.Parse(address);
        socket.Connect(server.Host, server.Port);
        return socket;
    }

    /// <summary>For requests and players' sockets that seem to come from the address.</summary>
    public SocketsHttpHandler From(string address, Uri server) =>
        new() { ConnectCallback = (_, _) => new(new NetworkStream(Connect(address, server), ownsSocket: true)) };
}
