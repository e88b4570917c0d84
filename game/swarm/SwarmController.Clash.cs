namespace Skirmora.SwarmLogic;

// What the player sees of a fight in the half second after its outcome is known.
public sealed partial class SwarmController
{
    /// <summary>Seconds in which all fall whom a fight costs, one after the other.</summary>
    const float FallingTime = 0.3f;

    /// <summary>When the last one of a beaten swarm is struck, in seconds from the start of the fight.</summary>
    public const float LastBlow = Boid.ImpactTime + FallingTime;

    /// <summary>When the last blow of the latest fight lands.</summary>
    double fightsUntil;

    /// <summary>Seconds until everybody sees how the latest fight has ended.</summary>
    internal float TimeToVictory => (float)Math.Max(0, fightsUntil - Time.Now);

    /// <summary>Lets the front rows of both rush at each other. The loser's soldiers fall in the order in which they stand before the winner.</summary>
    public static void Clash(SwarmController winner, SwarmController loser)
    {
        winner.fightsUntil = loser.fightsUntil = Time.Now + LastBlow;
        winner.Meet(loser);
        loser.Meet(winner);
        loser.boids.Sort(static (one, other) => one.EnemyDistance.CompareTo(other.EnemyDistance));
        OnClash.Raise(winner, loser);
    }

    /// <summary>Between two fights, one or the other still strikes who happens to stand near enough.</summary>
    public void Skirmish(SwarmController enemy)
    {
        if (TimeToVictory == 0 && boids.Count > 0)
            boids[Dice.Effects.Int(0, boids.Count)].Meet(enemy.currentPosition, enemy.GetRadius());
    }

    void Meet(SwarmController enemy)
    {
        for (var i = 0; i < boids.Count; i++)
            boids[i].Meet(enemy.currentPosition, enemy.GetRadius());
        hero?.Meet(enemy.currentPosition, enemy.GetRadius());
    }

    /// <summary>When one of so many is struck, in seconds from the start of the fight.</summary>
    static float StruckAfter(int index, int count) => Boid.ImpactTime + FallingTime * index / count;

    /// <summary>Rays burst from the badge, and a wave runs through the soldiers from the middle outwards.</summary>
    void Celebrate()
    {
        body.Label.Celebrate();
        for (var i = 0; i < boids.Count; i++)
            boids[i].Swell();
        hero?.Swell();
    }

    /// <summary>Everybody leaps for joy.</summary>
    public void Cheer()
    {
        for (var i = 0; i < boids.Count; i++)
            boids[i].Cheer();
        hero?.Cheer();
    }

    /// <summary>Lets all fall who still stand.</summary>
    /// <param name="isLast">The army ends with this swarm, and so does its hero.</param>
    public void Fall(bool isLast)
    {
        if (isLast && hero != null)
            boids.Add(hero);
        for (; boids.Count > 0; boids.RemoveAt(boids.Count - 1))
            boids[^1].Kill(Balancing.Instance.DeathAnimationTimeToWait, LastBlow, isArmysLast: isLast && boids.Count == 1);
        if (isLast)
            hero = null;
    }
}
