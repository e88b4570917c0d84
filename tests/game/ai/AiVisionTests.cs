namespace Skirmora.Tests;

/// <summary>The watching swarm stands in the middle and has strength level 3 (50 soldiers), unless a test says otherwise.</summary>
public sealed class AiVisionTests : BattleTest
{
    [Theory]
    [InlineData(0, 3.5f, 45, 34.625f, 24.25f)]
    [InlineData(6, 20, 65, 53.75f, 42.5f)]
    [InlineData(9, 30, 75, 63.75f, 52.5f)]
    public void TheStrongerTheFarther(int strength, float radius, float sight, float alert, float danger)
    {
        var zones = AiVisionZones.Of(strength);
        Assert.Equal((radius, sight), (zones.SwarmRadius, zones.VisibilityDistance));
        Assert.Equal((alert, danger), (zones.AlertDistance, zones.DangerDistance));
    }

    [Theory]
    [InlineData(100, 54, 1, false)] // the enemy faces away
    [InlineData(100, 54, -1, true)]
    [InlineData(100, 40, 1, true)] // so near that its direction doesn't matter
    [InlineData(60, 50, -1, false)] // the same strength level
    [InlineData(20, 20, -1, false)]
    public void StrongerEnemiesAreDangerousWhenTheyComeOrAreNear(int soldiers, float distance, float direction, bool isDangerous)
    {
        var (mine, enemy) = (Place(50, default), Place(soldiers, new(distance, 0), new(direction, 0)));
        var eyes = mine.ParentGroup!.AiVision;
        Assert.Equal(isDangerous, eyes.IsEnemySwarmDangerous(enemy, onlyStrength: false));
        Assert.Equal(soldiers > 80, eyes.IsEnemySwarmDangerous(enemy, onlyStrength: true));
    }

    [Fact]
    public void APowerStarDecidesWhoIsDangerous()
    {
        var (mine, enemy) = (Place(50, default), Place(100, new(20, 0)));
        var eyes = mine.ParentGroup!.AiVision;
        mine.SetPowerStar(5);
        Assert.False(eyes.IsEnemySwarmDangerous(enemy, onlyStrength: true));
        enemy.SetPowerStar(5);
        Assert.True(eyes.IsEnemySwarmDangerous(enemy, onlyStrength: true));
        enemy.BoidCount = 20;
        Assert.False(eyes.IsEnemySwarmDangerous(enemy, onlyStrength: true));
    }

    [Fact]
    public void EnemiesAreKnownAsLongAsTheyAreInSight()
    {
        var (mine, near, far) = (Place(50, default), Place(100, new(30, 0)), Place(20, new(0, 90)));
        var eyes = mine.ParentGroup!.AiVision;
        Pass(0.2);
        Assert.Equal([near], eyes.KnownEnemySwarms.Values.Select(enemy => enemy.Swarm));
        Assert.Equal(near, eyes.GetClosestThreateningEnemy());

        near.StopAndDeactivateSwarm(false, SwarmController.HitByType.None);
        far.MoveToGroupCenter(new Vector3(0, 0, 30));
        Pass(5);
        Assert.Equal([far], eyes.KnownEnemySwarms.Values.Select(enemy => enemy.Swarm));
        Assert.Null(eyes.GetClosestThreateningEnemy());
        Assert.Equal(far, eyes.GetClosestWeakEnemyInSight()?.Swarm);
    }

    [Fact]
    public void AnActionIsReadyUntilItsFirstUse()
    {
        var eyes = Place(50, default).ParentGroup!.AiVision;
        eyes.BotDifficulty = new();
        Assert.True(eyes.IsAiActionCooldownOver(AiVision.AiAction.Split));
        eyes.SetAiActionCooldown(AiVision.AiAction.Split, 2);
        Pass(4.9);
        Assert.False(eyes.IsAiActionCooldownOver(AiVision.AiAction.Split));
        Pass(0.2);
        Assert.True(eyes.IsAiActionCooldownOver(AiVision.AiAction.Split));
    }
}
