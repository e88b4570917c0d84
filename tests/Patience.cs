using System.Diagnostics;

namespace Skirmora.Tests;

/// <summary>
/// Waits in real time for things that a test's own clock doesn't control. The limit is long enough for the slowest machine, and only matters if
/// something hangs.
/// </summary>
static class Patience
{
    public static readonly TimeSpan Limit = TimeSpan.FromMinutes(3);

    public static void Until(Func<bool> happened, string complaint = "It never happens.")
    {
        for (var waited = Stopwatch.StartNew(); !happened(); Thread.Sleep(1))
            Assert.True(waited.Elapsed < Limit, complaint);
    }
}
