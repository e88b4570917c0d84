using System.Runtime.InteropServices;

namespace Skirmora.Desktop;

/// <summary>The system's clock that nobody sets and that goes on while the machine sleeps. Those of .NET stand still then, or may be set.</summary>
static class SteadyClock
{
    /// <summary>What Linux calls CLOCK_BOOTTIME, and macOS CLOCK_MONOTONIC.</summary>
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
