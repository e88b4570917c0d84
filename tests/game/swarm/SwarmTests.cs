using static Skirmora.SwarmLogic.SwarmController;

namespace Skirmora.Tests;

public sealed class SwarmTests : BattleTest
{
    static readonly Vector3 FarNorth = new(0, 0, 1000);

    [Theory]
    [InlineData(0, 0)]
    [InlineData(10, 0)]
    [InlineData(11, 1)]
    [InlineData(20, 1)]
    [InlineData(120, 4)]
    [InlineData(500, 8)]
    [InlineData(501, 9)]
    [InlineData(9999, 9)]
    public void TheStrengthFollowsFromTheSoldiers(int soldiers, int level) => Assert.Equal(level, GetSwarmStrength(soldiers));

    [Theory]
    [InlineData(0, 1)]
    [InlineData(10, 10)]
    [InlineData(11, 11)]
    [InlineData(40, 45)]
    [InlineData(501, 140)]
    public void FewerSoldiersAreDrawnThanCount(int soldiers, int drawn)
    {
        Balancing.Instance.VisibleStartBoids = [1, 10, 30, 50, 65, 80, 95, 110, 125, 140];
        Balancing.Instance.MaxAdditionalVisibleBoids = [9, 19, 15, 10, 10, 10, 10, 10, 10, 0];
        Assert.Equal(drawn, GetVisibleBoidCountOfGivenBoidCount(soldiers));
    }

