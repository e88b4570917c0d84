using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Net.WebSockets;

namespace Skirmora.Rooms;

/// <summary>A connection to a server over the network.</summary>
public sealed class WebSocketConnection : IConnection
{
    readonly ConcurrentQueue<byte[]> arrived = new();
    readonly ClientWebSocket client = new();
    readonly MessageSocket socket;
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
        new(name, server => new WebSocketConnection(server == "" ? address : new Uri(address, $"//{server}"), secret, dialler)) { Address = address };

    public bool IsOpen => !isOver || !arrived.IsEmpty;

    public void Send(byte[] message) => socket.Send(message);

    public bool TryReceive([MaybeNullWhen(false)] out byte[] message) => arrived.TryDequeue(out message);

    public void Close() => socket.Close();

    async Task Run(Uri address, HttpMessageInvoker? dialler)
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(Timing.Silence));
        try
        {
            await client.ConnectAsync(address, dialler, patience.Token);
            await socket.Run(message =>
            {
                arrived.Enqueue(message.ToArray());
                return Task.CompletedTask;
            });
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            // No server answers, or nobody is waiting for it any more.
        }
        isOver = true;
        client.Dispose();
    }
}
