namespace Skirmora;

// The enemies within the army's range of sight. Those that hide among trees are known, but not in sight.
public sealed partial class AiVision
{
    /// <summary>The result of the last search for several enemies.</summary>
    readonly List<KnownEnemySwarm> found = [];

    /// <summary>All enemies within the range of sight, by their swarms' ids.</summary>
    public Dictionary<int, KnownEnemySwarm> KnownEnemySwarms { get; } = [];

    void IContactBegin.ContactBegin(Volume other)
    {
        if (other.Object is { IsActive: true } && EnemyOf(other) is { } enemy)
            KnownEnemySwarms.TryAdd(enemy.GetSwarmId(), new(enemy));
    }

    void IContactEnd.ContactEnd(Volume other)
    {
        if (EnemyOf(other) is { } enemy)
            KnownEnemySwarms.Remove(enemy.GetSwarmId());
    }

    SwarmController? EnemyOf(Volume seen) =>
        seen.Object.Get<SwarmCollider>()?.CurrentSwarmController is { } swarm && swarm.GetGroupId() != army.GetGroupID() ? swarm : null;

    /// <summary>The distance between the army and the swarm, from edge to edge or from centre to centre. Negative if their edges overlap.</summary>
    public float GetRealDistanceToEnemySwarm(SwarmController enemy, bool isFromCenterToCenter = false)
    {
        var distance = Vector3.Distance(enemy.GetSwarmPosition(), army.GetGroupCenter());
        return isFromCenterToCenter ? distance : distance - army.GetWholeSwarmGroupRadius() - enemy.GetRadius();
    }

    public int GetNumberOfVisibleEnemies()
    {
        var count = 0;
        foreach (var enemy in KnownEnemySwarms.Values)
            if (!enemy.Swarm.IsHiddenInTrees)
                count++;
        return count;
    }

    public bool IsSwarmVisible(SwarmController swarm) => KnownEnemySwarms.ContainsKey(swarm.GetSwarmId()) && !swarm.IsHiddenInTrees;

    /// <summary>The known enemy with the highest strength level, even if it is hiding; null if all are at level 0.</summary>
    public KnownEnemySwarm? GetBiggestKnownEnemySwarm()
    {
        var (biggest, strength) = (default(KnownEnemySwarm?), 0);
        foreach (var enemy in KnownEnemySwarms.Values)
            if (enemy.Swarm.GetSwarmStrength() > strength)
                (biggest, strength) = (enemy, enemy.Swarm.GetSwarmStrength());
        return biggest;
    }

    /// <summary>The nearest enemy in sight that meets a condition.</summary>
    /// <param name="isMeant">The condition. This object is passed to it, so that it needs no closure.</param>
    KnownEnemySwarm? FindClosest(Func<AiVision, SwarmController, bool> isMeant)
    {
        var (closest, distance) = (default(KnownEnemySwarm?), float.MaxValue);
        foreach (var enemy in KnownEnemySwarms.Values)
        {
            var candidate = Vector3.DistanceSquared(enemy.Swarm.GetSwarmPosition(), army.GetGroupCenter());
            if (candidate < distance && !enemy.Swarm.IsHiddenInTrees && isMeant(this, enemy.Swarm))
                (closest, distance) = (enemy, candidate);
        }
        return closest;
    }

    [Unused] public KnownEnemySwarm? GetClosestEnemySwarmInSight() => FindClosest(static (_, _) => true);

    public KnownEnemySwarm? GetClosestMostDangerousEnemyInSight(bool mustBeHuman) => FindClosest(mustBeHuman
        ? static (eyes, enemy) => enemy.IsPlayerSwarm() && eyes.IsEnemySwarmDangerous(enemy, false)
        : static (eyes, enemy) => eyes.IsEnemySwarmDangerous(enemy, false));

    /// <summary>The golden goat if it is in sight, or otherwise the nearest enemy that isn't dangerous.</summary>
    public KnownEnemySwarm? GetClosestWeakEnemyInSight() =>
        FindClosest(static (_, enemy) => enemy.IsGoldenGoat) ?? FindClosest(static (eyes, enemy) => !eyes.IsEnemySwarmDangerous(enemy, false));

    public bool IsAnWeakEnemyVisible() => GetClosestWeakEnemyInSight() != null;

    /// <summary>The nearest dangerous enemy in sight, if it has come into the alert zone.</summary>
    public SwarmController? GetClosestThreateningEnemy()
    {
        var enemy = GetClosestMostDangerousEnemyInSight(mustBeHuman: false)?.Swarm;
        return enemy != null && GetRealDistanceToEnemySwarm(enemy) <= zones.AlertDistance ? enemy : null;
    }

    /// <summary>The stronger enemies in sight within a zone, sorted by distance. The next call reuses the list.</summary>
    public IReadOnlyList<KnownEnemySwarm> LendAllDangerousEnemySwarms(AiVisualDistance zone)
    {
        Find(zone, onlyStrength: true);
        found.RemoveAll(static enemy => enemy.Swarm.IsHiddenInTrees);
        found.Sort(static (one, other) => one.Distance.CompareTo(other.Distance));
        return found;
    }

    /// <summary>The dangerous enemies within a zone, including hidden ones. The next call reuses the list.</summary>
    public IReadOnlyList<KnownEnemySwarm> LendDangerousEnemiesWithinRange(AiVisualDistance zone)
    {
        Find(zone, onlyStrength: false);
        return found;
    }

    void Find(AiVisualDistance zone, bool onlyStrength)
    {
        found.Clear();
        foreach (var (enemy, _) in KnownEnemySwarms.Values)
            if (GetRealDistanceToEnemySwarm(enemy) is var distance && distance <= zones[zone] && IsEnemySwarmDangerous(enemy, onlyStrength))
                found.Add(new(enemy, distance));
    }
}
