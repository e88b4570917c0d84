using System.Diagnostics;

namespace Skirmora.Tests;

/// <summary>Waits for what happens outside of a test's own clock. The limit only ends a hang: no machine is too busy for it.</summary>
static class Patience
{
    public static readonly TimeSpan Limit = TimeSpan.FromMinutes(3);

    public static void Until(Func<bool> happened, string complaint = "It never happens.")
    {
        for (var waited = Stopwatch.StartNew(); !happened(); Thread.Sleep(1))
            Assert.True(waited.Elapsed < Limit, complaint);
    }
}
