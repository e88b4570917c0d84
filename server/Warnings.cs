using System.Threading.RateLimiting;

namespace Skirmora.Server;

/// <summary>
/// Logs problems that players can cause, up to a limit per minute, so that nobody can fill the disk. Each class that logs has its own limit.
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
