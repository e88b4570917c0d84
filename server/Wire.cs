using Microsoft.AspNetCore.Http.Features;
using Skirmora.Rooms;

namespace Skirmora.Server;

/// <summary>
/// What arrives on a player's socket. The web server itself handles everything that isn't a message, such as pings and empty parts of one. So nobody would
/// have to wait or pay for that, and no game sends more than a little of it. Whoever does loses the connection.
/// </summary>
sealed class Wire(IHttpUpgradeFeature upgrade, Doorman doorman, HttpContext context) : Stream, IHttpUpgradeFeature
{
    /// <summary>The most bytes around a message that is sent in one piece.</summary>
    const int Wrapping = 14;

    /// <summary>Most messages have fewer bytes.</summary>
    const int Few = 512;

    Stream socket = Null;

    /// <summary>How many bytes have arrived that don't belong to a message yet.</summary>
    int loose;

    public static void Lay(HttpContext context, Doorman doorman)
    {
        if (context.Features.Get<IHttpUpgradeFeature>() is { IsUpgradableRequest: true } upgrade)
            context.Features.Set<IHttpUpgradeFeature>(new Wire(upgrade, doorman, context));
    }

    public static Wire Of(HttpContext context) => (Wire)context.Features.Get<IHttpUpgradeFeature>()!;

    public bool IsUpgradableRequest => upgrade.IsUpgradableRequest;

    public async Task<Stream> UpgradeAsync()
    {
        socket = await upgrade.UpgradeAsync();
        return this;
    }

    /// <summary>Called for each message that has arrived.</summary>
    public void Deliver(int bytes) => loose = Math.Max(0, loose - bytes - Wrapping);

    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken end = default)
    {
        if (loose > Few)
            await doorman.Let(() => true, context);
        var count = await socket.ReadAsync(buffer, end);
        loose += count;
        return loose <= 2 * Limits.MessageBytes ? count : throw new IOException("A player sends much, but no messages.");
    }

    public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken end = default) => socket.WriteAsync(buffer, end);
    public override Task FlushAsync(CancellationToken end) => socket.FlushAsync(end);

    protected override void Dispose(bool isDisposing)
    {
        if (isDisposing)
            socket.Dispose();
        base.Dispose(isDisposing);
    }

    public override bool CanRead => true;
    public override bool CanWrite => true;
    public override bool CanSeek => false;
    public override long Length => throw new NotSupportedException();
    public override long Position { get => throw new NotSupportedException(); set => throw new NotSupportedException(); }
    public override void Flush() => socket.Flush();
    public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();
    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();
    public override void SetLength(long value) => throw new NotSupportedException();
}
