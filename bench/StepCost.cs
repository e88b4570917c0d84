using System.Diagnostics;

namespace Skirmora.Bench;

/// <summary>The average cost of physics steps.</summary>
sealed class StepCost
{
    readonly Stopwatch time = new();
    long bytes, bytesOfMessages;
    int steps, cleanSteps;

    static long MemoryOfMessages => Multiplayer.Client.Traffic.Memory;

    public void Play(int count)
    {
        time.Start();
        for (var step = 0; step < count; step++)
        {
            var (before, messagesBefore) = (GC.GetAllocatedBytesForCurrentThread(), MemoryOfMessages);
            App.Frame();
            var (taken, messages) = (GC.GetAllocatedBytesForCurrentThread() - before, MemoryOfMessages - messagesBefore);
            (bytes, bytesOfMessages) = (bytes + taken, bytesOfMessages + messages);
            if (taken == messages)
                cleanSteps++;
        }
        time.Stop();
        steps += count;
    }

    public override string ToString() =>
        $"{time.Elapsed.TotalMicroseconds / steps,6:0} us a step, {(double)bytesOfMessages / steps,6:0} bytes for messages "
        + $"and {(double)(bytes - bytesOfMessages) / steps,4:0} others, none of them in {(double)cleanSteps / steps:0%} of the steps";
}
