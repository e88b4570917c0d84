namespace Skirmora.Tests;

/// <summary>At level 10 the player is shown how to summon a hero.</summary>
public sealed class FirstHeroTests : PlayerTest
{
    Newcomer newcomer = null!;

    public FirstHeroTests() => Registry.Fill();

    static bool HasHero => Player.Instance!.CurrentNation!.GetCurrentHero() != null;

    /// <summary>Starts at level 10, without a globe, and goes to that screen.</summary>
    void StartAt(GameScreen screen, bool isFirstStart = true)
    {
        Boot(levelWithoutTutorial: 10);
        if (isFirstStart)
            Settings.SetInt("HasPlayedHeroTutorial", 0);
        Pass(6);
        CurrencyGlobe.RemoveGlobes(CurrencyGlobe.Globes, SinkType.None);
        newcomer = new();
        Scenes.Lasting.Add(new SceneObject("newcomer") { Components = { newcomer } });
        MainUIController.Instance!.OpenScreen(screen);
    }

    static void Until(Func<bool> isSo)
    {
        for (var end = Time.Now + 60; Time.Now < end && !isSo();)
            App.Frame();
        Assert.True(isSo(), $"{MainUIController.Instance!.CurrentGameScreen}, closed {TutorialController.Instance!.CurrentDialogIndex}, wanted {TutorialGuide.Wanted}");
    }

    [Theory]
    [InlineData(GameScreen.TreasureChamber, new[] { 40, 41, 42, 43, 44 })]
    [InlineData(GameScreen.Hero, new[] { 41, 42, 43, 44 })]
    public void AHeroIsSummonedWithAnEmptyPurseAndOnce(GameScreen entrance, int[] script)
    {
        // Broken off in the middle, it begins anew.
        StartAt(entrance);
        Until(() => newcomer.Heard.Contains(43));
        StartAt(entrance, isFirstStart: false);
        Until(() => HasHero);
        Assert.Equal(script, newcomer.Heard);
        Assert.Equal(0, CurrencyGlobe.Globes);
        Pass(2);
        PressBack();
        Pass(1);
        Assert.Equal(GameScreen.MainScreen, MainUIController.Instance!.CurrentGameScreen);

        StartAt(entrance, isFirstStart: false);
        Pass(5);
        Assert.Empty(newcomer.Heard);
    }

    [Fact]
    public void WhoSkipsItKeepsEverything()
    {
        StartAt(GameScreen.Hero);
        var before = (Level.PlayerLevel, CurrencyGold.Gold, CurrencyRuby.Rubies);
        Until(() => newcomer.Heard.Contains(42));
        newcomer.Destroy();
        Pass(3);
        CharacterDialog.Instance!.ActionReject();
        Pass(1);
        Click(Seen<TextButton>(UIFeedbackController.Instance!.Find<UISkipTutorial>().Element)[0]);
        Pass(1);
        Assert.Equal((before, false, GameScreen.Hero), ((Level.PlayerLevel, CurrencyGold.Gold, CurrencyRuby.Rubies), HasHero, MainUIController.Instance!.CurrentGameScreen));
        Assert.True(TutorialController.Instance!.HasPlayedHeroTutorial && Input.Answers == null && !CharacterDialog.Instance.IsDialogOpen);
    }
}
