namespace Skirmora;

// Conditions that depend on enemies. Distances are from the middle of the army to the middle of the enemy, unless a comment says "from edge to edge".
public static partial class AiTasks
{
    public static AiTask IsEnemyInSight() => If(bot => bot.Vision.GetNumberOfVisibleEnemies() > 0);

    [Unused] public static AiTask IsWeakEnemyVisible() => If(bot => bot.Vision.IsAnWeakEnemyVisible());

    /// <summary>Whether a dangerous enemy is in the alert zone, measured from edge to edge. The variable is set to that enemy, or to null.</summary>
    public static AiTask IsCriticallyEndangered(Shared<SwarmController?> attackerSwarm) =>
        If(bot => (attackerSwarm.Value = bot.Vision.GetClosestThreateningEnemy()) != null);

    /// <summary>Whether the nearest dangerous enemy is within a zone, measured from edge to edge.</summary>
    [Unused]
    public static AiTask IsDangerousEnemyClose(AiVisualDistance zone = AiVisualDistance.Alert) => If(bot =>
        bot.Vision.GetClosestMostDangerousEnemyInSight(mustBeHuman: false) is { } enemy
        && bot.Vision.GetRealDistanceToEnemySwarm(enemy.Swarm) <= bot.Vision.GetAiVisualDistance(zone));

    /// <summary>Despite the name: whether the strongest known enemy is weaker than the bot's weakest swarm, but above the lowest level.</summary>
    [Unused]
    public static AiTask IsBiggerEnemyAround() => If(bot =>
        bot.Vision.GetBiggestKnownEnemySwarm() is { } biggest && biggest.Swarm.GetSwarmStrength() < bot.Army.GetWeakestSwarmStrength());

    /// <summary>Whether the other swarm isn't dangerous, for example because it is dead.</summary>
    public static AiTask IsStongerThen(Shared<SwarmController?> otherSwarm) =>
        If(bot => !IsAlive(otherSwarm) || !bot.Vision.IsEnemySwarmDangerous(otherSwarm.Value!, onlyStrength: false));

    [Unused] public static AiTask IsTargetVarSet(Shared<SwarmController?> target) => If(_ => target.Value != null);

    public static AiTask IsTargetAlive(Shared<SwarmController?> targetSwarm) => If(_ => IsAlive(targetSwarm));

    public static AiTask IsTargetVisible(Shared<SwarmController?> targetSwarm) =>
        If(bot => IsAlive(targetSwarm) && bot.Vision.IsSwarmVisible(targetSwarm.Value!));

    [Unused]
    public static AiTask IsSwarmEqual(Shared<SwarmController?> swarmOne, Shared<SwarmController?> swarmTwo) =>
        If(_ => IsAlive(swarmOne) && swarmOne.Value == swarmTwo.Value);

    public static AiTask IsSwarmInvincible(Shared<SwarmController?> otherSwarm) =>
        If(_ => IsAlive(otherSwarm) && otherSwarm.Value!.IsInvincible());

    public static AiTask IsTargetWithinRange(Shared<SwarmController?> otherSwarm, AiVisualDistance zone = AiVisualDistance.Visibility) => If(bot =>
        IsAlive(otherSwarm)
        && bot.Vision.GetRealDistanceToEnemySwarm(otherSwarm.Value!, isFromCenterToCenter: true) <= bot.Vision.GetAiVisualDistance(zone));

    [Unused] public static AiTask IsInAlertDistance(Shared<SwarmController?> targetSwarm) => IsTargetWithinRange(targetSwarm, AiVisualDistance.Alert);

    public static AiTask IsInDangerDistance(Shared<SwarmController?> targetSwarm) => IsTargetWithinRange(targetSwarm, AiVisualDistance.Danger);

    /// <summary>Whether the other swarm is nearer than this many units, from edge to edge.</summary>
    public static AiTask IsDistanceBelow(Shared<SwarmController?> otherSwarm, float value) =>
        If(bot => IsAlive(otherSwarm) && bot.Vision.GetRealDistanceToEnemySwarm(otherSwarm.Value!) < value);

    public static AiTask IsFacingEnemy(Shared<SwarmController?> targetSwarm, float fieldOfViewAngle = 30) =>
        If(bot => IsAlive(targetSwarm) && AiVision.IsFacingEnemy(bot.Army, targetSwarm.Value!, fieldOfViewAngle));

    public static AiTask IsSwarmFacingMe(Shared<SwarmController?> observerSwarm, float fieldOfViewAngle = 30) =>
        If(bot => IsAlive(observerSwarm) && AiVision.IsEnemyFacingMe(bot.Army, observerSwarm.Value!, fieldOfViewAngle));

    [Unused] public static AiTask IsEnemyFacingMe(Shared<SwarmController?> targetSwarm) => IsSwarmFacingMe(targetSwarm, AiVision.Approach);

    /// <summary>Whether the swarm has turned, changed its speed, stopped or set off since the last check.</summary>
    [Unused]
    public static AiTask HasTargetChangedDirection(Shared<SwarmController?> targetSwarm)
    {
        const float slight = 0.1f;
        var (lastSpeed, lastDirection, wasMoving) = (0f, Vector3.Zero, false);
        return If(_ =>
        {
            if (!IsAlive(targetSwarm))
                return false;
            var target = targetSwarm.Value!;
            var (speed, direction, isMoving) = (target.SwarmSpeedPerSecond, target.GetSwarmDirection(), !target.SwarmAtTarget);
            if (MathF.Abs(speed - lastSpeed) <= slight && direction == lastDirection && isMoving == wasMoving)
                return false;
            (lastSpeed, lastDirection, wasMoving) = (speed, direction, isMoving);
            return true;
        });
    }
}
