namespace Skirmora.FX;

/// <summary>One cloud in the row of dust clouds between two fighting swarms, with blows, and gear that flies off the fighters.</summary>
sealed class FightCloud : SceneObject
{
    /// <summary>The dust while the swarms touch.</summary>
    static readonly Burst Scuffle = new("effect/dust")
    {
        Rate = 3,
        Duration = 0.5f,
        Loops = true,
        Life = new(0.4f, 0.7f),
        Radius = 2,
        Rise = new(0.5f, 2),
        Size = new(0.6f, 1),
        EndSize = 1.4f,
    };

    /// <summary>The dust when both sides rush at each other. It is gone before the losers fall.</summary>
    static readonly Burst Rush = new("effect/dust")
    {
        Rate = 26,
        Duration = 0.2f,
        Life = new(0.25f, 0.45f),
        Radius = 1.8f,
        Height = new(0, 1),
        Speed = new(1, 4),
        Rise = new(0.5f, 2.5f),
        Drag = 1.5f,
        Size = new(0.9f, 1.5f),
        EndSize = 1.4f,
    };

    static readonly Burst Hits = new("effect/hit")
    {
        Rate = 8,
        Duration = 0.35f,
        Life = 0.25f,
        Radius = 2,
        Height = new(1, 3.5f),
        Size = new(0.6f, 1.1f),
        Roll = new(0, 360),
    };

    readonly Particles scuffle = new(Scuffle), rush = new(Rush) { Order = 1 }, hits = new(Hits) { Order = 2 }, gear;

    /// <param name="gear">The picture of the gear that flies off.</param>
    public FightCloud(string gear) : base("cloud")
    {
        this.gear = new(FightEffects.Gear(gear, 5, 0.3f)) { Order = 1 };
        Components.Add(scuffle);
        Components.Add(rush);
        Components.Add(hits);
        Components.Add(this.gear);
    }

    public bool IsAlive => scuffle.IsAlive || rush.IsAlive || hits.IsAlive || gear.IsAlive;

    /// <summary>Starts with dust only, because the swarms touch but haven't clashed yet.</summary>
    public void Begin()
    {
        rush.StopEmitting();
        hits.StopEmitting();
        gear.StopEmitting();
    }

    /// <summary>Adds dust as both sides rush at each other.</summary>
    public void Clash() => rush.Restart();

    /// <summary>Shows the blows, and gear flying off.</summary>
    public void Strike()
    {
        hits.Restart();
        gear.Restart();
    }

    /// <summary>Stops making dust, and lets what is in the air settle.</summary>
    public void End() => scuffle.StopEmitting();
}
