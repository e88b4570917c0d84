using MatchState = Skirmora.GameController.MatchState;

namespace Skirmora.Tests;

public sealed class WayIntoBattleTests : PlayerTest
{
    public WayIntoBattleTests() => Arena.ReplaceMaps(spawnsBots: false);

    static UIFeedbackController Panels => UIFeedbackController.Instance!;

    /// <summary>The game asks whether to go into battle without a hero, but can't show the question until its windows are loaded.</summary>
    [Fact]
    public void WhoPressesBattleBeforeThereAreWindowsIsAskedWhenTheyCome()
    {
        Start(levelWithoutTutorial: 12);
        MainUIController.Instance!.CheckAndStartBattle();
        Assert.Null(UIFeedbackController.Instance);
        Assert.True(MainUIController.Instance.WaitingSpinner.IsActive);
        Pass(5);
        Assert.Equal((FeedbackScreen.NotFullyEquiped, false), (Panels.CurrentFeedbackScreen, MainUIController.Instance.WaitingSpinner.IsActive));
    }

    [Fact]
    public void NoQuestionComesAlongIntoTheBattleAndNoneDropsIt()
    {
        Start(levelWithoutTutorial: 12);
        Pass(5);
        MainUIController.Instance!.CheckAndStartBattle();
        Panels.Find<UINotFullyEquiped>().ActionPlay();
        Pass(0.2);
        MainUIController.Instance.CheckAndStartBattle();
        Assert.True(Panels.Find<UINotFullyEquiped>().IsOn);
        RunTests.AwaitBattle();
        Assert.False(Panels.IsAnyFeedbackScreenOpen);
        NetworkController.Instance!.StartBattle();
        Pass(1);
        Assert.Equal(MatchState.Running, GameController.Instance!.CurrentMatch);
    }
}
