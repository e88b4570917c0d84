using static Skirmora.AiTasks;
using static Skirmora.BorderEscape;

namespace Skirmora.Tests;

/// <summary>The field reaches from −125 to 125 in x, and from −95 to 95 in z.</summary>
public sealed class EscapeTests : AiTaskTest
{
    [Theory]
    [InlineData(29, Side.Right)]
    [InlineData(31, Side.TopRight)]
    [InlineData(-120, Side.BottomLeft)]
    [InlineData(180, Side.Left)]
    public void ADirectionLeadsToTheNearestSide(float degrees, Side side) =>
        Assert.Equal(side, GetRelativeEnemyPosition(Helpers.PolarToCartVec3(degrees, 1)));

    [Theory]
    [InlineData(125, 0, -1, 0, 10, Side.Right)]
    [InlineData(125, 85, -1, 0, 10, Side.TopRight)]
    [InlineData(125, 83, -1, 0, 10, Side.Right)]
    [InlineData(-118, -95, 0, 1, 10, Side.BottomLeft)]
    [InlineData(-125, 84.2f, 1, 0, 10, Side.Left)]
    [InlineData(-125, 84.8f, 1, 0, 10, Side.TopLeft)]
    public void ACornerCountsForWhoNearlyFillsIt(float x, float z, float normalX, float normalZ, float radius, Side border) =>
        Assert.Equal(border, FindBorder(new(x, 0, z), new(normalX, 0, normalZ), radius));

    [Theory]
    [InlineData(0, 95, 5, 60, Side.Top, -1, -0.25f)]
    [InlineData(0, 95, -5, 60, Side.Top, 1, -0.25f)]
    [InlineData(-125, 20, -100, 80, Side.Left, 0.25f, -1)]
    [InlineData(125, 20, 110, -40, Side.Right, -0.25f, 1)]
    [InlineData(125, 95, 125, 50, Side.TopRight, -1, -0.25f)]
    [InlineData(-125, -95, -80, -95, Side.BottomLeft, 0.25f, 1)]
    public void WhoIsDrivenToTheBorderRunsAlongIt(float x, float z, float enemyX, float enemyZ, Side border, float wayX, float wayZ)
    {
        var (place, enemy) = (new Vector3(x, 0, z), new Vector3(enemyX, 0, enemyZ));
        var side = GetRelativeEnemyPosition(Vector3.Normalize(enemy - place));
        Assert.Equal(new(wayX, 0, wayZ), GetEscapeDirection(place, enemy, side, border));
    }

    /// <summary>The army stands at the right border.</summary>
    [Theory]
    [InlineData(150, 20, 100, 20)]
    [InlineData(100, 20, 100, 20)] // it has walked past its goal
    [InlineData(125, 0, 124, 0)] // it already stands at its goal
    public void TheBorderSendsAnArmyBack(float x, float z, float newX, float newZ)
    {
        var (mine, goal) = (Place(50, new(125, 0)), new Shared<Vector3>(new(x, 0, z)));
        Assert.Equal(Outcome.Success, Run(mine, ActionBounceOfBorder(goal, new Vector3(-1, 0, 0), new(null))));
        Assert.Equal(new(newX, 0, newZ), goal.Value);
    }

    /// <summary>An army flees as far as it can see: 55 units, if its radius is 8.5.</summary>
    [Theory]
    [InlineData(0, 30, 0, -55, 0)]
    [InlineData(-90, -60, 0, -116.5f, 0)] // up to the border
    [InlineData(-118, -90, 0, -104.25f, -55)] // along the border
    public void WhoRunsStaysInTheField(float x, float enemyX, float enemyZ, float goalX, float goalZ)
    {
        var (mine, enemy) = (Place(50, new(x, 0)), Place(100, new(enemyX, enemyZ)));
        Pass(0.2);
        var goal = new Shared<Vector3>(default);
        Assert.Equal(Outcome.Success, Run(mine, ActionCalcEscapeCourse(new(enemy), goal)));
        Assert.Equal(0, Vector3.Distance(new(goalX, 0, goalZ), goal.Value), 0.01f);
    }

    [Theory]
    [InlineData(100, 0, true)]
    [InlineData(0, 100, false)] // the goal lies to the side, so the rock isn't in the way
    [InlineData(-100, 0, false)]
    public void WhatStandsInTheWayIsPassedOnTheLeft(float goalX, float goalZ, bool isInTheWay)
    {
        var swarm = Place(50, default);
        var obstacle = new Obstacle(10);
        Scenes.Current.Add(new SceneObject("rock") { LocalPosition = new(18, 0, 0), Components = { obstacle } });
        var (goal, previous) = (new Shared<Vector3>(new(goalX, 0, goalZ)), new Shared<Vector3>(default));
        var task = ActionCalcObjectEvasionCourse(new(obstacle), new(swarm), goal, previous);
        Assert.Equal(isInTheWay ? Outcome.Success : Outcome.Failure, Run(swarm, task));
        Assert.Equal(isInTheWay ? new(0, 0, 8.5f * 1.2f) : new(goalX, 0, goalZ), goal.Value);
        Assert.Equal(isInTheWay, previous.Value == new Vector3(goalX, 0, goalZ));
    }
}
