namespace Skirmora.Tests;

/// <summary>A whole round of one player against bots, from the battle button to the result.</summary>
public sealed class RoundTests : PlayerTest
{
    readonly List<string> tables = [];

    public RoundTests() => LeaderboardController.OnRoundFinished.Add(HandleOnRoundFinished);

    public override void Dispose()
    {
        LeaderboardController.OnRoundFinished.Remove(HandleOnRoundFinished);
        base.Dispose();
    }

    void HandleOnRoundFinished(RoomPlayer winner) => tables.Add(
        $"{winner.Nick}: {string.Join(", ", LeaderboardController.Instance!.GetCurrentLeaderboard().Values)}");

    void PlayRound(int seed)
    {
        Registry.Fill();
        Start(levelWithoutTutorial: 6);
        Dice.SeedAll(seed);
        Pass(1);
        MainUIController.Instance!.CheckAndStartBattle();
        Pass(620);
        Assert.Equal(GameScreen.Upgrades, MainUIController.Instance.CurrentGameScreen);
    }

    [Fact]
    public void TheSameSeedGivesTheSameRound()
    {
        foreach (var seed in new[] { 1, 1, 2 })
            PlayRound(seed);
        Assert.Equal(3, tables.Count);
        Assert.Equal(tables[0], tables[1]);
        Assert.NotEqual(tables[0], tables[2]);
    }
}
