namespace Skirmora.Tests;

public sealed class AnalyticsTests : PlayerTest
{
    string[] Told => [.. Lines.Where(line => line.StartsWith("Event ") || line.StartsWith("Player "))];

    [Fact]
    public void ABattleAndAPurchaseAreToldWithoutNameAndNumber()
    {
        Settings.Open(Folder);
        Settings.SetText("PlayerName", "OLE_1042");
        Start(levelWithoutTutorial: 3);
        GameState.Instance!.UserIdFromServer = "1042";
        CurrencyRuby.AddRubies(50);
        CurrencyRuby.RemoveRubies(50, SinkType.Chest);
        CurrencyGlobe.RemoveGlobes(1, SinkType.Chest);
        MainUIController.Instance!.CheckAndStartBattle();
        Pass(15);
        Assert.Equal(GameController.MatchState.Running, GameController.Instance!.CurrentMatch);
        UIFeedbackController.Instance!.Find<UILeaveLiveGame>().ActionLeaveGame();
        Pass(15);

        Assert.Contains("Event RubiesSink, SinkReason: Chest", Told);
        Assert.Contains("Event LeaveMatchWithButton", Told);
        Assert.Contains(Told, line => line.StartsWith("Event MatchFinished, Gold: "));
        Assert.Contains("Player Rubies: 80", Told);
        Assert.DoesNotContain(Told, line => line.Contains("Globes") && line.StartsWith("Event "));
        Assert.DoesNotContain(Told, line => line.Contains("OLE") || line.Contains("1042"));
    }

    [Fact]
    public void TheTutorialTellsOnlyOfItselfAndOnceAnInstall()
    {
        for (var run = 1; run <= 2; run++)
        {
            IsNewcomer = true;
            Start(levelWithoutTutorial: null);
            Assert.True(TutorialController.IsInTutorial);
            Assert.Equal(run == 1 ? ["Event TutorialStarted"] : [], Told);
            CurrencyGold.RemoveGold(10, SinkType.Tutorial);
            Level.PlayerLevel = 2;
            AnalyticsController.Instance!.LogEvent("TutorialStarted");
            Assert.Equal(run == 1 ? 1 : 0, Told.Length);
            App.Quit();
        }
    }
}
