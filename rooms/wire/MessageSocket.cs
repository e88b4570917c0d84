using System.Net.WebSockets;
using System.Threading.Channels;

namespace Skirmora.Rooms;

/// <summary>Whole messages over a WebSocket, the same at both ends. Sending never waits for the other side.</summary>
/// <param name="socket">The open socket.</param>
/// <param name="maxMessage">
/// The maximum length. Once a message exceeds it, the part that has arrived is passed on, so that the receiver can see that it is too long.
/// </param>
sealed class MessageSocket(WebSocket socket, int maxMessage) : IPeer
{
    static readonly TimeSpan Farewell = TimeSpan.FromSeconds(2);

    /// <summary>A peer that is further behind wouldn't get the rest by then.</summary>
    const int Rest = 64 * 1024;

    readonly Channel<byte[]> leaving = Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });
    int backlog;
    int waiting;

    public int Waiting => Volatile.Read(ref waiting);

    /// <summary>Sends a message as soon as the socket can. A peer that doesn't keep up loses the connection.</summary>
    public void Send(byte[] message)
    {
        Interlocked.Increment(ref waiting);
        if (leaving.Writer.TryWrite(message) && Interlocked.Add(ref backlog, Limits.WorkFor(message.Length)) > Limits.Backlog)
            Abort(TimeSpan.Zero);
    }

    /// <summary>Ends the connection once everything has been sent, or after a short wait at the latest.</summary>
    public void Close()
    {
        if (leaving.Writer.TryComplete())
            Abort(Volatile.Read(ref backlog) > Rest ? TimeSpan.Zero : Farewell);
    }

    // Never aborts immediately: the caller may be in the middle of something that the end of this connection would change.
    void Abort(TimeSpan after) => Task.Delay(after).ContinueWith(_ => socket.Abort(), TaskScheduler.Default);

    /// <summary>
    /// Passes on each message until the connection is over. The next one stays in the network until the last one has been dealt with. So whoever sends too
    /// much is held back there.
    /// </summary>
    public async Task Run(Func<ReadOnlyMemory<byte>, Task> receive)
    {
        try
        {
            await Task.WhenAll(Transmit(), Receive(receive));
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException)
        {
            // The connection is broken on one side or the other.
        }
    }

    async Task Transmit()
    {
        var sent = 0;
        await foreach (var message in leaving.Reader.ReadAllAsync())
        {
            // The peer may receive it before this thread goes on.
            Interlocked.Decrement(ref waiting);
            await socket.SendAsync(message.AsMemory(), WebSocketMessageType.Binary, endOfMessage: true, default);
            Interlocked.Add(ref backlog, -Limits.WorkFor(message.Length));
            // Thousands may be waiting for a player who returns. Others need this thread, too.
            if (++sent % 100 == 0)
                await Task.Yield();
        }
        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
    }

    async Task Receive(Func<ReadOnlyMemory<byte>, Task> receive)
    {
        try
        {
            var (buffer, length) = (new byte[512], 0);
            while (await socket.ReceiveAsync(buffer.AsMemory(length), default) is { MessageType: not WebSocketMessageType.Close } part)
            {
                length += part.Count;
                if (part.EndOfMessage || length > maxMessage)
                {
                    await receive(buffer.AsMemory(0, length));
                    length = 0;
                }
                else if (length == buffer.Length)
                    Array.Resize(ref buffer, 2 * length);
            }
        }
        finally
        {
            Close();
        }
    }
}
