using System.Runtime.InteropServices;

namespace Skirmora.Desktop;

/// <summary>
/// A system clock that is never adjusted and keeps running while the machine sleeps. The clocks of .NET either stop during sleep or may be adjusted.
/// </summary>
static class SteadyClock
{
    /// <summary>CLOCK_BOOTTIME on Linux, CLOCK_MONOTONIC on macOS.</summary>
    static readonly int UnixClock = OperatingSystem.IsMacOS() ? 6 : 7;

    public static TimeSpan Now => OperatingSystem.IsWindows() ? TimeSpan.FromMilliseconds(GetTickCount64()) : ReadUnixClock();

    static TimeSpan ReadUnixClock() =>
        clock_gettime(UnixClock, out var time) == 0 ? new(time.Seconds * TimeSpan.TicksPerSecond + time.Nanoseconds / TimeSpan.NanosecondsPerTick) : default;

    readonly record struct UnixTime(nint Seconds, nint Nanoseconds);

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out UnixTime time);

    [DllImport("kernel32")]
    static extern ulong GetTickCount64();
}
