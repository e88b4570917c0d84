namespace Skirmora;

// Where a bot wants to go, and its orders to the army.
public static partial class AiTasks
{
    /// <summary>How many random points are tried in each tick to find one with enough room for the army.</summary>
    const int Tries = 10;

    const float FewSteps = 4;

    /// <summary>Makes the army walk towards the point. It doesn't stop there.</summary>
    public static AiTask ActionMoveToPointOrder(Shared<Vector3> movementTargetPoint) => If(bot =>
    {
        if (Helpers.IsVectorNaN(movementTargetPoint.Value))
            return false;
        bot.Army.MoveToPoint(movementTargetPoint.Value);
        return true;
    });

    /// <summary>Makes all swarms gather at the point and stop there.</summary>
    public static AiTask ActionMoveToPointAndStopOrder(Shared<Vector3> movementTargetPoint) => If(bot =>
    {
        if (movementTargetPoint.Value == Vector3.Zero)
            return false;
        bot.Army.MoveToSwarmCenter(movementTargetPoint.Value);
        return true;
    });

    /// <summary>Walks a few steps in a random direction, if there is room.</summary>
    public static AiTask ActionStroll() => Do(bot =>
    {
        if (EnvironmentController.Instance is not { } field)
            return;
        var point = field.KeepInField(bot.Army.GetGroupCenter() + Helpers.PolarToCartVec3(Dice.Rules.Float(0, 360), FewSteps));
        if (field.HasRoom(point, bot.Army.GetWholeSwarmGroupRadius()))
            bot.Army.MoveToSwarmCenter(point);
    });

    public static AiTask ActionStop() => Do(bot => bot.Army.MoveToSwarmCenter(bot.Army.GetGroupCenter()));

    /// <summary>Walks until the army is at the point. If the point changes, the army changes its course.</summary>
    [Unused]
    public static AiTask ActionMoveToPointTask(Shared<Vector3> movementTargetPoint, float arivalDistance = 5)
    {
        var moveOrderPoint = Vector3.Zero;
        return new BotTask(nameof(ActionMoveToPointTask), bot =>
        {
            var point = movementTargetPoint.Value;
            if (Vector3.Distance(bot.Army.GetGroupCenter(), point) <= arivalDistance)
                return Outcome.Success;
            if (point != moveOrderPoint && !Helpers.IsVectorNaN(point))
            {
                bot.Army.MoveToPoint(point);
                moveOrderPoint = point;
            }
            return Outcome.Running;
        });
    }

    /// <summary>Chooses a random point of the field with enough room for the army.</summary>
    public static AiTask ActionSetRandomMovePoint(Shared<Vector3> movementTargetPoint) => new BotTask(nameof(ActionSetRandomMovePoint), bot =>
    {
        if (EnvironmentController.Instance is not { } field)
            return Outcome.Failure;
        var half = field.GetEnvironmentDimension() / 2;
        for (var tries = 0; tries < Tries; tries++)
        {
            var point = new Vector3(Dice.Rules.Float(-half.X, half.X), 0, Dice.Rules.Float(-half.Y, half.Y));
            if (!field.HasRoom(point, bot.Army.GetWholeSwarmGroupRadius()))
                continue;
            movementTargetPoint.Value = point;
            return Outcome.Success;
        }
        return Outcome.Running;
    });

    /// <summary>
    /// Finds the point where the army can meet an enemy that keeps its course. If the enemy stands still or is straight ahead, that is the enemy's
    /// current place.
    /// </summary>
    public static AiTask ActionCalcInterceptionCourse(
        Shared<SwarmController?> targetSwarm, Shared<Vector3> movementTargetPoint, float maxAngleToWalkStraight = 25) => If(bot =>
    {
        if (!IsAlive(targetSwarm))
            return false;
        var (army, target) = (bot.Army, targetSwarm.Value!);
        var (speed, targetSpeed) = (army.GetAverangeSwarmSpeed(), target.SwarmSpeedPerSecond);
        movementTargetPoint.Value = targetSpeed == 0 || AiVision.IsFacingEnemy(army, target, maxAngleToWalkStraight)
            ? target.GetSwarmPosition()
            : InterceptTarget.FirstOrderIntercept(
                army.GetGroupCenter(), army.GetSwarmDirection() * speed, speed, target.GetSwarmPosition(), target.GetSwarmDirection() * targetSpeed);
        return true;
    });

    /// <summary>Whether the point has changed since the last check.</summary>
    [Unused]
    public static AiTask HasMovementTargetPointChanged(Shared<Vector3> movementTargetPoint)
    {
        var lastMovementTarget = Vector3.Zero;
        return If(_ =>
        {
            if (movementTargetPoint.Value == Vector3.Zero || movementTargetPoint.Value == lastMovementTarget)
                return false;
            lastMovementTarget = movementTargetPoint.Value;
            return true;
        });
    }
}
