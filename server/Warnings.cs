using System.Threading.RateLimiting;

namespace Skirmora.Server;

/// <summary>
/// Writes down what players can bring about again and again, and so seldom that nobody fills the disk with it. Each who writes has a limit of
/// its own.
/// </summary>
sealed class Warnings(ILogger<Warnings> log) : IDisposable
{
    readonly FixedWindowRateLimiter lines = new(new() { PermitLimit = 30, Window = TimeSpan.FromMinutes(1) });

    public void Write(string text)
    {
        if (lines.AttemptAcquire().IsAcquired)
            log.LogWarning("{Event}", text);
    }

    public void Dispose() => lines.Dispose();
}
