namespace Skirmora.Tests;

public sealed class TutorialControllerTests : GameTest
{
    readonly List<int> steps = [];

    public TutorialControllerTests() => TutorialController.OnCurrentTutorialStepChanged.Add(steps.Add);

    public override void Dispose()
    {
        TutorialController.OnCurrentTutorialStepChanged.Remove(steps.Add);
        base.Dispose();
    }

    [Theory]
    [InlineData(-1, 0, true, "")]
    [InlineData(0, 0, true, "")]
    [InlineData(2, 0, true, "0")]
    [InlineData(3, 3, true, "")]
    [InlineData(5, 8, false, "")]
    [InlineData(8, 8, false, "")]
    public void ABrokenOffStepBeginsAnew(int saved, int step, bool isInTutorial, string told)
    {
        Settings.SetInt("TutorialStep", saved);
        var tutorial = Add(new TutorialController());
        Assert.Equal((step, isInTutorial), (tutorial.CurrentTutorialStep, TutorialController.IsInTutorial));
        Assert.Empty(steps);

        tutorial.LoadValues(null);
        Assert.Equal(step, tutorial.CurrentTutorialStep);
        Assert.Equal(told, string.Join(", ", steps));
    }

    [Fact]
    public void AStepIsToldOnce()
    {
        var tutorial = Add(new TutorialController());
        tutorial.CurrentTutorialStep = 3;
        tutorial.CurrentTutorialStep = 3;
        Assert.Equal([3], steps);

        var record = tutorial.SaveValues();
        Assert.Equal(3, Settings.Int("TutorialStep"));
        record["HasPlayedHeroTutorial"] = 1;
        tutorial.LoadValues(record);
        Assert.True(tutorial.HasPlayedHeroTutorial);
    }
}
