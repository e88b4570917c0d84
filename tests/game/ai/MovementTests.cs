using static Skirmora.AiTasks;

namespace Skirmora.Tests;

public sealed class MovementTests : AiTaskTest
{
    [Fact]
    public void ATaskCanLastUntilTheArmyArrives()
    {
        var (mine, task) = (Place(50, default), ActionMoveToPointTask(new Vector3(30, 0, 0), arivalDistance: 10));
        Assert.Equal(Outcome.Running, Run(mine, task));
        Pass(1);
        Assert.Equal(Outcome.Running, task.Tick());
        Pass(1.5);
        Assert.Equal(Outcome.Success, task.Tick());
    }

    /// <summary>An enemy 40 units to the right walks up the map. The parameters say which way the bot is walking.</summary>
    [Theory]
    [InlineData(0, 1, true)]
    [InlineData(1, 0, false)] // the bot is already walking straight towards the enemy, so it goes where the enemy is now
    public void AWalkingEnemyIsCutOff(float x, float z, bool isAhead)
    {
        var (mine, enemy, goal) = (Place(50, default), Place(20, new(40, 0)), new Shared<Vector3>(default));
        mine.MoveToPoint(new(x * 100, 0, z * 100));
        enemy.MoveToPoint(new(40, 0, 90));
        Pass(0.2);
        Assert.Equal(Outcome.Success, Run(mine, ActionCalcInterceptionCourse(new(enemy), goal)));
        Assert.Equal(isAhead, goal.Value != enemy.GetSwarmPosition());
    }

    [Fact]
    public void ARandomGoalHasRoomForTheArmy()
    {
        Scenes.Current.Add(new SceneObject("rock") { Components = { new Obstacle(80) } });
        Add(new EnvironmentController(Arena.Field));
        Pass(0.1);
        var (mine, goal) = (Place(50, new(-110, 0)), new Shared<Vector3>(default));
        for (var i = 0; i < 20; i++)
        {
            Run(mine, ActionSetRandomMovePoint(goal));
            Assert.InRange(goal.Value.Length(), 88.5f, 160);
        }
    }
}
