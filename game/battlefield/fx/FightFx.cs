using Skirmora.SwarmLogic;
using Skirmora.UI;
using Skirmora.UI.Feedback;

namespace Skirmora.FX;

/// <summary>The line where two swarms fight, with the number of soldiers that it has moved. It is free while it is switched off.</summary>
sealed class FightFx : SceneObject
{
    /// <summary>The line's half, as a share of the smaller swarm's radius, and what it has at least.</summary>
    const float WidthShare = 0.8f, LeastReach = 2.4f;

    /// <summary>So many units the winners break into the ranks of the beaten.</summary>
    const float Advance = 2;

    /// <summary>Each lies at its own depth, between the rows.</summary>
    readonly FightCloud[] clouds =
        [new("gear/helmet"), new("gear/axe"), new("gear/helmet"), new("gear/axe"), new("gear/helmet")];

    readonly UIDamageFeedback damage = new();
    SwarmController? beaten;
    float width;
    int used;
    double strikesAt = double.PositiveInfinity;

    public FightFx() : base("fight")
    {
        IsActiveSelf = false;
        foreach (var cloud in clouds)
            Children.Add(cloud);
        Children.Add(new Canvas("damage") { InWorld = Vector3.Zero, Children = { new Caption("", 76) { Components = { damage } } } });
    }

    public void Begin(SwarmController one, SwarmController other)
    {
        beaten = null;
        Spread(one, other);
        Follow(one, other);
        IsActiveSelf = true;
        foreach (var cloud in clouds)
            cloud.Begin();
        damage.Init(one.GetSwarmId(), other.GetSwarmId());
    }

    /// <summary>Both sides rush at each other, and a moment later their blows land.</summary>
    public void Clash(SwarmController winner, SwarmController loser)
    {
        Spread(winner, loser);
        beaten = loser;
        for (var i = 0; i < used; i++)
            clouds[i].Clash();
        strikesAt = Time.Now + Boid.ImpactTime;
    }

    /// <summary>Is as wide as the smaller swarm at the start of a fight, though that shrinks by it.</summary>
    void Spread(SwarmController one, SwarmController other)
    {
        width = 2 * Math.Max(LeastReach, WidthShare * Math.Min(one.GetRadius(), other.GetRadius()));
        used = Math.Clamp((int)(width / LeastReach) + 1, 2, clouds.Length);
    }

    /// <summary>Lies where the two swarms meet.</summary>
    public void Follow(SwarmController one, SwarmController other)
    {
        Position = SwarmsController.GetArmyCollisionCenter(one, other);
        var way = (other.GetSwarmPosition() - one.GetSwarmPosition()).Direction();
        if (beaten != null)
            Position += way * (beaten == other ? Advance : -Advance);
        var along = Vector3.Cross(way, Vector3.UnitY);
        for (var i = 0; i < clouds.Length; i++)
            clouds[i].LocalPosition = along * (width * (i % used / (used - 1f) - 0.5f));
    }

    /// <summary>Lets what is there settle.</summary>
    public void End()
    {
        foreach (var cloud in clouds)
            cloud.End();
    }

    /// <summary>Lives through a frame, and switches itself off when the last of it is gone.</summary>
    public void Live()
    {
        if (Time.Now >= strikesAt)
        {
            strikesAt = double.PositiveInfinity;
            for (var i = 0; i < used; i++)
                clouds[i].Strike();
        }
        if (IsActiveSelf && !damage.IsShown && !Array.Exists(clouds, static cloud => cloud.IsAlive))
            IsActiveSelf = false;
    }
}
