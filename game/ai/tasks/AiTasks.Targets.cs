using System.Runtime.CompilerServices;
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
    /// <param name="movementTargetPoint">Takes the player's place, unless nobody asks for it.</param>
    public static AiTask ActionTargetCloseDangerousPlayer(Shared<SwarmController?> targetSwarm, Shared<Vector3>? movementTargetPoint = null) =>
        SetEnemy(targetSwarm, static eyes => eyes.GetClosestMostDangerousEnemyInSight(mustBeHuman: true), movementTargetPoint);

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

    public static AiTask ActionNullTargetVar(Shared<SwarmController?> target) => Do(_ => target.Value = null);

    public static AiTask ActionNullTargetVector(Shared<Vector3> targetVector) => Do(_ => targetVector.Value = Vector3.Zero);

    /// <summary>Remembers what the bot is up to; developers read it over its swarms.</summary>
    public static AiTask ActionSetSharedAiState(AiStates state) => Do(bot => bot.Vision.AiState = state);
}
