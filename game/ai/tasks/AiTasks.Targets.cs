using Skirmora.SwarmLogic;

namespace Skirmora;

// Whom a bot has an eye on, and what it is up to.
public static partial class AiTasks
{
    public static AiTask ActionSetMostDangerousEnemy(Shared<SwarmController?> attackerSwarm) =>
        SetEnemy(attackerSwarm, static eyes => eyes.GetClosestMostDangerousEnemyInSight(mustBeHuman: false));

    public static AiTask ActionSetWeakestEnemyAsTarget(Shared<SwarmController?> targetSwarm) =>
        SetEnemy(targetSwarm, static eyes => eyes.GetClosestWeakEnemyInSight());

    /// <summary>Goes for a player who is stronger.</summary>
    public static AiTask ActionTargetCloseDangerousPlayer(Shared<SwarmController?> targetSwarm, Shared<Vector3>? movementTargetPoint = null) => Sequence(
        nameof(ActionTargetCloseDangerousPlayer),
        SetEnemy(targetSwarm, static eyes => eyes.GetClosestMostDangerousEnemyInSight(mustBeHuman: true)),
        Do(_ => movementTargetPoint?.Value = targetSwarm.Value!.GetSwarmPosition()));

    static AiTask SetEnemy(Shared<SwarmController?> variable, Func<AiVision, KnownEnemySwarm?> find, [System.Runtime.CompilerServices.CallerMemberName] string name = "") => If(
        bot =>
        {
            if (find(bot.Vision) is not { } enemy)
                return false;
            variable.Value = enemy.Swarm;
            return true;
        },
        name);

    public static AiTask ActionNullTargetVar(Shared<SwarmController?> target) => Do(_ => target.Value = null);

    public static AiTask ActionNullTargetVector(Shared<Vector3> targetVector) => Do(_ => targetVector.Value = Vector3.Zero);

    /// <summary>Remembers what the bot is up to; developers read it over its swarms.</summary>
    public static AiTask ActionSetSharedAiState(AiStates state) => Do(bot => bot.Vision.AiState = state);
}
