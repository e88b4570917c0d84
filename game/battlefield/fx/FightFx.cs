namespace Skirmora.FX;

/// <summary>The line where two swarms fight, with the number of soldiers that it has moved. It is free while it is switched off.</summary>
sealed class FightFx : SceneObject
{
    /// <summary>The line's half, as a share of the smaller swarm's radius, and what it has at least.</summary>
    const float WidthShare = 0.8f, LeastReach = 2.4f;

    /// <summary>Clouds that lie farther apart are larger.</summary>
    const float Gap = 3.5f;

    /// <summary>So many units the winners break into the ranks of the beaten.</summary>
    const float Advance = 2;

    /// <summary>Each lies at its own depth, between the rows.</summary>
    readonly FightCloud[] clouds =
        [.. Enumerable.Range(0, 7).Select(i => new FightCloud(i % 2 == 0 ? "gear/helmet" : "gear/axe"))];

    /// <summary>Stands at the far end of the line, where it doesn't hide the fight.</summary>
    readonly SceneObject number = new("damage");

    readonly UIDamageFeedback damage = new();
    SwarmController one = null!, other = null!;

    /// <summary>Where the line lies on the way from one swarm to the other: at a share of it, and so many units on.</summary>
    float share, advance;
    float width;
    int used;
    double strikesAt = double.PositiveInfinity;

    public FightFx() : base("fight")
    {
        IsActiveSelf = false;
        foreach (var cloud in clouds)
            Children.Add(cloud);
        var words = new Caption("", 76) { Size = new(560, 130), Components = { damage } };
        number.Children.Add(new Canvas("damage") { InWorld = Vector3.Zero, Children = { BattleSign.Hold(SignRank.Losses, reach: 260, words) } });
        Children.Add(number);
    }

    public void Begin(SwarmController one, SwarmController other)
    {
        Spread(one, other, advance: 0);
        IsActiveSelf = true;
        foreach (var cloud in clouds)
            cloud.Begin();
        damage.Init(one.GetSwarmId(), other.GetSwarmId());
    }

    /// <summary>Both sides rush at each other, and a moment later their blows land.</summary>
    public void Clash(SwarmController winner, SwarmController loser)
    {
        Spread(winner, loser, Advance);
        for (var i = 0; i < used; i++)
            clouds[i].Clash();
        strikesAt = Time.Now + Boid.ImpactTime;
    }

    /// <summary>Fits the line to the swarms as they are at the start of a fight, though they grow and shrink by it.</summary>
    void Spread(SwarmController one, SwarmController other, float advance)
    {
        (this.one, this.other, this.advance) = (one, other, advance);
        share = one.GetRadius() / (one.GetRadius() + other.GetRadius());
        width = 2 * Math.Max(LeastReach, WidthShare * Math.Min(one.GetRadius(), other.GetRadius()));
        used = Math.Clamp((int)(width / LeastReach) + 1, 2, clouds.Length);
        var scale = Math.Clamp(width / (used - 1) / Gap, 1, 1.7f);
        foreach (var cloud in clouds)
            cloud.LocalScale = new(scale);
        Follow();
    }

    /// <summary>Keeps the line where the two swarms meet.</summary>
    public void Follow()
    {
        Position = SwarmsController.GetArmyCollisionCenter(one, other);
        var (from, to) = (one.GetSwarmPosition(), other.GetSwarmPosition());
        var way = (to - from).Direction();
        var middle = Vector3.Lerp(from, to, share) + way * advance;
        var along = Vector3.Cross(way, Vector3.UnitY);
        for (var i = 0; i < clouds.Length; i++)
            clouds[i].Position = middle + along * (width * (i % used / (used - 1f) - 0.5f));
        number.Position = middle + Vector3.UnitZ * (width / 2);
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
