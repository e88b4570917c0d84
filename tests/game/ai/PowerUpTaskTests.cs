using PowerUpType = Skirmora.ConquerObjects.PowerUp.PowerUpType;

namespace Skirmora.Tests;

/// <summary>When bots use the power-ups that shrines gave them.</summary>
public sealed class PowerUpTaskTests : AiTaskTest
{
    // The bot's army looks east, so an enemy with a negative position is behind it.
    [Theory]
    [InlineData(PowerUpType.Bomb, 200, -29, true)] // It is being chased.
    [InlineData(PowerUpType.Bomb, 200, 29, false)] // The enemy is ahead.
    [InlineData(PowerUpType.Bomb, 5, -29, false)]
    [InlineData(PowerUpType.PowerStar, 200, -29, true)]
    [InlineData(PowerUpType.PowerStar, 5, 29, true)]
    [InlineData(PowerUpType.PowerStar, 5, 80, false)] // Too far to catch.
    [InlineData(PowerUpType.BoidMagnet, 5, 80, true)]
    public void ABotUsesEachWhereItHelps(PowerUpType powerUp, int enemySoldiers, float enemyPlace, bool isUsed)
    {
        Add(new BattlefieldInfo());
        var bot = Place(60, default, Vector2.UnitX);
        Place(enemySoldiers, new(enemyPlace, 0), -Vector2.UnitX * MathF.Sign(enemyPlace));
        Pass(0.3);
        bot.ParentGroup!.CurrentPowerUpManager.SetNewPowerUp(powerUp, PowerUpType.None, number: 1);
        var tree = new BehaviorTree(new(bot.ParentGroup, bot.ParentGroup.AiVision), BotTrees.BuildBot);
        Add(tree);
        tree.Tick();
        Assert.Equal(isUsed, !bot.ParentGroup.CurrentPowerUpManager.HasPowerUp);
    }
}
