using BenchmarkDotNet.Attributes;

namespace Skirmora.Bench;

/// <summary>
/// A physics step on a crowded battlefield with 500 small and 150 large fixed volumes and 50 swarms,
/// each of which has six volumes. It may take 0.2 ms and leaves no garbage.
/// </summary>
[MemoryDiagnoser]
public class VolumeBenchmark
{
    static readonly int Swarm = Layers.Add("Swarm"), MergeSwarm = Layers.Add("MergeSwarm"), CollectSwarm = Layers.Add("CollectSwarm"),
        WholeSwarm = Layers.Add("WholeSwarm"), Soldier = Layers.Add("Soldier"), Tree = Layers.Add("Tree"), Camp = Layers.Add("Camp");

    static readonly Vector2 Field = new(250, 190);

    readonly Dice dice = new(1);

    [Params(0, 50)]
    public int Swarms { get; set; }

    [GlobalSetup]
    public void Build()
    {
        App.Restart();
        Layers.Meet(Swarm, Swarm);
        Layers.Meet(MergeSwarm, MergeSwarm);
        Layers.Meet(CollectSwarm, Soldier);
        Layers.Meet(WholeSwarm, Tree);
        Layers.Meet(WholeSwarm, Camp);
        for (var i = 0; i < 250; i++)
        {
            AddStanding(Soldier, new() { Radius = dice.Float(1, 2) });
            AddStanding(Tree, new() { Radius = dice.Float(1, 2) });
        }
        for (var i = 0; i < 75; i++)
        {
            AddStanding(Camp, new() { Radius = dice.Float(5, 12) });
            AddStanding(Camp, new() { Shape = VolumeShape.Box, Size = new(dice.Float(8, 20), dice.Float(8, 20)) });
        }
        for (var i = 0; i < Swarms; i++)
            AddSwarm();

        // Warm up until all lists have reached their final size.
        for (var i = 0; i < 1000; i++)
            App.Frame();
    }

    void AddStanding(int layer, Volume volume)
    {
        var item = Part(layer, volume);
        item.LocalPosition = Somewhere();
        item.LocalAngle = dice.Float(0, 360);
        Scenes.Current.Add(item);
    }

    void AddSwarm() => Scenes.Current.Add(new SceneObject
    {
        LocalPosition = Somewhere(),
        LocalScale = new(dice.Float(1, 11)),
        Components = { new Walker(Field, dice.InCircle(16)) },
        Children =
        {
            Part(Swarm, new() { Shape = VolumeShape.FrontHalf }),
            Part(Swarm, new() { Shape = VolumeShape.BackHalf }),
            Part(Swarm, new() { Radius = 1.2f }),
            Part(MergeSwarm, new() { Radius = 0.5f }),
            Part(CollectSwarm, new()),
            Part(WholeSwarm, new()),
        },
    });

    static SceneObject Part(int layer, Volume volume) => new() { Layer = layer, Components = { volume, new Feeler() } };

    Vector3 Somewhere() => new(dice.Float(-Field.X / 2, Field.X / 2), 0, dice.Float(-Field.Y / 2, Field.Y / 2));

    [Benchmark]
    public void Step() => App.Frame(Time.Step);
}
