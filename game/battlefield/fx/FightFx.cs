using Skirmora.SwarmLogic;
using Skirmora.UI;
using Skirmora.UI.Feedback;

namespace Skirmora.FX;

/// <summary>A brawl, with the number of soldiers that it has moved. It is free while it is switched off.</summary>
sealed class FightFx : SceneObject
{
    /// <summary>Clouds along the line where the swarms meet. Each lies at its own depth, between the rows.</summary>
    const int Clouds = 5;

    /// <summary>The line's half, as a share of the smaller swarm's radius, and what it has at least.</summary>
    const float WidthShare = 0.8f, LeastReach = 2.4f;

    /// <summary>As long as the swarms touch.</summary>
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

    /// <summary>As both sides rush at each other.</summary>
    static readonly Burst Dust = new("effect/dust")
    {
        Rate = 35,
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

    static readonly Burst Blows = new("effect/hit")
    {
        Rate = 8,
        Duration = 0.35f,
        Life = 0.25f,
        Radius = 2,
        Height = new(1, 3.5f),
        Size = new(0.6f, 1.1f),
        Roll = new(0, 360),
    };

    static readonly Burst[] Gear = [FightEffects.Gear("gear/helmet", 5, 0.3f), FightEffects.Gear("gear/axe", 5, 0.3f)];

    readonly Particles[] dust = new Particles[Clouds], blows = new Particles[Clouds], gear = new Particles[Clouds], scuffle = new Particles[Clouds];
    readonly UIDamageFeedback damage = new();
    float width;
    int used;
    double landsAt = double.PositiveInfinity;

    public FightFx() : base("fight")
    {
        IsActiveSelf = false;
        for (var i = 0; i < Clouds; i++)
        {
            (dust[i], blows[i], gear[i], scuffle[i]) = (new(Dust), new(Blows) { Order = 1 }, new(Gear[i % Gear.Length]), new(Scuffle));
            Children.Add(new("cloud") { Components = { dust[i], blows[i], gear[i], scuffle[i] } });
        }
        Children.Add(new Canvas("damage") { InWorld = Vector3.Zero, Children = { new Caption("", 76) { Components = { damage } } } });
    }

    public void Begin(SwarmController one, SwarmController other)
    {
        Spread(one, other);
        Follow(one, other);
        IsActiveSelf = true;
        for (var i = 0; i < Clouds; i++)
        {
            dust[i].StopEmitting();
            blows[i].StopEmitting();
            gear[i].StopEmitting();
        }
        damage.Init(one.GetSwarmId(), other.GetSwarmId());
    }

    /// <summary>Both sides rush at each other, and a moment later their blows land.</summary>
    public void Clash(SwarmController one, SwarmController other)
    {
        Spread(one, other);
        for (var i = 0; i < used; i++)
            dust[i].Restart();
        landsAt = Time.Now + Boid.ImpactTime;
    }

    /// <summary>Is as wide as the smaller swarm at the start of a fight, though that shrinks by it.</summary>
    void Spread(SwarmController one, SwarmController other)
    {
        width = 2 * Math.Max(LeastReach, WidthShare * Math.Min(one.GetRadius(), other.GetRadius()));
        used = Math.Clamp((int)(width / LeastReach) + 1, 2, Clouds);
    }

    /// <summary>Lies where the two swarms meet.</summary>
    public void Follow(SwarmController one, SwarmController other)
    {
        Position = SwarmsController.GetArmyCollisionCenter(one, other);
        var along = Vector3.Cross((other.GetSwarmPosition() - one.GetSwarmPosition()).Direction(), Vector3.UnitY);
        for (var i = 0; i < Clouds; i++)
            Children[i].LocalPosition = along * (width * (i % used / (used - 1f) - 0.5f));
    }

    /// <summary>Lets no more dust come. What is there may settle.</summary>
    public void End()
    {
        foreach (var cloud in scuffle)
            cloud.StopEmitting();
    }

    /// <summary>Lives through a frame, and switches itself off when the last of it is gone.</summary>
    public void Live()
    {
        if (Time.Now >= landsAt)
        {
            landsAt = double.PositiveInfinity;
            for (var i = 0; i < used; i++)
            {
                blows[i].Restart();
                gear[i].Restart();
            }
        }
        if (IsActiveSelf && !damage.IsShown && !IsAlive(scuffle) && !IsAlive(dust) && !IsAlive(blows) && !IsAlive(gear))
            IsActiveSelf = false;
    }

    static bool IsAlive(Particles[] clouds)
    {
        foreach (var cloud in clouds)
            if (cloud.IsAlive)
                return true;
        return false;
    }
}
