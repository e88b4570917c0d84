namespace Skirmora.Tests;

public sealed class AiDirectorTests : BattleTest
{
    /// <summary>The bots' strength is first adjusted 20 s after the countdown, and again 10 s later.</summary>
    [Theory]
    [InlineData(0, 149, 149, AiStrength.Medium, AiStrength.Medium)]
    [InlineData(0, 299, 0, AiStrength.Medium, AiStrength.Medium)] // One bot is far ahead, but on average, they aren't.
    [InlineData(0, 300, 0, AiStrength.Easy, AiStrength.VeryEasy)]
    [InlineData(699, 0, 0, AiStrength.Medium, AiStrength.Medium)]
    [InlineData(1200, 500, 0, AiStrength.Hard, AiStrength.VeryHard)]
    public void BotsFollowTheLead(uint player, uint bestBot, uint otherBot, AiStrength first, AiStrength second)
    {
        var army = Begin(AiStrength.Medium);
        Score(player, bestBot, otherBot);
        Pass(19);
        Assert.Equal(AiStrength.Medium, army.AiStrength);
        Pass(2);
        Assert.Equal(first, army.AiStrength);
        Pass(10);
        Assert.Equal((second, second), (army.AiStrength, army.AiVision.BotDifficulty.Strength));
    }

    [Fact]
    public void BotsThatWereMadeEasierRecoverOnceThePlayerHasCaughtUp()
    {
        Tuning.PlayerLevels = [new() { AvailableAis = [new() { Level = AiStrength.Hard, Probability = 1 }] }];
        var army = Begin();
        Score(0, 500, 500);
        Pass(35);
        Assert.Equal(AiStrength.Easy, army.AiStrength);
        Score(400, 500, 500);
        Pass(10);
        Assert.Equal(AiStrength.Easy, army.AiStrength);
        Score(500, 500, 500);
        Pass(40);
        Assert.Equal(AiStrength.Hard, army.AiStrength);
    }

    static SwarmGroupController Begin(AiStrength? strength = null)
    {
        var army = Place(10, default).ParentGroup!;
        if (strength is { } other)
            army.UpdateBotDifficulty(other);
        Add(new AiDirector());
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        return army;
    }

    static void Score(uint player, uint bestBot, uint otherBot) => LeaderboardController.OnLeaderboardChanged.Raise(new Dictionary<RoomPlayer, PlayerScore>
    {
        [new(1, "", "ANNA")] = new(player, 0, 0, 0, 1, IsBot: false),
        [new(1000, "", "Sven")] = new(bestBot, 0, 0, 0, 7, IsBot: true),
        [new(1001, "", "Saga")] = new(otherBot, 0, 0, 0, 8, IsBot: true),
    });
}
