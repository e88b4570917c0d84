using Skirmora.Environments;
using Skirmora.SwarmLogic;
using static Skirmora.AiTasks;

namespace Skirmora;

/// <summary>How bots play. Strong ones react faster, and more often do what is best instead of what comes first to mind.</summary>
public static class BotTrees
{
    public static AiTask BuildBot(BehaviorTree tree) => PrioritySelector("Bot",
        Flee(tree),
        Selector("Roam",
            Hunt(tree),
            Search(tree)));

    /// <summary>An opponent for newcomers: it never runs away.</summary>
    public static AiTask BuildTutorialBot(BehaviorTree tree) => Selector("Tutorial bot",
        Hunt(tree),
        Search(tree));

    static AiTask Flee(BehaviorTree tree)
    {
        var (attacker, point) = (tree.Variable<SwarmController>("AttackerSwarm"), tree.Variable<Vector3>("MovementTargetPoint"));
        return Sequence("Flee",
            IsCriticallyEndangered(attacker),
            ActionSetSharedAiState(AiStates.Flee),
            React(tree),
            Selector("How",
                Sequence("Strike from behind",
                    IsDistanceBelow(attacker, 20),
                    Not(IsSwarmFacingMe(attacker, fieldOfViewAngle: 100)),
                    Not(IsSwarmInvincible(attacker)),
                    WillDoAction(0.3f),
                    ActionSetSharedAiState(AiStates.Attack),
                    ActionCalcInterceptionCourse(attacker, point),
                    ActionMoveToPointOrder(point),
                    RandomWait(1, 2)),
                Sequence("Lie low",
                    IsHiddenInTrees(),
                    IsSwarmMoving(),
                    WillDoAction(0.5f),
                    ActionSetSharedAiState(AiStates.Idle),
                    ActionStop(),
                    RandomWait(1, 4)),
                Sequence("Slip away",
                    WillDoTheRight(),
                    ActionCalcBestCourse(point, seeksCover: true),
                    ActionMoveToPointOrder(point)),
                Sequence("Run",
                    ActionCalcEscapeCourse(attacker, point),
                    ActionMoveToPointOrder(point))));
    }

    static AiTask Hunt(BehaviorTree tree)
    {
        var (target, point) = (tree.Variable<SwarmController>("TargetSwarm"), tree.Variable<Vector3>("MovementTargetPoint"));
        return Sequence("Hunt",
            ActionSetWeakestEnemyAsTarget(target),
            ActionSetSharedAiState(AiStates.Attack),
            Parallel("Chase until it gets boring",
                Not(RandomWait(4, 9)),
                Repeat(Sequence("Follow",
                    IsTargetVisible(target),
                    IsStongerThen(target),
                    ActionCalcInterceptionCourse(target, point),
                    ActionMoveToPointOrder(point),
                    React(tree)))));
    }

    static AiTask Search(BehaviorTree tree)
    {
        var (point, previousPoint) = (tree.Variable<Vector3>("MovementTargetPoint"), tree.Variable<Vector3>("PreviousMovementTargetPoint"));
        var (attacker, border) = (tree.Variable<SwarmController>("AttackerSwarm"), tree.Variable<Vector3>("CollisionBorderNormal"));
        var (swarm, obstacle) = (tree.Variable<SwarmController>("CollisionSwarm"), tree.Variable<Obstacle>("Obstacle"));
        return PrioritySelector("Search",
            Sequence("Turn at the border",
                EventReceived("OnBorderCollision", border),
                ActionBounceOfBorder(point, border, attacker),
                ActionMoveToPointOrder(point),
                RandomWait(1, 2)),
            Sequence("Walk around",
                EventReceived("OnObstacleCollision", swarm, obstacle),
                ActionCalcObjectEvasionCourse(obstacle, swarm, point, previousPoint),
                ActionSetSharedAiState(AiStates.Evasion),
                ActionMoveToPointOrder(point),
                RandomWait(0.4f, 1),
                ActionGoBackOnTargetCourse(point, previousPoint),
                ActionMoveToPointOrder(point)),
            Sequence("Gather",
                ActionSetSharedAiState(AiStates.Search),
                Selector("Where to",
                    Sequence("Where most free soldiers are", WillDoTheRight(), ActionCalcBestCourse(point)),
                    ActionSetRandomMovePoint(point)),
                ActionMoveToPointOrder(point),
                RandomWait(1, 2.5f)));
    }

    /// <summary>Nobody acts at once.</summary>
    static AiTask React(BehaviorTree tree) => RandomWait(tree.Variable<float>("ReactionTimeMin"), tree.Variable<float>("ReactionTimeMax"));
}
