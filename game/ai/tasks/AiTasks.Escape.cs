namespace Skirmora;

// How a bot gets away from enemies, borders and obstacles.
public static partial class AiTasks
{
    /// <summary>The distance from the border at which an army turns, as a multiple of its radius.</summary>
    const float BorderReach = 1.05f;

    /// <summary>Turns at the border, away from the attacker if there is one.</summary>
    /// <param name="simpleReflect">Whether the army bounces off like a ball, regardless of the attacker.</param>
    public static AiTask ActionBounceOfBorder(
        Shared<Vector3> movementTargetPoint, Shared<Vector3> collisionBorderNormal, Shared<SwarmController?> attackerSwarm,
        bool simpleReflect = false) => Do(bot => movementTargetPoint.Value = simpleReflect || !IsAlive(attackerSwarm)
            ? Reflect(bot, movementTargetPoint.Value, collisionBorderNormal.Value)
            : BorderEscape.BouceOfMapBounds(bot, attackerSwarm.Value!, collisionBorderNormal.Value));

    /// <summary>Reflects the army's course if it leads beyond the border. An army without a course walks directly away from the border.</summary>
    static Vector3 Reflect(Bot bot, Vector3 target, Vector3 normal)
    {
        var place = bot.Army.GetGroupCenter();
        var way = target - place;
        if (Vector3.Dot(way, normal) < 0)
            way = Vector3.Reflect(way, normal);
        return place + (way == Vector3.Zero ? normal : way);
    }

    /// <summary>Runs from all dangerous enemies in the alert zone, and remembers the nearest one as the attacker.</summary>
    /// <param name="simpleReflect">Whether the army bounces off the border like a ball.</param>
    public static AiTask ActionCalcEscapeCourse(
        Shared<SwarmController?> attackerSwarm, Shared<Vector3> movementTargetPoint, bool simpleReflect = false)
    {
        var escapeDirection = Vector3.Zero;
        return If(bot =>
        {
            if (!IsAlive(attackerSwarm))
                return false;
            var (place, enemies) = (bot.Army.GetGroupCenter(), bot.Vision.LendAllDangerousEnemySwarms(AiVisualDistance.Alert));
            if (enemies.Count > 0)
            {
                attackerSwarm.Value = enemies[0].Swarm;
                escapeDirection = AwayFrom(enemies, place);
            }
            // If the army is exactly between two enemies, or no enemy has come near yet, it runs directly away from the attacker.
            if (escapeDirection == Vector3.Zero)
                escapeDirection = (place - attackerSwarm.Value!.GetSwarmPosition()).Direction();
            movementTargetPoint.Value = StayInField(bot, attackerSwarm.Value!, place, escapeDirection, simpleReflect);
            return true;
        });
    }

    /// <summary>The direction away from all enemies. Each counts the same, however far away it is.</summary>
    static Vector3 AwayFrom(IReadOnlyList<KnownEnemySwarm> enemies, Vector3 place)
    {
        var away = Vector3.Zero;
        for (var i = 0; i < enemies.Count; i++)
            away += (place - enemies[i].Swarm.GetSwarmPosition()).Direction();
        return away.Direction();
    }

    /// <summary>
    /// A point to run to in this direction, as far away as the army can see but inside the field. An army at the border turns away from it.
    /// </summary>
    static Vector3 StayInField(Bot bot, SwarmController attacker, Vector3 place, Vector3 direction, bool simpleReflect)
    {
        var goal = place + direction * bot.Vision.GetVisibilityRange();
        var field = EnvironmentController.Instance!;
        var normal = field.GetEnvironemtBorderCollisionNormal(goal);
        if (normal == Vector3.Zero)
            return goal;
        var (from, to) = field.GetBorderLine(normal);
        var crossing = Helpers.FindIntersection(Helpers.Vector3ToVector2(place), Helpers.Vector3ToVector2(goal), from, to);
        if (!crossing.LinesIntersect)
            return goal;
        var (distance, radius) = (Vector3.Distance(place, Helpers.Vector2ToVector3(crossing.Intersection)), bot.Army.GetWholeSwarmGroupRadius());
        if (distance > radius * BorderReach)
            return place + direction * (distance - radius);
        return simpleReflect ? Reflect(bot, goal, normal) : BorderEscape.BouceOfMapBounds(bot, attacker, normal);
    }

    /// <summary>Turns away from an obstacle that a swarm has touched, if it is in the way.</summary>
    /// <param name="previousMovementTargetPoint">Where the army wanted to go, for <see cref="ActionGoBackOnTargetCourse"/>.</param>
    public static AiTask ActionCalcObjectEvasionCourse(
        Shared<Obstacle?> obstacle, Shared<SwarmController?> collisionSwarm,
        Shared<Vector3> movementTargetPoint, Shared<Vector3> previousMovementTargetPoint) => If(bot =>
        {
            if (collisionSwarm.Value is not { } swarm || obstacle.Value is not { } inTheWay)
            {
                Log.Warning("Unable to calculate Obstacle Evasion Course, collision parameters are null!");
                return false;
            }
            var place = swarm.GetSwarmPosition();
            var toObstacle = inTheWay.GetPosition() - place;
            var course = (movementTargetPoint.Value - place).Direction();
            if (!IsInTheWay(toObstacle, course, inTheWay.GetRadius()))
                return false;
            previousMovementTargetPoint.Value = movementTargetPoint.Value;
            movementTargetPoint.Value = place + new Vector3(-toObstacle.Z, 0, toObstacle.X).Direction() * (swarm.GetRadius() * 1.2f);
            bot.Vision.IsDoingEvasiveMovement = true;
            return true;
        });

    /// <summary>Whether a swarm on this course would hit the obstacle soon: before it has moved farther than the obstacle's width.</summary>
    static bool IsInTheWay(Vector3 toObstacle, Vector3 course, float radius)
    {
        var ahead = Vector3.Dot(toObstacle, course);
        var aside = toObstacle.LengthSquared() - ahead * ahead;
        return ahead > 0 && aside <= radius * radius && ahead - MathF.Sqrt(radius * radius - aside) <= 2 * radius;
    }

    /// <summary>Continues to the old target, now that the army has passed the obstacle.</summary>
    public static AiTask ActionGoBackOnTargetCourse(Shared<Vector3> movementTargetPoint, Shared<Vector3> previousMovementTargetPoint) => Do(bot =>
    {
        bot.Vision.IsDoingEvasiveMovement = false;
        movementTargetPoint.Value = previousMovementTargetPoint.Value;
    });

    /// <summary>Sets whether the bot is walking around an obstacle.</summary>
    /// <param name="isEvasiveMovement">An optional variable that passes the value on to other tasks.</param>
    public static AiTask ActionSetEvasiveMode(bool isDoingEvasiveMovement, Shared<bool>? isEvasiveMovement = null) => Do(bot =>
    {
        bot.Vision.IsDoingEvasiveMovement = isDoingEvasiveMovement;
        isEvasiveMovement?.Value = isDoingEvasiveMovement;
    });
}
