using System.Text.Json.Nodes;

namespace Skirmora.Tests;

/// <summary>At level 10 the player is shown how to summon a hero.</summary>
public sealed class FirstHeroTests : PlayerTest
{
    Newcomer newcomer = null!;

    static bool HasHero => Player.Instance!.CurrentNation!.GetCurrentHero() != null;

    /// <summary>Starts at level 10, without a globe, and opens this screen.</summary>
    void StartAt(GameScreen screen, bool isFirstStart = true)
    {
        Boot(levelWithoutTutorial: 10);
        if (isFirstStart)
            Settings.SetInt("HasPlayedHeroTutorial", 0);
        Pass(6);
        CurrencyGlobe.RemoveGlobes(CurrencyGlobe.Globes, SinkType.None);
        SendNewcomer();
        MainUIController.Instance!.OpenScreen(screen);
    }

    void SendNewcomer()
    {
        newcomer = new();
        Scenes.Lasting.Add(new SceneObject("newcomer") { Components = { newcomer } });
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
        // The program is restarted at each dialog in turn, and the tutorial starts over every time.
        var isFirstStart = true;
        foreach (var dialog in script)
        {
            StartAt(entrance, isFirstStart);
            isFirstStart = false;
            Until(() => newcomer.Heard.Contains(dialog));
        }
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

    /// <summary>Also after the very battle that unlocks them.</summary>
    [Theory]
    [InlineData(9)]
    [InlineData(10)]
    public void TheHeroesWaitUntilTheResultIsRead(int levelBefore)
    {
        Arena.ReplaceMaps();
        Boot(levelBefore);
        Settings.SetInt("HasPlayedHeroTutorial", 0);
        Pass(6);
        Level.AddXp(Level.GetXpAmountForLevelUp() - 1);
        NetworkController.Instance!.StartBattle();
        Until(() => GameController.Instance!.CurrentMatch == GameController.MatchState.Running);
        Pass(5);
        LeaderboardController.Instance!.TimeIsUp();
        Until(() => UIFeedbackController.Instance!.CurrentFeedbackScreen == FeedbackScreen.ScoreReward);
        Pass(2);
        Assert.False(CharacterDialog.Instance!.IsDialogOpen);
        UIFeedbackController.Instance!.CloseAllFeedbackScreens();
        Until(() => CharacterDialog.Instance!.IsDialogOpen);
    }

    [Fact]
    public void WhoseHeroHasLeftIsntTaughtAgain()
    {
        Boot(levelWithoutTutorial: 10);
        Settings.SetInt("HasPlayedHeroTutorial", 0);
        Pass(6);
        PlayerStats.Instance!.LoadValues(new()
        {
            ["HeroUsageTimes"] = new JsonArray(new JsonObject { ["HeroId"] = (int)Hero.HeroIds.Vikings_Bjoern, ["Minutes"] = 60 }),
        });
        SendNewcomer();
        MainUIController.Instance!.OpenScreen(GameScreen.Hero);
        Pass(5);
        Assert.False(HasHero);
        Assert.Empty(newcomer.Heard);
        Assert.True(TutorialController.Instance!.HasPlayedHeroTutorial);
    }

    /// <summary>Two quick presses on the main screen open the heroes, and then another tab in their place.</summary>
    [Fact]
    public void WhoeverHurriesPastTheHeroesCanGoOn()
    {
        StartAt(GameScreen.Hero);
        Until(() => newcomer.Heard.Contains(41));
        MainUIController.Instance!.OpenScreen(GameScreen.Upgrades, GameScreen.Potions);
        Pass(10);
        Assert.True(Input.Answers == null && !CharacterDialog.Instance!.IsDialogOpen);
    }

    [Fact]
    public void WhoeverIsLedAwayMeetsTheHeroesLater()
    {
        StartAt(GameScreen.TreasureChamber);
        Until(() => newcomer.Heard.Contains(40));
        Until(() => !CharacterDialog.Instance!.IsDialogOpen);
        // While the hand points at the heroes' tab, no daily reward may appear and distract the player.
        Assert.False(DailyRewardController.IsPlayerFree);
        MainUIController.Instance!.OpenScreen(GameScreen.Shop);
        Pass(1);
        Assert.True(Input.Answers == null && !CharacterDialog.Instance!.IsDialogOpen);
        MainUIController.Instance.OpenScreen(GameScreen.TreasureChamber);
        Until(() => HasHero);
    }

    [Fact]
    public void NobodyGetsStuck()
    {
        StartAt(GameScreen.TreasureChamber);
        Balancing.Instance.TutorialSkipEnabled = false;
        Until(() => newcomer.Heard.Contains(40));
        newcomer.Destroy();
        Pass(900);
        Assert.False(HasHero);
        SendNewcomer();
        new Fumbler(seed: 4).Fumble(() => HasHero, seconds: 600);
        Until(() => HasHero);
        Assert.True(Input.Answers == null && TutorialController.Instance!.HasPlayedHeroTutorial);
    }

    [Theory]
    [InlineData(41)]
    [InlineData(42)]
    [InlineData(43)]
    [InlineData(44)]
    public void WhoSkipsItKeepsEverything(int dialog)
    {
        StartAt(GameScreen.Hero);
        var before = (Level.PlayerLevel, CurrencyGold.Gold, CurrencyRuby.Rubies);
        Until(() => newcomer.Heard.Contains(dialog));
        newcomer.Destroy();
        Pass(3);
        CharacterDialog.Instance!.ActionReject();
        Pass(1);
        var question = UIFeedbackController.Instance!.Find<UISkipTutorial>().Element;
        Assert.Contains(Texts.Get("Panel.SkipTutorial.Hero"), Seen<Label>(question).Select(label => label.Text));
        Click(Seen<TextButton>(question)[0]);
        Pass(1);
        Assert.Equal((before, false, GameScreen.Hero), ((Level.PlayerLevel, CurrencyGold.Gold, CurrencyRuby.Rubies), HasHero, MainUIController.Instance!.CurrentGameScreen));
        Assert.True(TutorialController.Instance!.HasPlayedHeroTutorial && Input.Answers == null && !CharacterDialog.Instance.IsDialogOpen);
    }
}
