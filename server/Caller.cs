using System.Buffers;
using System.IO.Pipelines;
using System.Net;
using System.Runtime.CompilerServices;
using Microsoft.AspNetCore.Connections;
using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>
/// A connection. Whatever arrives on it waits for its turn, because anybody can send it, and a greeting of TLS alone is a millisecond's work. Only players'
/// messages don't, because they wait for the room service. But the web server itself handles what isn't a message, such as pings and new keys. No game sends
/// more than a little of that, so whoever does loses the connection.
/// </summary>
sealed class Caller(Doorman doorman, IPAddress from, ConnectionContext connection, IDuplexPipe line) : PipeReader, IDuplexPipe
{
    /// <summary>The most bytes around a message that is sent in one piece, with TLS.</summary>
    const int Wrapping = 14 + 29;

    /// <summary>Most messages have fewer bytes.</summary>
    const int Few = 512;

    public string Home { get; } = GameServer.NameOf(from);
    public FairQueue<Doorman.Turn>.User Usage { get; } = new();

    /// <summary>Whether it had to make space for others.</summary>
    public bool IsDismissed { get; private set; }

    /// <summary>Its place among the connections that aren't a player's socket; null if it is one.</summary>
    Guests.Guest? place;

    ReadOnlySequence<byte> arrived;

    /// <summary>How many bytes a player has sent that don't belong to a message yet.</summary>
    long loose;

    public static Caller Of(HttpContext context) => context.Features.Get<Caller>()!;

    public static async Task Admit(ConnectionContext connection, ConnectionDelegate next, Guests guests, Doorman doorman)
    {
        var from = ((IPEndPoint)connection.RemoteEndPoint!).Address;
        var caller = new Caller(doorman, from, connection, connection.Transport);
        using var place = caller.place = guests.Admit(caller);
        connection.Features.Set(caller);
        connection.Transport = caller;
        await caller.Turn;
        // Whoever has gone by now needs nothing more.
        if (!connection.ConnectionClosed.IsCancellationRequested)
            await next(connection);
    }

    /// <inheritdoc cref="Doorman.Turn"/>
    public Doorman.Turn Turn => new(doorman, this);

    public PipeReader Input => this;
    public PipeWriter Output => line.Output;

    /// <summary>Closes the connection to make space for others.</summary>
    public void Dismiss()
    {
        IsDismissed = true;
        connection.Abort();
        doorman.SendAway(this);
    }

    public void ThrowIfDismissed()
    {
        if (IsDismissed)
            throw new ConnectionAbortedException("There are too many connections from this address.");
    }

    /// <summary>Called once it is a player's socket.</summary>
    public void BecomePlayer()
    {
        place!.Dispose();
        place = null;
    }

    /// <summary>Called for each message that has arrived.</summary>
    public void Deliver(int bytes) => loose = Math.Max(0, loose - bytes - Wrapping);

    [AsyncMethodBuilder(typeof(PoolingAsyncValueTaskMethodBuilder<>))]
    public override async ValueTask<ReadResult> ReadAsync(CancellationToken end = default)
    {
        if (loose > 2 * Limits.MessageBytes)
            throw new IOException("A player sends much, but no messages.");
        try
        {
            var result = await line.Input.ReadAsync(end);
            arrived = result.Buffer;
            return result;
        }
        finally
        {
            // A connection that breaks off is work, too.
            if (place != null || loose > Few)
                await Turn;
        }
    }

    public override bool TryRead(out ReadResult result)
    {
        var isThere = line.Input.TryRead(out result);
        arrived = result.Buffer;
        return isThere;
    }

    public override void AdvanceTo(SequencePosition consumed) => AdvanceTo(consumed, consumed);

    public override void AdvanceTo(SequencePosition consumed, SequencePosition examined)
    {
        if (place == null)
            loose += arrived.Slice(0, consumed).Length;
        line.Input.AdvanceTo(consumed, examined);
    }

    public override void CancelPendingRead() => line.Input.CancelPendingRead();
    public override void Complete(Exception? exception = null) => line.Input.Complete(exception);
}
