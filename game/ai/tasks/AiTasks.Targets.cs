using System.Runtime.CompilerServices;

namespace Skirmora;

// The enemies that a bot is after, and its strategy.
public static partial class AiTasks
{
    /// <summary>Bots don't attack a leader at this strength level or below, because such an army has only just respawned.</summary>
    const int SmallLeader = 3;

    public static AiTask ActionSetMostDangerousEnemy(Shared<SwarmController?> attackerSwarm) =>
        SetEnemy(attackerSwarm, static eyes => eyes.GetClosestMostDangerousEnemyInSight(mustBeHuman: false));

    public static AiTask ActionSetWeakestEnemyAsTarget(Shared<SwarmController?> targetSwarm) =>
        SetEnemy(targetSwarm, static eyes => eyes.GetClosestWeakEnemyInSight());

    /// <summary>Targets the nearest dangerous player.</summary>
    /// <param name="movementTargetPoint">Set to the player's place, if given.</param>
    [Unused]
    public static AiTask ActionTargetCloseDangerousPlayer(Shared<SwarmController?> targetSwarm, Shared<Vector3>? movementTargetPoint = null) =>
        SetEnemy(targetSwarm, static eyes => eyes.GetClosestMostDangerousEnemyInSight(mustBeHuman: true), movementTargetPoint);

    /// <summary>Aims at the current place of the nearest dangerous enemy.</summary>
    [Unused]
    public static AiTask ActionAssignRangeAttackTarget(Shared<SwarmController?> rangeAttackTarget, Shared<Vector3> rangeAttackTargetPoint) =>
        SetEnemy(rangeAttackTarget, static eyes => eyes.GetClosestMostDangerousEnemyInSight(mustBeHuman: false), rangeAttackTargetPoint);

    /// <summary>Sets the variable to the enemy that is found. If there is none, fails without changing the variable.</summary>
    static AiTask SetEnemy(
        Shared<SwarmController?> variable, Func<AiVision, KnownEnemySwarm?> find, Shared<Vector3>? place = null, [CallerMemberName] string name = "") => If(
        bot =>
        {
            if (find(bot.Vision) is not { } enemy)
                return false;
            variable.Value = enemy.Swarm;
            place?.Value = enemy.Swarm.GetSwarmPosition();
            return true;
        },
        name);

    /// <summary>
    /// Targets the smallest swarm of the army with the most points, unless that army is small or hiding. Players can find it, too, by the arrows at
    /// the edge of the screen.
    /// </summary>
    public static AiTask ActionSetLeaderAsTarget(Shared<SwarmController?> targetSwarm) => If(bot =>
    {
        if (LeaderboardController.Instance?.GetLeadingArmy() is not { } leader || leader == bot.Army
            || leader.GetGroupStrength() <= SmallLeader || leader.IsWholeArmyHiddenInTrees())
            return false;
        SwarmController? smallest = null;
        foreach (var swarm in leader.GetSwarms())
            if (smallest == null || swarm.BoidCount < smallest.BoidCount)
                smallest = swarm;
        targetSwarm.Value = smallest;
        return true;
    });

    [Unused] public static AiTask ActionNullTargetVar(Shared<SwarmController?> target) => Do(_ => target.Value = null);

    [Unused] public static AiTask ActionNullTargetVector(Shared<Vector3> targetVector) => Do(_ => targetVector.Value = Vector3.Zero);

    /// <summary>Sets the strategy to 1, which is for weak armies, if the army is below this strength. Otherwise, leaves it unchanged.</summary>
    [Unused]
    public static AiTask ActionChooseStrategy(Shared<int> strategy, int weakGroupStrength = 0) => Do(bot =>
    {
        if (bot.Army.GetGroupStrength() < weakGroupStrength)
            strategy.Value = 1;
    });
}
