using static Skirmora.AiTasks;

namespace Skirmora.Tests;

/// <summary>The conditions that bots check. The bot has strength level 3, its enemy stands 40 units to the right, and both face right.</summary>
public sealed class ConditionTests : AiTaskTest
{
    static readonly Shared<Vector3> Ahead = new(new(20, 0, 1)), Here = new(new(1, 0, 0)), Nowhere = new(default);

    /// <summary>The checks by name. The rows below say how many soldiers the enemy has, and what the answer is.</summary>
    static readonly Dictionary<string, Func<Shared<SwarmController?>, AiTask>> Questions = new()
    {
        ["endangered"] = IsCriticallyEndangered,
        ["dangerous enemy close"] = _ => IsDangerousEnemyClose(),
        ["weak enemy visible"] = _ => IsWeakEnemyVisible(),
        ["stronger"] = IsStongerThen,
        ["only smaller ones around"] = _ => IsBiggerEnemyAround(),
        ["in sight"] = _ => IsEnemyInSight(),
        ["visible"] = IsTargetVisible,
        ["in alert distance"] = IsInAlertDistance,
        ["in danger distance"] = IsInDangerDistance,
        ["nearer than 25"] = enemy => IsDistanceBelow(enemy, 25),
        ["facing it"] = enemy => IsFacingEnemy(enemy),
        ["faced by it"] = IsEnemyFacingMe,
        ["weak"] = _ => IsWeak(),
        ["above level 2"] = _ => IsArmyStrengthAboveValue(),
        ["above level 3"] = _ => IsAnySwarmBiggerThan(3),
        ["at a near point"] = _ => IsAtTargetPosition(Here),
        ["at a far point"] = _ => IsAtTargetPosition(Ahead),
        ["on course"] = _ => IsOnCourseToTarget(Ahead),
        ["point in sight"] = _ => IsPointInVisualRange(Ahead),
        ["no point in sight"] = _ => IsPointInVisualRange(Nowhere),
    };

    [Theory]
    [InlineData("endangered", 100)]
    [InlineData("endangered", 60, false)]
    [InlineData("dangerous enemy close", 100)]
    [InlineData("weak enemy visible", 60)]
    [InlineData("weak enemy visible", 100, false)]
    [InlineData("stronger", 60)]
    [InlineData("stronger", 100, false)]
    [InlineData("only smaller ones around", 30)]
    [InlineData("only smaller ones around", 60, false)]
    [InlineData("only smaller ones around", 5, false)]
    [InlineData("in sight", 5)]
    [InlineData("visible", 5)]
    [InlineData("in alert distance", 5)]
    [InlineData("in danger distance", 5, false)]
    [InlineData("nearer than 25", 100)]
    [InlineData("nearer than 25", 30, false)]
    [InlineData("facing it", 5)]
    [InlineData("faced by it", 5, false)]
    [InlineData("weak", 5, false)]
    [InlineData("above level 2", 5)]
    [InlineData("above level 3", 5, false)]
    [InlineData("at a near point", 5)]
    [InlineData("at a far point", 5, false)]
    [InlineData("on course", 5)]
    [InlineData("point in sight", 5)]
    [InlineData("no point in sight", 5, false)]
    public void ABotKnowsWhereItStands(string question, int soldiers, bool answer = true)
    {
        var (mine, enemy) = (Place(50, default, Vector2.UnitX), Place(soldiers, new(40, 0), Vector2.UnitX));
        Pass(0.2);
        Assert.Equal(answer ? Outcome.Success : Outcome.Failure, Run(mine, Questions[question](new(enemy))));
    }

    /// <summary>Bots only split a large army: when no enemy would profit from that, or when a dangerous enemy is approaching.</summary>
    [Theory]
    [InlineData(150, 0, true)]
    [InlineData(100, 0, false)]
    [InlineData(150, 100, true)]
    [InlineData(150, 150, false)] // an equal enemy, who would profit from the split
    [InlineData(150, 5, true)]
    [InlineData(150, 300, true)] // a danger that is approaching
    public void ABotSplitsWhenNobodyProfits(int soldiers, int enemies, bool isWilling)
    {
        var mine = Place(soldiers, default);
        mine.ParentGroup!.AiVision.BotDifficulty = new();
        if (enemies > 0)
            Place(enemies, new(50, 0), -Vector2.UnitX);
        Pass(0.2);
        Assert.Equal(isWilling ? Outcome.Success : Outcome.Failure, Run(mine, IsWillingToSplitArmy()));
    }

    [Fact]
    public void ABotWaitsUntilItSplitsAgain()
    {
        var mine = Place(400, default);
        mine.ParentGroup!.AiVision.BotDifficulty = new();
        Assert.Equal(Outcome.Success, Run(mine, ActionSplit()));
        Assert.Equal([200, 200], mine.ParentGroup.GetSwarms().Select(swarm => swarm.BoidCount));
        Assert.Equal(Outcome.Failure, Run(mine, IsWillingToSplitArmy()));
        Pass(2.6);
        Assert.Equal(Outcome.Success, Run(mine, IsWillingToSplitArmy()));
    }

    [Fact]
    public void DevelopersSeeWhereABotGoes()
    {
        var lines = new List<(Vector3 From, Vector3 To, Color Color, float Seconds)>();
        DebugController.OnLineDrawn.Add(Note);
        var (color, mine) = (new Shared<Color>(default), Place(50, new(10, 0)));
        Run(mine, ActionSetDebugColor(color, Color.Black));
        Run(mine, ActionDrawDebugLineToPoint(new Vector3(30, 0, 20), color, duration: 3, scale: 0.5f));
        Assert.Equal(Outcome.Failure, Run(mine, ActionDrawDebugLineToEnemy(new(null), color)));
        DebugController.OnLineDrawn.Remove(Note);
        Assert.Equal([(new(10, 0, 0), new(20, 0, 10), Color.Black, 3)], lines);

        void Note(Vector3 from, Vector3 to, Color color, float seconds) => lines.Add((from, to, color, seconds));
    }

    [Theory]
    [InlineData(100, true)]
    [InlineData(50, false)] // a leader this small has just respawned, and bots leave it alone
    public void ALeaderIsKnownFromAfar(int soldiers, bool isChallenged)
    {
        Scenes.Current.Add(new SceneObject { Components = { new NetworkView(NetworkView.Match), new LeaderboardController() } });
        var (mine, leader, other) = (Place(50, new(-100, 0)), Place(soldiers, new(100, 0)), Place(300, new(0, 90)));
        Pass(0.2);
        foreach (var (army, points) in new[] { (other.ParentGroup!, 10), (leader.ParentGroup!, 1000), (mine.ParentGroup!, 100) })
            army.UpdateSwarmScore(points, LeaderboardController.PointIncreaseSource.Mercenary);
        var target = new Shared<SwarmController?>(null);
        Assert.Equal(isChallenged ? Outcome.Success : Outcome.Failure, Run(mine, ActionSetLeaderAsTarget(target)));
        Assert.Equal(isChallenged ? leader : null, target.Value);
        Assert.Equal(Outcome.Failure, Run(leader, ActionSetLeaderAsTarget(target)));
    }
}
