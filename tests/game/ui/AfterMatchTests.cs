using static Skirmora.Tests.RunTests;

namespace Skirmora.Tests;

/// <summary>What happens between a match and the next one: the rewards, the forge, the heroes.</summary>
public sealed class AfterMatchTests : PlayerTest
{
    const int Bows = 1100;

    public AfterMatchTests()
    {
        Arena.ReplaceMaps(spawnsBots: false);
        Begin();
    }

    static MainUIController Menu => MainUIController.Instance!;
    static UIFeedbackController Panels => UIFeedbackController.Instance!;
    static Nation Nation => Player.Instance!.CurrentNation!;

    void Begin()
    {
        Start(12);
        Pass(5);
    }

    /// <summary>Gives the player all levels of an upgrade for one battle.</summary>
    static void Rent(int id)
    {
        var upgrade = UpgradeController.Instance!.GetUpgradeByID(id)!;
        foreach (var _ in upgrade.GetSubUpgradeList().Where(level => !level.IsOwned).ToList())
            upgrade.FinishUpgrade(isPermanent: false);
    }

    static void Win()
    {
        var player = Multiplayer.Client.Room.Local;
        LeaderboardController.Instance!.AddScoreToPlayer(player.Actor, player.UserId, 2400, 0, 0, 0, LeaderboardController.PointIncreaseSource.LiveMission);
        Until(() => GameController.Instance!.CurrentMatch == GameController.MatchState.None, "The round doesn't end");
    }

    static (int Gold, int Level, int Xp, UpgradeState Rented) Owned =>
        (CurrencyGold.Gold, Level.PlayerLevel, Level.CurrentXp, UpgradeController.Instance!.GetUpgradeByID(Bows)!.UpgradeState);

    /// <param name="seconds">How long the cutscene has been playing. After two seconds, the heroes' screen opens behind it.</param>
    [Theory]
    [InlineData(Key.Enter, 1)]
    [InlineData(Key.Escape, 1)]
    [InlineData(Key.Escape, 3)]
    public void AKeyLeadsFromTheCutsceneToTheHeroes(Key key, double seconds)
    {
        Menu.OpenScreen(GameScreen.Forge, true);
        Pass(1);
        GUIController.Instance!.ActionForwardToHeroScreen();
        Pass(seconds);
        Input.Press(key);
        Input.Release(key);
        Pass(1);
        Assert.Equal((GameScreen.Hero, false), (Menu.CurrentGameScreen, CutsceneController.Instance!.Element.Children.Any(scene => scene.IsActive)));
    }

    [Fact]
    public void WheneverTheProgramIsKilledAfterTheRoundTheMatchIsPaidOnce()
    {
        var file = Path.Combine(Folder, "settings.json");
        Leadership.Use(Nation.GetHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!);
        Rent(Bows);
        EnterBattle();
        Win();
        var (before, onDisk) = (Owned, new List<string>());
        for (var end = Time.Now + 12; Time.Now < end; App.Frame())
            if (File.ReadAllText(file) is var now && now != onDisk.LastOrDefault())
                onDisk.Add(now);
        var paid = Owned;
        Assert.Equal((before.Gold + 1200, UpgradeState.Open), (paid.Gold, paid.Rented));
        // These are all the states in which a killed program could leave the file: at least one before and one after the payment.
        Assert.InRange(onDisk.Count, 2, 100);

        foreach (var state in onDisk)
        {
            App.Restart();
            File.WriteAllText(file, state);
            Begin();
            Assert.Equal(paid, Owned);
        }
    }

    [Fact]
    public void FromAWonBattleThePlayerGoesThroughForgeAndHeroesIntoTheNextOneAlsoByEscape()
    {
        Leadership.Use(Nation.GetHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!);
        Rent(Bows);
        EnterBattle();
        Win();
        Until(() => Panels.CurrentFeedbackScreen == FeedbackScreen.ScoreReward, "There is no result");
        Pass(12);
        Press(Panels.Element, "Button.Continue");
        PressBack();
        Until(() => Panels.Find<UIForgeOfferRentedSkills>().IsOn, "Nobody offers what has run out");
        Assert.Equal(GameScreen.Forge, Menu.CurrentGameScreen);

        PressBack();
        Press(Menu.Element, "Button.Continue");
        Until(() => Menu.CurrentGameScreen == GameScreen.Hero, "There is no way to the heroes");
        Pass(5);
        Press(Menu.Element, "Button.Continue");
        AwaitBattle();
    }

