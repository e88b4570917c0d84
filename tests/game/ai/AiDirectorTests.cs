namespace Skirmora.Tests;

public sealed class AiDirectorTests : BattleTest
{
    /// <summary>The bots' strength is first adjusted 20 s after the countdown, and again 10 s later.</summary>
    [Theory]
    [InlineData(0, 1199, AiStrength.Medium, AiStrength.Medium)]
    [InlineData(0, 1200, AiStrength.Easy, AiStrength.VeryEasy)]
    [InlineData(500, 500, AiStrength.Medium, AiStrength.Medium)]
    [InlineData(700, 0, AiStrength.Hard, AiStrength.VeryHard)]
    public void BotsFollowTheLead(uint player, uint bot, AiStrength first, AiStrength second)
    {
        var army = Place(10, default).ParentGroup!;
        army.UpdateBotDifficulty(AiStrength.Medium);
        Add(new AiDirector());
        LeaderboardController.OnLeaderboardChanged.Raise(new Dictionary<RoomPlayer, PlayerScore>
        {
            [new(1, "", "ANNA")] = new(player, 0, 0, 0, 1, IsBot: false),
            [new(1000, "", "Sven")] = new(bot, 0, 0, 0, 7, IsBot: true),
        });
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        Pass(19);
        Assert.Equal(AiStrength.Medium, army.AiStrength);
        Pass(2);
        Assert.Equal(first, army.AiStrength);
        Pass(10);
        Assert.Equal((second, second), (army.AiStrength, army.AiVision.BotDifficulty.Strength));
    }
}
