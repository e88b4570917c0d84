using ColliderType = Skirmora.SwarmLogic.SwarmCollider.ColliderType;

namespace Skirmora.SwarmLogic;

/// <summary>Builds a swarm, with its volumes and its visible parts.</summary>
public static class SwarmTemplate
{
    public const string Name = "Swarm";

    /// <summary>
    /// The size of the circle around each swarm that makes two swarms of an army merge when it touches the other's, as a share of the swarm's radius.
    /// </summary>
    const float MergeRadius = 0.4f;

    /// <summary>
    /// The centre of the circle in which a swarm fights and is drawn, relative to its position: slightly further up the screen, because soldiers are
    /// tall.
    /// </summary>
    static readonly Vector3 Middle = new(0, 0, 0.65f);

    /// <summary>How much thicker the ring is at the front, which attacks, and how much thinner at the rear, which can only defend.</summary>
    const float Front = 0.75f;

    /// <summary>Whether a peer may create this swarm: only for its own army, and no more than an army can have.</summary>
    public static bool IsHonest(SharedObject made) =>
        UnitValues.Read(made) is { } swarm
        && made.ArmyOfMaker(swarm.OwnerID) is { } army
        && army.SwarmsMade <= UnitCreator.SpareSwarms;

    public static SceneObject Build()
    {
        var (ring, rim) = (new Ring { Order = -1, Front = Front }, new Ring { Order = -2 });
        var heading = new Sprite("ground/heading") { Lies = true, Order = -1 };
        var (leftHalf, rightHalf) = (new Sprite("ground/split") { Lies = true, Order = -1, Roll = 180 }, new Sprite("ground/split") { Lies = true, Order = -1 });
        var bottom = new SwarmBottom(ring, rim, heading, leftHalf, rightHalf);
        var (center, glider, label) = (new SwarmCenter(), new Glider(), new SwarmLabel());
        var (soldiers, effects) = (new SceneObject("soldiers"), new SceneObject("effects") { LocalPosition = Middle });
        var overhead = new SceneObject("overhead") { Children = { new Canvas("label") { InWorld = Vector3.Zero, Children = { label } } } };
        var seen = new SceneObject("display")
        {
            IsActiveSelf = false,
            Components = { new Glider() },
            Children =
            {
                new("marker")
                {
                    LocalPosition = Middle,
                    Components = { bottom, ring, rim, new SetSwarmIndicator(bottom) },
                    Children =
                    {
                        new("heading") { Components = { heading } },
                        new("left half") { IsActiveSelf = false, Components = { leftHalf } },
                        new("right half") { IsActiveSelf = false, Components = { rightHalf } },
                    },
                },
                soldiers,
                effects,
                overhead,
            },
        };
        var display = new SwarmDisplay(seen, soldiers, effects, bottom, overhead, label);
        return new(Name)
        {
            Layer = BattleLayers.Swarm,
            Components = { display, new SwarmController(display, center, glider), glider, new ActiveSkillSwordAttackCollider(), new SwarmSplitShockWaveCollider() },
            Children =
            {
                new("center")
                {
                    LocalPosition = Middle,
                    Components = { center },
                    Children =
                    {
                        Volume(BattleLayers.Swarm, new() { Shape = VolumeShape.FrontHalf }, new SwarmCollider(ColliderType.Attacking)),
                        Volume(BattleLayers.Swarm, new() { Shape = VolumeShape.BackHalf }, new SwarmCollider(ColliderType.Defending)),
                        Volume(BattleLayers.MergeSwarm, new() { Radius = MergeRadius }, new MergeSwarmCollider()),
                        Volume(BattleLayers.CollectSwarm, new(), new CollectSwarmCollider(), new PowerUpBoidMagnet()),
                        Volume(BattleLayers.WholeSwarm, new(), new WholeSwarmCollider()),
                    },
                },
                seen,
            },
        };
    }

    static SceneObject Volume(int layer, Volume volume, SwarmVolume mark, params ReadOnlySpan<Component> others)
    {
        var thing = new SceneObject(mark.GetType().Name) { Layer = layer, Components = { mark, volume } };
        foreach (var other in others)
            thing.Components.Add(other);
        return thing;
    }
}
