using static Skirmora.Enums;

namespace Skirmora.Tests;

public sealed class DialogTests : PlayerTest
{
    const double Typed = 2.1;

    public DialogTests() => Welcomes = true;

    static CharacterDialog Box => CharacterDialog.Instance!;

    /// <summary>Starts the game, waits until the dialog box is loaded, and closes the box.</summary>
    void Begin()
    {
        Start();
        Pass(7);
        Box.CloseDialog();
    }

    static void Say(DialogButtons buttons, DialogOccasion occasion = DialogOccasion.CloudSave) =>
        Box.ShowAppDialog(CharacterDialog.NoIndex, occasion, DialogSpeaker.SoldierHappy, buttons);

    static string[] Buttons() => [.. Seen<TextButton>(Box.Element).Select(button => button.Caption.Text)];

    [Fact]
    public void ATapShowsTheWholeTextAndTheNextOneGoesOn()
    {
        Begin();
        Say(DialogButtons.TapContinue);
        Pass(1);
        Assert.Empty(Buttons());
        Box.ActionCloseDialog();
        Assert.True(Box.IsDialogOpen);
        Assert.NotEmpty(Buttons());
        Box.ActionCloseDialog();
        Assert.False(Box.IsDialogOpen);

        // A player who has waited for the whole text needs only one tap.
        Say(DialogButtons.TapContinue);
        Pass(Typed);
        Click(Seen<TextButton>(Box.Element).Single());
        Assert.False(Box.IsDialogOpen);
    }

    [Fact]
    public void AQuestionWaitsForItsAnswerAndTheBackKeySaysNo()
    {
        Begin();
        Reach((_, _) => new(200, ""), $"ws://{new string('x', 60)}.play.example");
        AppDialogController.Instance!.ShowCloudSaveDialog();
        Pass(Typed);
        Assert.Single(Seen<Label>(Box.Element), label => label.Text.Contains("xx.play.example,"));
        Assert.Equal([Texts.Get("Button.Later"), Texts.Get("Button.Allow")], Buttons());
        Assert.True(AppDialogController.Instance.IsAppDialogOpen);
        PressBack();
        Assert.False(Box.IsDialogOpen || AppDialogController.Instance.IsAppDialogOpen);
        Assert.Equal((true, false), (SaveController.IsCloudSaveDecided, SaveController.IsCloudSaveEnabled));
    }

    [Fact]
    public void ASoldierBelongsToSomebodyThePlayerKnows()
    {
        Begin();
        Assert.Equal("YOUR SOLDIER", Speaker());
        Player.Instance!.PlayerName = "Ragnhild";
        Assert.Equal("RAGNHILD'S SOLDIER", Speaker());

        static string? Speaker()
        {
            Say(DialogButtons.TapContinue);
            return Seen<Label>(Box.Element).Select(label => label.Text).FirstOrDefault(text => text.EndsWith("SOLDIER", StringComparison.Ordinal));
        }
    }

    [Fact]
    public void OnlyTheTutorialShowsItsOwnDialogs()
    {
        Begin();
        Box.ShowTutorialDialog(12, DialogSpeaker.Hunir, DialogButtons.TwoButtons);
        Assert.False(Box.IsDialogOpen);

        var closed = 0;
        TutorialController.Instance!.IsPlayingHeroTutorial = true;
        CharacterDialog.OnTutorialDialogClosed.Add(index => closed = index);
        Box.ShowTutorialDialog(41, DialogSpeaker.Hunir, DialogButtons.TwoButtons);
        Pass(Typed);
        Box.ActionAccept();
        Assert.Equal(41, closed);
        Assert.True(Box.IsDialogOpen);
    }

    [Fact]
    public void WhoOnlyMakesARemarkGoesOnByHimself()
    {
        Begin();
        TutorialController.Instance!.IsPlayingHeroTutorial = true;
        List<int> closed = [];
        CharacterDialog.OnTutorialDialogClosed.Add(closed.Add);
        Box.ShowTutorialDialog(41, DialogSpeaker.Hunir, DialogButtons.TwoButtons);
        Pass(Typed);
        Assert.Empty(Buttons());
        Assert.Empty(closed);
        Pass(6);
        Assert.Equal([41], closed);
        Box.ShowTutorialDialog(43, DialogSpeaker.Hunir, DialogButtons.TwoButtons);
        Pass(20);
        Assert.Equal([41], closed);
        CharacterDialog.OnTutorialDialogClosed.Remove(closed.Add);
    }

