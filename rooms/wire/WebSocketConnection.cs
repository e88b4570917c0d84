using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Net.WebSockets;

namespace Skirmora.Rooms;

/// <summary>A connection to a server over the network.</summary>
public sealed class WebSocketConnection : IConnection
{
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(5);

    readonly ConcurrentQueue<byte[]> arrived = new();
    readonly ClientWebSocket client = new();
    readonly MessageSocket socket;
    int work;
    volatile bool isOver;

    /// <param name="address">Such as <c>wss://eu.example.org</c>.</param>
    /// <param name="secret">How a server recognises the player. Anyone who has it can play as that player, so only our servers may see it.</param>
    /// <param name="dialler">Opens the connection; null for the usual way, which waits long for an address that doesn't answer.</param>
    public WebSocketConnection(Uri address, string secret, HttpMessageInvoker? dialler = null)
    {
        client.Options.SetRequestHeader("Authorization", $"Bearer {secret}");
        socket = new MessageSocket(client, Limits.Backlog);
        _ = Task.Run(() => Run(address, dialler));
    }

    /// <summary>Describes a region whose servers share an address. Any of them may send the player on to another.</summary>
    public static Region Region(string name, Uri address, string secret, HttpMessageInvoker? dialler = null) =>
        new(name, server => new WebSocketConnection(AddressOf(server, address), secret, dialler)) { Address = address };

    /// <summary>The address of one of the region's servers; the region's own if the server is empty or can't be one.</summary>
    static Uri AddressOf(string server, Uri region) => server != "" && Uri.TryCreate(region, $"//{server}", out var other) ? other : region;

    public bool IsOpen => !isOver || !arrived.IsEmpty;

    public void Send(byte[] message) => socket.Send(message);

    public bool TryReceive([MaybeNullWhen(false)] out byte[] message)
    {
        if (!arrived.TryDequeue(out message))
            return false;
        Interlocked.Add(ref work, -Limits.WorkFor(message.Length));
        return true;
    }

    public void Close() => socket.Close();

    async Task Run(Uri address, HttpMessageInvoker? dialler)
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(Timing.Silence));
        try
        {
            await client.ConnectAsync(address, dialler, patience.Token);
            await socket.Run(Take);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            // No server answers, or nobody is waiting for it any more.
        }
        isOver = true;
        client.Dispose();
    }

    /// <summary>Keeps a message for the game. If too much is waiting already, the next one stays in the network.</summary>
    async Task Take(ReadOnlyMemory<byte> message)
    {
        arrived.Enqueue(message.ToArray());
        Interlocked.Add(ref work, Limits.WorkFor(message.Length));
        while (Volatile.Read(ref work) > Limits.Backlog && client.State == WebSocketState.Open)
            await Task.Delay(Pause);
    }
}
