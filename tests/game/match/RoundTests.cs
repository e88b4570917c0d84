namespace Skirmora.Tests;

/// <summary>A whole round of one player against bots, from the battle button to the result.</summary>
public sealed class RoundTests : PlayerTest
{
    int finished;

    public RoundTests() => LeaderboardController.OnRoundFinished.Add(HandleOnRoundFinished);

    public override void Dispose()
    {
        LeaderboardController.OnRoundFinished.Remove(HandleOnRoundFinished);
        base.Dispose();
    }

    void HandleOnRoundFinished(RoomPlayer winner) => finished++;

    /// <summary>Presses the battle button, plays, and notes every ten seconds where everybody is.</summary>
    List<string> Play(int seed, int seconds)
    {
        Start(levelWithoutTutorial: 6);
        Dice.SeedAll(seed);
        Pass(1);
        MainUIController.Instance!.CheckAndStartBattle();
        List<string> story = [];
        for (; seconds > 0; seconds -= 10)
        {
            Pass(10);
            story.Add(Describe());
        }
        return story;
    }

    static string Describe() => string.Join(", ",
        from army in SwarmsController.Instance?.GetAllSwarmGroups() ?? []
        select $"{army.GetPlayerName()}'s {army.GetGroupBoidCount()} at {army.GetLastKnownPlace()}");

    [Fact]
    public void TheSameSeedGivesTheSameRound()
    {
        var seed = ByHand.Read("SEED", 1);
        var round = Play(seed, seconds: 620);
        Assert.Equal((1, GameScreen.TreasureChamber), (finished, MainUIController.Instance!.CurrentGameScreen));

        // Within seconds, even the smallest difference changes where all armies are, so it is enough to compare part of the round.
        var (same, other) = (Play(seed, seconds: 200), Play(seed + 1, seconds: 20));
        Assert.Equal(round[..same.Count], same);
        Assert.NotEqual(round[1], other[1]);
    }
}
