namespace Skirmora.Tests;

/// <summary>A newcomer plays from the first start to the main screen.</summary>
public sealed class FirstBattleTests : PlayerTest
{
    public FirstBattleTests()
    {
        Registry.Fill();
        AsksForName = true;
    }

    Newcomer newcomer = null!;

    void StartAnew()
    {
        Boot(levelWithoutTutorial: null);
        newcomer = new();
        Scenes.Lasting.Add(new SceneObject("newcomer") { Components = { newcomer } });
    }

    bool Until(Func<bool> isSo, double seconds)
    {
        for (var end = Time.Now + seconds; Time.Now < end && !isSo();)
            App.Frame();
        return isSo();
    }

    static bool IsAtMainScreen => MainUIController.Instance is { CurrentGameScreen: GameScreen.MainScreen } && !TutorialController.IsInTutorial;

    string Tell() =>
        $"step {TutorialController.Step}, heard {string.Join(" ", newcomer.Heard)}, last closed {TutorialController.Instance!.CurrentDialogIndex}, "
        + $"{MainUIController.Instance!.CurrentGameScreen}, {UIFeedbackController.Instance?.CurrentFeedbackScreen}, wanted {TutorialGuide.Wanted}, "
        + $"{LogoAnimationCanvas.Instance!.CurrentLogoAnimationState}, mission {MissionController.Instance!.GetCurrentMission()?.MissionID} at {Time.Now:0}";

    [Fact]
    public void LeadsToTheMainScreen()
    {
        StartAnew();
        Assert.True(Until(() => IsAtMainScreen, 480), Tell());
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 23, 24, 25, 30, 300, 301, 302, 303, 31], newcomer.Heard);
    }
}
