namespace Skirmora.FX;

/// <summary>
/// The effect between two fighting swarms: a row of dust clouds, and the number of soldiers won or lost. While inactive, it can be reused for another
/// fight.
/// </summary>
sealed class FightFx : SceneObject
{
    /// <summary>Half the row's length: this fraction of the smaller swarm's radius, but at least this many units.</summary>
    const float WidthShare = 0.8f, LeastReach = 2.4f;

    /// <summary>The usual distance between clouds. If they are farther apart, they are larger.</summary>
    const float Gap = 3.5f;

    /// <summary>How many units the winners push into the losers' ranks.</summary>
    const float Advance = 2;

    /// <summary>The clouds of the row. Each is an object of its own, so that it is drawn between the right rows of soldiers.</summary>
    readonly FightCloud[] clouds =
        [.. Enumerable.Range(0, 7).Select(i => new FightCloud(i % 2 == 0 ? "gear/helmet" : "gear/axe"))];

    /// <summary>The number of soldiers won or lost. It is behind the fight, so that it doesn't hide the soldiers.</summary>
    readonly SceneObject number = new("damage");

    readonly UIDamageFeedback damage = new();
    SwarmController one = null!, other = null!;

    /// <summary>Where the row is between the two swarms: at this fraction of the distance, plus this many units.</summary>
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

    /// <summary>Makes both sides rush at each other. A moment later, their blows land.</summary>
    public void Clash(SwarmController winner, SwarmController loser)
    {
        Spread(winner, loser, Advance);
        for (var i = 0; i < used; i++)
            clouds[i].Clash();
        strikesAt = Time.Now + Boid.ImpactTime;
    }

    /// <summary>Fits the row to the swarms' current sizes, before the fight changes them.</summary>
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

    /// <summary>Keeps the row of clouds where the two swarms meet.</summary>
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

    /// <summary>Stops the clouds, and lets them settle.</summary>
    public void End()
    {
        foreach (var cloud in clouds)
            cloud.End();
    }

    /// <summary>Updates the effect each frame, and switches it off once nothing of it is visible.</summary>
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
