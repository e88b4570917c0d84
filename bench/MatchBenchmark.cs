using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;

namespace Skirmora.Bench;

/// <summary>Ten minutes of a match of eight armies without a window. They may take a hundredth of that, 6 s.</summary>
[SimpleJob(RunStrategy.Monitoring, iterationCount: 10)]
public class MatchBenchmark
{
    [IterationSetup]
    public void Begin()
    {
        Offline.OpenSkirmish();
        Camera.Main?.Object.Destroy();
    }

    [Benchmark]
    public void TenMinutes() => Offline.Pass(600);
}