    [Theory]
    [InlineData(Enums.Quality.Medium)]
    [InlineData(Enums.Quality.Low)]
    public void NobodyVanishesWhileASwarmGrows(Enums.Quality quality)
    {
        Add(new OptionController()).CurrentQuality = quality;
        Add(new BoidPool());
        Scenes.Current.Add(new SceneObject { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = 60 } } });
        var (swarm, drawn, most) = (Place(5, default), new List<Boid>(), 0);
        Pass(Time.Step);
        for (; swarm.GetCurrentBoidCount() < 100; most = drawn.Count)
        {
            swarm.AddBoids(1);
            drawn.Clear();
            swarm.Object.CollectInChildren(drawn);
            Assert.True(drawn.Count >= most, $"Of {most} soldiers {drawn.Count} are left.");
        }
        Assert.InRange(most, 40, 100);
    }

    // Speeds in the tuning record are percentages, and 1% is a quarter of a unit per second. Up to 10 soldiers walk at 64%, 150 at 44%.
    [Theory]
    [InlineData(5, "", 16)]
    [InlineData(150, "", 11)]
    [InlineData(5, "hit", 16 / 5f)]
    [InlineData(5, "star", 32)]
    [InlineData(5, "aims", 8)]
    [InlineData(5, "frozen", 0)]
    public void ItsStateSaysHowFastASwarmWalks(int soldiers, string state, float speed)
    {
        var swarm = Place(soldiers, default);
        swarm.MoveToPoint(FarNorth);
        if (state == "hit")
            swarm.SlowDown();
        if (state == "star")
            swarm.SetPowerStar(10);
        if (state == "aims")
            swarm.ParentGroup!.Aiming = SwarmState.RangeAttack;
        if (state == "frozen")
            swarm.CanMoveSwarm = false;
        Assert.Equal(speed, SpeedOf(swarm), 0.01);
    }

    [Fact]
    public void AMoveLeadsOnToTheBorderAndAGatheringEndsAtItsPoint()
    {
        var (mover, gatherer) = (Place(5, new(-30, 0)), Place(5, new(30, 0)));
        mover.MoveToPoint(new(-30, 0, 40));
        gatherer.MoveToGroupCenter(new(30, 0, 40));
        Pass(10);
        Assert.Equal(new(-30, 0, Arena.Field.Y / 2), mover.GetSwarmPosition());
        Assert.False(mover.SwarmAtTarget);
        Assert.Equal(40, gatherer.GetSwarmPosition().Z, 0.5);
        Assert.True(gatherer.SwarmAtTarget);
    }

    [Fact]
    public void NoSpeedJumpsOverTheGatheringPoint()
    {
        Tuning.SwarmSpeedDependingOnSwarmStrength = [.. Enumerable.Repeat(4000, 10)];
        var swarm = Place(5, new(0, -50));
        swarm.MoveToGroupCenter(new(0, 0, 20));
        Pass(1);
        Assert.Equal(20, swarm.GetSwarmPosition().Z, 0.5);
    }

    [Fact]
    public void AnOrderDuringADashCountsAfterIt()
    {
        var swarm = Place(5, default, direction: new(0, 1));
        swarm.StartSpeedUp(1, 1);
        swarm.MoveToPoint(new(1000, 0, 0));
        Pass(0.9);
        Assert.Equal(0, swarm.GetSwarmPosition().X);
        Assert.True(swarm.GetSwarmPosition().Z > 20);
        Pass(1);
        Assert.True(swarm.GetSwarmPosition().X > 10);
    }

    [Fact]
    public void ADashThatTakesNoTimeIsNone()
    {
        Tuning.SplitTime = [.. new float[10]];
        var swarm = Place(5, default, direction: new(0, 1));
        swarm.StartSpeedUp(0, 1);
        Pass(1);
        Assert.Equal(Vector3.Zero, swarm.GetSwarmPosition());
    }

    [Theory]
    [InlineData(5, 5)]
    [InlineData(30, 90)]
    public void EnemiesWhoFightDontWalkThroughEachOther(int soldiers, int more)
    {
        var (swarm, enemy) = (Place(soldiers, new(0, -25)), Place(more, new(0, 0)));
        swarm.SetInvincible(100);
        swarm.MoveToPoint(FarNorth);
        Pass(5);
        Assert.Equal(swarm.GetRadius() + enemy.GetRadius() - 1, Vector3.Distance(swarm.GetSwarmPosition(), enemy.GetSwarmPosition()), 1.0);
    }

    [Fact]
    public void SoldiersStayAshore()
    {
        var coast = Coast.Read("volcano-island");
        Add(new EnvironmentController(Arena.Field) { Coast = coast });
        Add(new BoidPool());
        Scenes.Current.Add(new SceneObject { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = 200 } } });
        var (swarm, soldiers) = (Place(300, new(0, 50)), new List<Boid>());
        swarm.MoveToPoint(FarNorth);
        Pass(6);
        swarm.Object.CollectInChildren(soldiers);
        Assert.True(soldiers.Count > 20);
        Assert.All(soldiers, soldier => Assert.False(coast.IsWater(Helpers.Vector3ToVector2(soldier.Object.Position), around: 1)));
    }

    [Fact]
    public void NobodyIsDrivenIntoTheSea()
    {
        var (swarm, enemy) = (Place(5, new(-115, 0)), Place(300, new(-80, 5)));
        swarm.SetInvincible(100);
        enemy.MoveToPoint(new(-1000, 0, 5));
        for (var steps = 0; steps < 160; steps++)
        {
            Pass(Time.Step);
            Assert.InRange(swarm.GetSwarmPosition().X, -Arena.Field.X / 2, 0);
        }
        Assert.NotEqual(-115, swarm.GetSwarmPosition().X);
    }

    [Fact]
    public void ASwarmThatHasJustAppearedWasNowhereElse()
    {
        var swarm = Place(5, new(-40, 0));
        Pass(1);
        swarm.InitSwarm(new() { BoidCount = 5, SpawnPosition = new(40, 0) });
        Assert.Equal(new(40, 0, 0), swarm.SeenBefore(newsAge: 0.2).Place);
    }

    [Fact]
    public void NobodyGivesWayToAnArmyThatHasLeft()
    {
        var (swarm, enemy) = (Place(30, new(0, -4)), Place(90, default));
        Pass(1);
        enemy.ParentGroup!.Object.Destroy();
        swarm.MoveToPoint(FarNorth);
        Pass(2.5);
        Assert.True(swarm.GetSwarmPosition().Z > 0);
    }

    [Fact]
    public void SwarmsWalkAroundObstacles()
    {
        var rock = MapThings.BuildObstacle("rock/0", 6);
        Scenes.Current.Add(rock);
        Add(new EnvironmentController(Arena.Field));
        var swarm = Place(5, new(1, -30));
        swarm.MoveToPoint(FarNorth);
        for (var steps = 0; steps < 100; steps++)
        {
            Pass(Time.Step);
            Assert.True(swarm.GetSwarmPosition().Length() > 6 + swarm.GetRadius() - 1.01f);
        }
        Assert.True(swarm.GetSwarmPosition().Z > 20);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void NobodyStandsInARockWhereNoEnemyReachesHim(float fromItsMiddle)
    {
        Scenes.Current.Add(MapThings.BuildObstacle("rock/0", 6));
        Add(new EnvironmentController(Arena.Field));
        var swarm = Place(5, new(fromItsMiddle, 0));
        Pass(Time.Step);
        Assert.InRange(swarm.GetSwarmPosition().Length(), 6 + swarm.GetRadius() - 1.01f, 6 + swarm.GetRadius());
    }

    [Theory]
    [InlineData(5, 7)]
    [InlineData(700, 20)]
    public void SwarmsLoseLittleTimeAtObstacles(int soldiers, float seconds)
    {
        Scenes.Current.Add(MapThings.BuildObstacle("rock/0", 12));
        Add(new EnvironmentController(Arena.Field));
        var swarm = Place(soldiers, new(1, -45));
        swarm.MoveToGroupCenter(new(0, 0, 45));
        Pass(seconds);
        Assert.True(swarm.SwarmAtTarget);
    }

    [Theory]
    [InlineData(10, 5, 5)]
    [InlineData(11, 5, 6)]
    [InlineData(9, 9, 0)]
    public void ASplitHalvesTheSwarm(int soldiers, int stay, int leave)
    {
        var swarm = Place(soldiers, default);
        swarm.ParentGroup!.UseActiveSkill(ActiveSkillType.Split);
        Assert.Equal(stay, swarm.GetCurrentBoidCount());
        Assert.Equal(leave, swarm.ParentGroup.GetSwarms().Skip(1).Sum(other => other.GetCurrentBoidCount()));
    }

    [Fact]
    public void WithoutASpareSwarmASplitLosesNobody()
    {
        var swarm = Place(200, default);
        for (var i = 0; i < 5; i++)
            swarm.HandleSwarmSplit(shockWaveScale: 1);
        Assert.Equal(4, swarm.ParentGroup!.GetSwarmCount());
        Assert.Equal(200, swarm.ParentGroup.GetGroupBoidCount());
        Assert.Equal(25, swarm.GetCurrentBoidCount());
    }

    [Theory]
    [InlineData(125, 0, 1, 0)]
    [InlineData(-125, 40, -1, 0.1f)]
    [InlineData(-60, -80, 0.5f, -1)]
    public void AtTheBorderTheHalvesPartAsWell(float x, float z, float wayX, float wayZ)
    {
        var swarm = Place(200, new(x, z), new(wayX, wayZ));
        swarm.MoveToPoint(new(x + 100 * wayX, 0, z + 100 * wayZ));
        Pass(1);
        swarm.ParentGroup!.UseActiveSkill(ActiveSkillType.Split);
        Pass(2);
        var other = swarm.ParentGroup.GetSwarms()[1];
        Assert.InRange(Vector3.Distance(swarm.GetSwarmPosition(), other.GetSwarmPosition()), 1.5f * swarm.GetRadius(), 50);
    }

    [Fact]
    public void HalvesThatMeetAgainBecomeOne()
    {
        var swarm = Place(60, new(20, 0), isPlayers: true);
        swarm.ParentGroup!.UseActiveSkill(ActiveSkillType.Split);
        Pass(2);
        Assert.Equal(2, swarm.ParentGroup.GetSwarmCount());
        swarm.ParentGroup.MoveToSwarmCenter(default);
        Pass(5);
        Assert.Equal(60, Assert.Single(swarm.ParentGroup.GetSwarms()).GetCurrentBoidCount());
    }
}
