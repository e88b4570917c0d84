using System.Diagnostics;

namespace Skirmora.Bench;

/// <summary>What physics steps have cost on average.</summary>
sealed class StepCost
{
    readonly Stopwatch time = new();
    long bytes, bytesOfMessages;
    int steps;

    public double Microseconds => time.Elapsed.TotalMicroseconds / steps;

    static long MemoryOfMessages => Multiplayer.Client.Traffic.Memory;

    /// <param name="act">Is done before each step, and counts.</param>
    public void Play(int count, Action? act = null)
    {
        var (before, messagesBefore) = (GC.GetAllocatedBytesForCurrentThread(), MemoryOfMessages);
        time.Start();
        for (var step = 0; step < count; step++)
        {
            act?.Invoke();
            App.Frame();
        }
        time.Stop();
        bytes += GC.GetAllocatedBytesForCurrentThread() - before;
        bytesOfMessages += MemoryOfMessages - messagesBefore;
        steps += count;
    }

    public override string ToString() =>
        $"{Microseconds,6:0} us a step, {(double)bytesOfMessages / steps,6:0} bytes for messages and {(double)(bytes - bytesOfMessages) / steps,6:0} others";
}