    /// <summary>Only winners can buy back upgrades that have run out, so a player who left the battle isn't led to the forge.</summary>
    [Fact]
    public void FromABattleThatWasLeftThePlayerGoesHome()
    {
        Leadership.Use(Nation.GetHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!);
        Rent(Bows);
        EnterBattle();
        GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true);
        Until(() => Panels.CurrentFeedbackScreen == FeedbackScreen.ScoreReward, "There is no result");
        Pass(12);
        Panels.CloseAllFeedbackScreens();
        PressBack();
        Pass(2);
        Assert.Equal(GameScreen.MainScreen, Menu.CurrentGameScreen);
    }

    /// <param name="isClosed">Whether the player closes the program; otherwise it is killed.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatIsPaidForOneBattleEndsWithOneThatTheProgramDoesntSurvive(bool isClosed)
    {
        var hero = Nation.GetHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!;
        var skill = hero.GetHeroSkills()[1];
        Leadership.Use(hero);
        Rent(Bows);
        skill.FinishUpgrade(isPermanent: false);
        SaveController.Instance!.Save();
        Begin();
        Assert.Equal((UpgradeState.Rented, true), (Owned.Rented, Nation.GetHeroByID(hero.Id)!.GetHeroSkills()[1].IsAvailable));

        EnterBattle();
        Settings.Flush();
        var file = Path.Combine(Folder, "settings.json");
        var onDisk = File.ReadAllText(file);
        App.Quit();
        App.Restart();
        if (!isClosed)
            File.WriteAllText(file, onDisk);
        Begin();
        Assert.Equal((UpgradeState.Open, false), (Owned.Rented, Nation.GetHeroByID(hero.Id)!.GetHeroSkills()[1].IsAvailable));
    }

    /// <summary>The player is paid for everything but the last few seconds before the crash. A training match pays nothing.</summary>
    [Theory]
    [InlineData(false, 610)]
    [InlineData(true, 0)]
    public void WhatABattleHasBroughtIsPaidThoughTheProgramDiesInIt(bool isTraining, int pay)
    {
        Leadership.Use(Nation.GetHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!);
        EnterBattle();
        if (isTraining)
            GameState.Instance!.CurrentPlayMode = GameState.PlayMode.Training;
        var player = Multiplayer.Client.Room.Local;
        LeaderboardController.Instance!.AddScoreToPlayer(player.Actor, player.UserId, 1000, 0, 0, 0, LeaderboardController.PointIncreaseSource.LiveMission);
        GameController.Instance!.RegisterCollectedGold(110);
        var gold = CurrencyGold.Gold;
        Pass(6);
        Settings.Flush();
        var file = Path.Combine(Folder, "settings.json");
        var onDisk = File.ReadAllText(file);
        App.Restart();
        File.WriteAllText(file, onDisk);
        Begin();
        Assert.Equal(pay, CurrencyGold.Gold - gold);
    }

    [Fact]
    public void AGiftThatCameDuringTheBattleWaitsUntilItsResultIsRead()
    {
        Leadership.Use(Nation.GetHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!);
        EnterBattle();
        DailyRewardController.GiveUserReward(RewardType.Gold, 1000, autoRedirectToScreen: false);
        Win();
        Until(() => Panels.IsAnyFeedbackScreenOpen, "There is no result");
        Assert.Equal(FeedbackScreen.ScoreReward, Panels.CurrentFeedbackScreen);
        Pass(12);
        Assert.False(Panels.Find<UIVideoRewardResult>().IsOn);
        Press(Panels.Element, "Button.Continue");
        Until(() => Panels.CurrentFeedbackScreen == FeedbackScreen.VideoChestResult, "There is no gift");
    }

    /// <param name="isRestarted">Whether the program ends before the player sees the result.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheResultAGiftAndTheQuestsChestOpenOneAfterTheOther(bool isRestarted)
    {
        Leadership.Use(Nation.GetHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!);
        EnterBattle();
        foreach (var goal in MissionController.Instance!.BattleQuest)
            goal.CheckMission(goal.MissionType, goal.MissionTarget, goal.TargetValue);
        DailyRewardController.GiveUserReward(RewardType.Gold, 1000, autoRedirectToScreen: false);
        Win();
        if (isRestarted)
        {
            SaveController.Instance!.Save();
            Begin();
        }
        var read = new List<Type>();
        for (; read.Count < 3; Panels.Topmost!.ActionBack())
        {
            Until(() => Panels.IsAnyFeedbackScreenOpen, "There is no window");
            Pass(5);
            read.Add(Assert.Single(Seen<UIFeedbackPanelBase>(Panels.Element)).GetType());
        }
        Assert.Equal(typeof(UIMatchResultRewards), read[0]);
        Assert.Equal([nameof(UIQuestChest), nameof(UIVideoRewardResult)], read.Skip(1).Select(window => window.Name).Order());
    }

    /// <summary>Whoever goes on quickly is opening a card when the quest's chest is due.</summary>
    [Fact]
    public void TheQuestsChestWaitsUntilACardIsOpen()
    {
        Leadership.Use(Nation.GetHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!);
        EnterBattle();
        foreach (var goal in MissionController.Instance!.BattleQuest)
            goal.CheckMission(goal.MissionType, goal.MissionTarget, goal.TargetValue);
        Win();
        Until(() => Panels.IsAnyFeedbackScreenOpen, "There is no result");
        Pass(12);
        Press(Panels.Element, "Button.Continue");
        Pass(1);
        Click(Seen<UITreasureSlotSkillCard>(Menu.Element).First(static card => !TreasureRoomController.SkillCardSlotStates[card.SkillSlotId].IsVideoCard).Element);
        Pass(4);
        Press(Panels.Element, "CardMode.Single");
        for (Assert.True(UpgradesInputBlocker.IsBlocking); UpgradesInputBlocker.IsBlocking; App.Frame())
            Assert.False(Panels.IsAnyFeedbackScreenOpen);
        Until(() => Panels.Find<UIQuestChest>().IsOn, "There is no chest");
    }

    [Fact]
    public void AHeroWhoseTimeIsUpLeadsUntilTheEndOfTheBattle()
    {
        Leadership.Summon(Nation.GetHeroByID((int)Hero.HeroIds.Vikings_Teleporter)!, stars: 1);
        EnterBattle();
        Assert.Equal((int)Hero.HeroIds.Vikings_Teleporter, SwarmGroupController.Instance!.HeroId);
        var later = Time.Utc.AddMinutes(Balancing.Instance.HeroTimerDurationInMinutes);
        Time.UtcClock = () => later;
        Pass(3);
        Assert.NotNull(Nation.GetCurrentHero());

        Win();
        GoOnFromResult();
        Assert.Null(Nation.GetCurrentHero());
        Assert.Contains(Texts.Get("Heroes.NobodyLeads"), Seen<Label>(Menu.Element).Select(label => label.Text));
    }
}
