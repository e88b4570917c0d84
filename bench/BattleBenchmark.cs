using BenchmarkDotNet.Attributes;

namespace Skirmora.Bench;

/// <summary>
/// A full battle: 8 armies of 4 swarms, and 496 groups of free soldiers. A physics step of it may take 0.4 ms, and 1 ms where the camera
/// sees the whole field and with it the 4,700 soldiers that are drawn. Seven bots think 5 times a second, in at most 0.2 ms for all. Little
/// but messages leaves garbage: about 500 bytes a step.
/// </summary>
[MemoryDiagnoser]
public class BattleBenchmark
{
    [Params(false, true)]
    public bool IsSeen { get; set; }

    [GlobalSetup]
    public void Build()
    {
        Offline.OpenSkirmish();
        // Longer than any measurement, which counts millions of steps.
        Balancing.Instance.RoundTimeInSeconds = 1_000_000;
        OptionController.Instance!.CurrentQuality = Enums.Quality.High;
        LookAtTheField();
        for (var splits = 0; splits < 2; splits++)
        {
            ForEachArmy(army => army.GetSwarms().ForEach(swarm => swarm.AddBoids(400)));
            ForEachArmy(army => army.UseActiveSkill(ActiveSkillType.Split));
            ForEachArmy(Keep);
            Offline.Pass(3);
        }
        ForEachArmy(army => army.GetSwarms().ForEach(swarm => swarm.AddBoids(400)));
        Offline.Pass(60);
    }

    void LookAtTheField()
    {
        var camera = Camera.Main!;
        camera.Object.Get<CameraController>()!.IsEnabled = false;
        camera.Object.Position = new(0, 21, IsSeen ? -20 : 10_000);
        camera.Size = 100;
    }

    static void ForEachArmy(Action<SwarmGroupController> change) => SwarmsController.Instance!.GetAllSwarmGroups().ForEach(change);

    /// <summary>Lets the army neither merge nor lose soldiers.</summary>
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
