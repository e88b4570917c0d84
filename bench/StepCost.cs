using System.Diagnostics;

namespace Skirmora.Bench;

/// <summary>What physics steps have cost on average.</summary>
sealed class StepCost
{
    readonly Stopwatch time = new();
    long bytes;
    int steps;

    public double Microseconds => time.Elapsed.TotalMicroseconds / steps;
    public double Bytes => (double)bytes / steps;

    /// <param name="act">Is done before each step, and counts.</param>
    public void Play(int count, Action? act = null)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        time.Start();
        for (var step = 0; step < count; step++)
        {
            act?.Invoke();
            App.Frame();
        }
        time.Stop();
        bytes += GC.GetAllocatedBytesForCurrentThread() - before;
        steps += count;
    }
}
