using BenchmarkDotNet.Attributes;

namespace Skirmora.Bench;

/// <summary>
/// A full battle: 8 armies of up to 4 swarms, and 496 groups of free soldiers. A physics step may take 0.4 ms, or 1 ms where the camera
/// sees the whole field and so 4,000 to 8,000 soldiers are drawn. Seven bots think 5 times a second, in at most 0.2 ms altogether. Only
/// messages leave garbage: about 200 bytes a step.
/// </summary>
[MemoryDiagnoser]
[InvocationCount(StepsOfTurn)]
public class BattleBenchmark
{
    const int StepsOfTurn = 2000, Soldiers = 1450;

    [Params(false, true)]
    public bool IsSeen { get; set; }

    [GlobalSetup]
    public void Build()
    {
        Offline.OpenSkirmish();
        // The round must outlast the measurement, which takes millions of steps.
        (Balancing.Instance.RoundTimeInSeconds, Balancing.Instance.PointsNeededToWinRound) = (1_000_000, int.MaxValue);
        OptionController.Instance!.CurrentQuality = Enums.Quality.High;
        LookAtTheField();
        for (var splits = 0; splits < 2; splits++)
        {
            ForEachArmy(army => army.GetSwarms().ForEach(swarm => swarm.AddBoids(400)));
            ForEachArmy(army => army.UseActiveSkill(ActiveSkillType.Split));
            Offline.Pass(Time.Step);
            ForEachArmy(Keep);
            Offline.Pass(20);
        }
        Offline.Pass(60);
    }

    /// <summary>Restores the armies, which shrink within minutes because they fight.</summary>
    [IterationSetup]
    public void Refresh() => Offline.Refresh(Soldiers);

    void LookAtTheField()
    {
        var camera = Camera.Main!;
        camera.Object.Get<CameraController>()!.IsEnabled = false;
        camera.Object.Position = new(0, 21, IsSeen ? -20 : 10_000);
        camera.Size = 100;
    }

    static void ForEachArmy(Action<SwarmGroupController> change) => SwarmsController.Instance!.GetAllSwarmGroups().ForEach(change);

    /// <summary>Keeps the army from merging and from losing soldiers.</summary>
    static void Keep(SwarmGroupController army) => army.GetSwarms().ForEach(swarm =>
    {
        swarm.SetInvincible(1_000_000);
        swarm.Object.GetInChildren<MergeSwarmCollider>()?.Object.IsActiveSelf = false;
    });

    [Benchmark]
    public void Step() => App.Frame(Time.Step);

    [Benchmark]
    public void Think()
    {
        Time.Now += BehaviorTree.TickInterval;
        ForEachArmy(static army => army.AiVision.MainAiBehaviorTree?.Tick());
    }
}
