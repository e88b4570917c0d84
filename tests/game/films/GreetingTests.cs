namespace Skirmora.Tests;

/// <summary>What a new player sees when the program starts.</summary>
public sealed class GreetingTests : PlayerTest
{
    static readonly DateTime Today = DateTime.UtcNow.Date.AddHours(12);

    public GreetingTests() => (IsNewcomer, AsksForName, Welcomes) = (true, true, true);

    static bool IsGreeted => UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: true } || CharacterDialog.Instance is { IsDialogOpen: true };

    [Fact]
    public void OneWindowAtMostGreetsAPlayerAndIsClosedAtOnce()
    {
        var greeted = "";
        for (var start = 0; start < 10; start++)
        {
            Boot();
            Time.UtcClock = () => Today.AddHours(25 * start).AddSeconds(Time.Now);
            for (var seconds = 0; seconds < 15 && !IsGreeted; seconds++)
                Pass(1);
            greeted += IsGreeted ? "+" : "-";
            PressBackIfGreeted();
            for (var seconds = 0; seconds < 15; seconds++)
            {
                Assert.False(IsGreeted, $"start {start}: {UIFeedbackController.Instance!.CurrentFeedbackScreen}");
                Pass(1);
            }
            Settings.Flush();
        }
        Assert.Equal("++++++++++", greeted);
    }

    static void PressBackIfGreeted()
    {
        if (IsGreeted)
            PressBack();
        Pass(0.5);
    }
}
