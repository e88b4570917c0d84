using System.Runtime.CompilerServices;

namespace Skirmora;

// Whom a bot has an eye on, and what it is up to.
public static partial class AiTasks
{
    /// <summary>Up to this strength a leader who has just come back is left alone.</summary>
    const int SmallLeader = 3;

    public static AiTask ActionSetMostDangerousEnemy(Shared<SwarmController?> attackerSwarm) =>
        SetEnemy(attackerSwarm, static eyes => eyes.GetClosestMostDangerousEnemyInSight(mustBeHuman: false));

    public static AiTask ActionSetWeakestEnemyAsTarget(Shared<SwarmController?> targetSwarm) =>
        SetEnemy(targetSwarm, static eyes => eyes.GetClosestWeakEnemyInSight());

    /// <summary>Goes for a player who is stronger.</summary>
    /// <param name="movementTargetPoint">Takes the player's place, unless nobody asks for it.</param>
    public static AiTask ActionTargetCloseDangerousPlayer(Shared<SwarmController?> targetSwarm, Shared<Vector3>? movementTargetPoint = null) =>
        SetEnemy(targetSwarm, static eyes => eyes.GetClosestMostDangerousEnemyInSight(mustBeHuman: true), movementTargetPoint);

    /// <summary>Aims at where the nearest dangerous enemy is now.</summary>
    public static AiTask ActionAssignRangeAttackTarget(Shared<SwarmController?> rangeAttackTarget, Shared<Vector3> rangeAttackTargetPoint) =>
        SetEnemy(rangeAttackTarget, static eyes => eyes.GetClosestMostDangerousEnemyInSight(mustBeHuman: false), rangeAttackTargetPoint);

    /// <summary>Whoever is found goes into the variable; when nobody is, that keeps what it holds.</summary>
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

    /// <summary>Goes for the army with most points, unless that is small or hides. Players see its place by the arrows at the edge of the screen.</summary>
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

    public static AiTask ActionNullTargetVar(Shared<SwarmController?> target) => Do(_ => target.Value = null);

    public static AiTask ActionNullTargetVector(Shared<Vector3> targetVector) => Do(_ => targetVector.Value = Vector3.Zero);

    /// <summary>Notes the strategy of the weak, number 1, for an army below that strength. Any other keeps its own.</summary>
    public static AiTask ActionChooseStrategy(Shared<int> strategy, int weakGroupStrength = 0) => Do(bot =>
    {
        if (bot.Army.GetGroupStrength() < weakGroupStrength)
            strategy.Value = 1;
    });
}
