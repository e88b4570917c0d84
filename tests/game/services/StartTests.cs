namespace Skirmora.Tests;

public sealed class StartTests : PlayerTest
{
    // A new player's first start, which leads straight into the tutorial's battle.
    [Fact]
    public void TuningSettingsAndSavedGameComeInThisOrder()
    {
        Boot(levelWithoutTutorial: null);
        Pass(0.4);
        Assert.False(SaveController.Instance!.SavegameLoaded);
        Pass(0.2);
        Assert.True(SaveController.Instance!.SavegameLoaded);

        string[] expected = ["The tuning file is applied.", "Settings loaded: PlayerData, ", "The saved game is loaded."];
        Assert.Equal(expected, Lines.Select(line => expected.FirstOrDefault(line.StartsWith)).OfType<string>());
        Assert.True(TutorialController.IsInTutorial);
        Assert.Equal(("VIKING", 1, 2000), (Player.Instance!.PlayerName, Level.PlayerLevel, CurrencyGold.Gold));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(6)]
    public void TheTutorialCanBeSkipped(int level)
    {
        Start(level);
        Assert.False(TutorialController.IsInTutorial);
        Assert.Equal(level, Level.PlayerLevel);
        Assert.Equal(level == 1, Player.IsLowLevelPlayer());

        Start(1);
        Assert.Equal(level, Level.PlayerLevel);
    }
}
