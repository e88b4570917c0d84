using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;

namespace Skirmora.Bench;

/// <summary>Simulates ten minutes of a match with eight armies, without a window. This may take 6 s.</summary>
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
