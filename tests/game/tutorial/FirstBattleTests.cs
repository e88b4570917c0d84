namespace Skirmora.Tests;

/// <summary>A newcomer plays from the first start to the main screen, whatever comes between.</summary>
public sealed class FirstBattleTests : PlayerTest
{
    static readonly int[] Script = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 23, 24, 25, 30, 300, 301, 302, 303, 31];

    /// <summary>The battle pays 1190 gold, and the new level 2 rubies. One card was improved for 200 gold and 5 rubies, at once.</summary>
    const string Played = "level 2, 2990 gold, 27 rubies, 10 globes, cards 1032 1040 1041 1051, 0 chests, " + AsEverybody;

    const string Skipped = "level 2, 1000 gold, 5 rubies, 3 globes, cards , 3 chests, " + AsEverybody;
    const string AsEverybody = "3 goals, 400 75 True, free True";

    Newcomer newcomer = null!;

    public FirstBattleTests()
    {
        Registry.Fill();
        AsksForName = true;
    }

    static bool IsAtMainScreen => MainUIController.Instance is { CurrentGameScreen: GameScreen.MainScreen } && !TutorialController.IsInTutorial;

    static bool Until(Func<bool> isSo, double seconds)
    {
        for (var end = Time.Now + seconds; Time.Now < end && !isSo();)
            App.Frame();
        return isSo();
    }

    void StartAnew()
    {
        Boot(levelWithoutTutorial: null);
        newcomer = new();
        Scenes.Lasting.Add(new SceneObject("newcomer") { Components = { newcomer } });
    }

    /// <summary>Six minutes are the measure for somebody who reads; nobody here does.</summary>
    void PlayToTheEnd(double seconds = 300) => Assert.True(Until(() => IsAtMainScreen, seconds), Tell());

    void PlayUntil(int dialog) => Assert.True(Until(() => newcomer.Heard.Contains(dialog), 300), $"{dialog} isn't said. {Tell()}");

    string Tell() =>
        $"Step {TutorialController.Step}, heard {string.Join(" ", newcomer.Heard)}, closed {TutorialController.Instance!.CurrentDialogIndex}, "
        + $"at {MainUIController.Instance!.CurrentGameScreen}, {UIFeedbackController.Instance?.CurrentFeedbackScreen}, "
        + $"{LogoAnimationCanvas.Instance!.CurrentLogoAnimationState}, mission {MissionController.Instance!.GetCurrentMission()?.MissionID}";

    /// <summary>What a player has, and what the first battle has changed meanwhile.</summary>
    static string State()
    {
        var cards = SkillCardController.Instance!;
        var tuning = Balancing.Instance;
        return $"level {Level.PlayerLevel}, {CurrencyGold.Gold} gold, {CurrencyRuby.Rubies} rubies, {CurrencyGlobe.Globes} globes, "
            + $"cards {string.Join(" ", cards.GetAllSkillDatas().Values.Where(card => card.Amount > 0).Select(card => card.Id))}, "
            + $"{TreasureChestController.Instance!.GetNumberOfUnlockedChests()} chests, {MissionController.Instance!.BattleQuest.Count} goals, "
            + $"{tuning.MaxBoidAmount} {tuning.MaxIndiciatorDisplayDistance} {tuning.HideIndicatorOfSmallerPlayers}, free {Input.Answers == null}";
    }

    [Fact]
    public void LeadsToTheMainScreen()
    {
        StartAnew();
        PlayToTheEnd();
        Assert.Equal(Script, newcomer.Heard);
        Assert.Equal("RAGNHILD", Player.Instance!.PlayerName);
        Assert.Equal(Played, State());

        // It never comes again, and nothing is greeted twice.
        StartAnew();
        Pass(12);
        Assert.True(IsAtMainScreen && newcomer.Heard.Count == 0, Tell());
    }

    [Fact]
    public void GoesOnWhereverTheProgramEnds()
    {
        foreach (var dialog in (int[])[1, 7, 10, 25, 30, 300, 301, 302, 303, 31])
        {
            StartAnew();
            PlayUntil(dialog);
        }
        StartAnew();
        PlayToTheEnd();
        Assert.Equal(Played, State());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(9)]
    [InlineData(25)]
    [InlineData(30)]
    [InlineData(302)]
    public void CanBeSkippedAnywhere(int dialog)
    {
        StartAnew();
        PlayUntil(dialog);
        newcomer.Destroy();
        Pass(3);
        CharacterDialog.Instance!.ActionReject();
        Pass(1);
        var question = UIFeedbackController.Instance!.Find<UISkipTutorial>();
        var answers = Seen<TextButton>(question.Element);
        // At first the player would rather go on.
        answers[1].OnClick!();
        Pass(3);
        Assert.True(CharacterDialog.Instance is { IsDialogOpen: true } words && words.CurrentDialogIndex == dialog, Tell());
        CharacterDialog.Instance.ActionReject();
        Pass(1);
        Click(answers[0]);
        Assert.True(Until(() => MainUIController.Instance!.CurrentGameScreen == GameScreen.TreasureChamber, 15), Tell());
        Pass(3);
        Assert.Equal(Skipped, State());
        PressBack();
        Pass(1);
        Assert.True(IsAtMainScreen, Tell());
    }

    /// <summary>Somebody presses everything, goes away for a quarter of an hour, and has another window afterwards.</summary>
    [Fact]
    public void NobodyGetsStuck()
    {
        StartAnew();
        Balancing.Instance.TutorialSkipEnabled = false;
        PlayUntil(3);
        newcomer.IsEnabled = false;
        Pass(900);
        newcomer.IsEnabled = true;
        var dice = new Dice(3);
        Key[] keys = [.. Enum.GetValues<Key>().Where(key => key != Key.None)];
        var end = Time.Now + 900;
        for (var i = 0; !IsAtMainScreen && Time.Now < end; i++)
        {
            if (i % 200 == 0)
                Screen.Resize(dice.Int(400, 2000), dice.Int(400, 1400));
            var (key, pixel) = (dice.Pick(keys), new System.Numerics.Vector2(dice.Float(0, Screen.Width), dice.Float(0, Screen.Height)));
            Input.Press(key);
            Input.Press(pixel);
            Input.Release(pixel);
            Input.Release(key);
            Pass(0.3);
        }
        Screen.Resize(1280, 720);
        Assert.True(IsAtMainScreen, Tell());
    }
}