    [Fact]
    public void TheBackKeyGoesOnInTheHeroTutorialAndNeverSkipsIt()
    {
        Begin();
        TutorialController.Instance!.IsPlayingHeroTutorial = true;
        List<int> closed = [];
        CharacterDialog.OnTutorialDialogClosed.Add(closed.Add);
        Box.ShowTutorialDialog(41, DialogSpeaker.Hunir, DialogButtons.TwoButtons);
        Pass(Typed);
        PressBack();
        // The box stays open for the tutorial's next words.
        Assert.Equal([41], closed);
        Assert.True(Box.IsDialogOpen);
        CharacterDialog.OnTutorialDialogClosed.Remove(closed.Add);
    }

    /// <summary>Some dialogs are about something at the lower edge, and stand at the upper one.</summary>
    [Theory]
    [InlineData(41)]
    [InlineData(TutorialController.LastDialog)]
    public void TheBoxIsInSightInAnUprightWindow(int dialog)
    {
        Begin();
        Screen.Resize(720, 1280);
        TutorialController.Instance!.IsPlayingHeroTutorial = true;
        Box.ShowTutorialDialog(dialog, DialogSpeaker.SoldierHappy, DialogButtons.TwoButtons);
        Pass(Typed);
        Arrange(Box.Element);
        var canvas = (Canvas)Box.Element;
        var words = Texts.Get($"Tutorial.{dialog}.Description").Replace("[PlayerName]", Player.Instance!.PlayerName);
        var text = Seen<Label>(canvas).Single(label => label.Text == words);
        var (top, foot) = (canvas.ToPixel(text.PointAt(Spot.Top)), canvas.ToPixel(text.PointAt(Spot.Bottom)));
        Screen.Resize(1280, 720);
        Assert.InRange(top.Y, 0, 1280);
        Assert.InRange(foot.Y, 0, 1280);
    }

    [Fact]
    public void ThePlayerIsWelcomedOnceADay()
    {
        var now = new DateTime(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);
        Assert.True(WelcomesAt(now));
        Assert.False(WelcomesAt(now.AddHours(23)));
        Assert.True(WelcomesAt(now.AddHours(25)));
        // A player whose clock was set back is welcomed, too.
        Assert.True(WelcomesAt(now.AddDays(-3)));
    }

    bool WelcomesAt(DateTime time)
    {
        Start();
        Time.UtcClock = () => time;
        Pass(10);
        Settings.Flush();
        return Box.IsDialogOpen;
    }

    [Fact]
    public void NobodyIsAskedToRateTheGameWhereThereIsNoPageForIt()
    {
        Begin();
        AppDialogController.Instance!.ShowRatingStep1Dialog();
        Assert.False(Box.IsDialogOpen);

        Balancing.Instance.UrlRatingPage = "https://example.org/rate";
        Uri? opened = null;
        WebPage.Fake = page => opened = page;
        AppDialogController.Instance.ShowRatingStep1Dialog();
        Box.ActionOnStar2Click();
        Box.ActionAccept();
        Assert.True(Box.IsDialogOpen);
        Box.ActionOnStar5Click();
        Box.ActionAccept();
        Assert.Equal("https://example.org/rate", opened?.AbsoluteUri);
    }

    /// <summary>The request comes only once, so it mustn't come where nobody sees it.</summary>
    [Fact]
    public void WhoeverLeavesAfterAnUpgradeIsAskedForARatingAfterTheNext()
    {
        Begin();
        Balancing.Instance.UrlRatingPage = "https://example.org/rate";
        SkillPathAnimation.OnAnimationFlowFinished.Raise();
        MainUIController.Instance!.OpenScreen(GameScreen.Forge);
        Pass(3);
        Assert.False(Box.IsDialogOpen);
        SkillPathAnimation.OnAnimationFlowFinished.Raise();
        Pass(3);
        Assert.True(Box.IsDialogOpen);
    }

    /// <summary>They are asked what could be better, and the owner may have no page for help.</summary>
    [Theory]
    [InlineData("", "https://example.org/rate")]
    [InlineData("https://example.org/help", "https://example.org/help")]
    public void WhoeverIsUnhappyCanSayWhy(string help, string expected)
    {
        Begin();
        (Balancing.Instance.UrlRatingPage, Balancing.Instance.UrlHelpCenter) = ("https://example.org/rate", help);
        Uri? opened = null;
        WebPage.Fake = page => opened = page;
        AppDialogController.Instance!.ShowRatingStep1Dialog();
        Box.ActionOnStar3Click();
        Box.ActionAccept();
        Box.ActionAccept();
        Assert.Equal(expected, opened?.AbsoluteUri);
    }
}
