using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Skirmora.Engine;

namespace Skirmora.Bench;

/// <summary>Ten minutes of a match of eight armies without a window. It may take a hundredth of that, 6 s.</summary>
[SimpleJob(RunStrategy.Monitoring, iterationCount: 10)]
public class MatchBenchmark
{
    const int Steps = 600 * 20;

    [IterationSetup]
    public void Begin()
    {
        App.Restart();
        Registry.Fill();
        FirstScene.OpenWithoutScreens(levelWithoutTutorial: 1);
        Scenes.Load(Skirmish.Name);
        for (var frames = 0; frames < 20; frames++)
            App.Frame();
        Camera.Main?.Object.Destroy();
    }

    [Benchmark]
    public void TenMinutes()
    {
        for (var steps = 0; steps < Steps; steps++)
            App.Frame();
    }
}
