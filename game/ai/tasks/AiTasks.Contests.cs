namespace Skirmora;

// How a bot tries to win a contest.
public static partial class AiTasks
{
    /// <summary>Bots hunt enemies up to this distance, even out of sight. Players can do so, too, because arrows point at the enemies.</summary>
    const float LongestHunt = 200;

    /// <summary>An enemy this close to a bomb will probably touch it.</summary>
    const float BombReach = 14;

    public static AiTask IsContest(Func<ContestRules, bool> which) => If(_ => which(ContestRules.Now));

    public static AiTask IsGoldenGoat() => If(bot => bot.Army.IsGoldenGoat);

    /// <summary>Targets the golden goat, even if it is out of sight, because players can always find it, too.</summary>
    public static AiTask ActionSetGoatAsTarget(Shared<SwarmController?> targetSwarm) => If(bot =>
    {
        var armies = SwarmsController.Instance!.GetAllSwarmGroups();
        for (var i = 0; i < armies.Count; i++)
            if (armies[i].IsGoldenGoat && armies[i] != bot.Army && armies[i].IsAlive())
            {
                targetSwarm.Value = armies[i].GetSwarms()[0];
                return true;
            }
        return false;
    });

    /// <summary>Targets the nearest swarm that the army can beat, even if it is far away.</summary>
    public static AiTask ActionSetPreyAsTarget(Shared<SwarmController?> targetSwarm) => If(bot =>
    {
        var (armies, place) = (SwarmsController.Instance!.GetAllSwarmGroups(), bot.Army.GetGroupCenter());
        var (strength, nearest) = (bot.Army.GetWeakestSwarmStrength(), LongestHunt);
        foreach (var army in armies)
            foreach (var swarm in army.GetSwarms())
                if (army != bot.Army && swarm.GetSwarmStrength() < strength && !swarm.IsInvincible() && !swarm.IsHiddenInTrees
                    && Vector3.Distance(swarm.GetSwarmPosition(), place) is var distance && distance < nearest)
                    (targetSwarm.Value, nearest) = (swarm, distance);
        return nearest < LongestHunt;
    });

    /// <summary>Finds the nearest heap of gold.</summary>
    public static AiTask ActionFindGold(Shared<Vector3> movementTargetPoint) => If(bot =>
    {
        var (place, nearest) = (bot.Army.GetGroupCenter(), float.PositiveInfinity);
        foreach (var heap in BattlefieldInfo.Instance?.GoldHeaps ?? [])
            if (heap.IsThere && Vector3.Distance(heap.Object.Position, place) is var distance && distance < nearest)
                (movementTargetPoint.Value, nearest) = (heap.Object.Position, distance);
        return nearest < float.PositiveInfinity;
    });

    /// <summary>Whether a bomb that is dropped now would have an enemy near it once it is armed.</summary>
    public static AiTask IsBombWorthIt() => If(bot =>
    {
        if (!bot.Army.CurrentPowerUpManager.HasFreeBomb)
            return false;
        var place = bot.Army.GetBombDropPointBehindSwarms();
        foreach (var enemy in bot.Vision.KnownEnemySwarms.Values)
            if (!enemy.Swarm.IsInvincible()
                && Vector3.Distance(enemy.Swarm.GetPredictedSwarmPosition(Balancing.Instance.PowerUpBombTimeTillArmed), place) < BombReach)
                return true;
        return false;
    });

    public static AiTask ActionDropBomb() => Do(bot => bot.Army.DropBomb());

    /// <summary>Aims at the smallest enemy in sight, which a few arrows can wipe out.</summary>
    public static AiTask ActionAimAtSmallest(Shared<SwarmController?> rangeAttackTarget, Shared<Vector3> rangeAttackTargetPoint) => If(bot =>
    {
        SwarmController? smallest = null;
        foreach (var enemy in bot.Vision.KnownEnemySwarms.Values)
            if (!enemy.Swarm.IsHiddenInTrees && !enemy.Swarm.IsInvincible() && (smallest == null || enemy.Swarm.BoidCount < smallest.BoidCount))
                smallest = enemy.Swarm;
        if (smallest == null)
            return false;
        rangeAttackTarget.Value = smallest;
        return AimAt(bot, smallest, rangeAttackTargetPoint);
    });
}
