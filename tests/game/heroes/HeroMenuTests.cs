namespace Skirmora.Tests;

/// <summary>The heroes tab, as a player clicks through it.</summary>
public sealed class HeroMenuTests : PlayerTest
{
    public HeroMenuTests()
    {
        Start(levelWithoutTutorial: 12);
        Pass(5);
    }

    static MainUIController Menu => MainUIController.Instance!;

    static void Press(string key) =>
        Click(Canvas.Shown.SelectMany(canvas => Seen<TextButton>(canvas)).First(button => button.Caption.Text == Texts.Get(key)));

    [Fact]
    public void WhoHasNoHeroIsAskedAndLeadsTheNextBattleWithTheChosenOne()
    {
        Press("Button.Battle");
        Pass(1);
        Press("Button.Equip");
        Pass(2);
        Assert.Equal(GameScreen.Hero, Menu.CurrentGameScreen);

        var bjorn = Seen<UIHeroSkillCard>(Menu.Element)[1];
        Click(bjorn);
        Press("Heroes.Choose");
        Assert.True(HeroSkillController.Instance!.InstantUpgradeSkill(30011, (int)Hero.HeroIds.Vikings_Bjoern));
        Press("Button.Battle");
        PassUntil(() => SwarmGroupController.Instance != null);
        Pass(1);
        var army = SwarmGroupController.Instance!;
        Assert.Equal(((int)Hero.HeroIds.Vikings_Bjoern, 1.03f), (army.HeroId, army.SwarmUpgrades.Defense));
    }

    /// <summary>
    /// Freya was summoned for globes, with two stars. The player is asked before replacing her or losing a star, but not before adding one.
    /// </summary>
    [Theory]
    [InlineData(Hero.HeroIds.Vikings_Teleporter, 1, true)]
    [InlineData(Hero.HeroIds.Vikings_Teleporter, 3, false)]
    [InlineData(Hero.HeroIds.Vikings_Bjoern, 1, true)]
    public void WhoHasPaidForAHeroIsAskedBeforeHeGoes(Hero.HeroIds next, int stars, bool asks)
    {
        var (nation, panels) = (Player.Instance!.CurrentNation!, UIFeedbackController.Instance!);
        var (freya, hero) = (nation.GetHeroByID((int)Hero.HeroIds.Vikings_Teleporter)!, nation.GetHeroByID((int)next)!);
        Leadership.Summon(freya, stars: 2);
        Menu.OpenScreen(GameScreen.Hero);
        Pass(2);
        GuiHeroMenu.Instance!.Show(hero);
        Click(Seen<Button>(Menu.Element).First(button => button.Children.OfType<Grid>().FirstOrDefault()?.Children.Count == stars && button.Size.X == 220));
        var globes = CurrencyGlobe.Globes;
        Lead();
        Assert.Equal((asks, asks ? globes : globes - 3), (panels.Find<UIReplaceHero>().IsOn, CurrencyGlobe.Globes));
        if (!asks)
            return;
        Press("Button.Cancel");
        Assert.Equal(2, Leadership.GetStars(freya));
        Lead();
        Press("Button.ReplaceHero");
        Assert.Equal(1, Leadership.GetStars(hero));

        void Lead()
        {
            if (hero == freya)
                Click(Seen<PriceButton>(Menu.Element).Single(button => button.CurrencyType == RewardType.Globes && button.Element.IsActive).Element);
            else
                Press("Heroes.Choose");
        }
    }

    /// <summary>
    /// If a hero is bought for money while the menu still shows him with one star, he can lead with all stars for free.
    /// </summary>
    [Fact]
    public void ABoughtHeroIsChosenWithAllHisStars()
    {
        var (nation, bjorn) = (Player.Instance!.CurrentNation!, Player.Instance.GetNationHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!);
        Leadership.Use(nation.GetHeroByID((int)Hero.HeroIds.Vikings_Nurgrim)!);
        Menu.OpenScreen(GameScreen.Hero);
        Pass(2);
        GuiHeroMenu.Instance!.Show(bjorn);
        IABController.Instance!.AddGift("skirmora.pack.bjoern");
        Press("Heroes.Choose");
        Assert.Equal(3, Leadership.GetStars(bjorn));
    }

    [Fact]
    public void ANewLevelTellsWhatItBringsToTheHeroAndGivesItOnce()
    {
        Leadership.Use(Player.Instance!.GetNationHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!);
        var rubies = CurrencyRuby.Rubies;
        // Level 13 unlocks nothing for Bjorn, so the player gets 2 rubies instead. Level 14 unlocks a skill.
        Level.AddXp(Level.GetXpAmountForLevelUp());
        Assert.Equal(rubies + 2, CurrencyRuby.Rubies);
        Menu.OpenScreen(GameScreen.Options);
        Menu.OpenScreen(GameScreen.MainScreen);
        Pass(5);
        Press("Button.Continue");
        Pass(2);
        Assert.True(UIFeedbackController.Instance!.Find<UILevelUpHero>().IsOn);
        Press("Button.Continue");
        Level.AddXp(Level.GetXpAmountForLevelUp());
        Assert.Equal(rubies + 2, CurrencyRuby.Rubies);
    }

    [Fact]
    public void ASkillIsTrainedAndItsBadgeTellsSoOnTheMainScreen()
    {
        Menu.OpenScreen(GameScreen.Hero);
        Pass(2);
        Press("Heroes.Skills");
        var gold = CurrencyGold.Gold;
        Click(Seen<PriceButton>(Menu.Element).Single(button => button.CurrencyType == RewardType.Gold && button.Element.IsActive).Element);
        Assert.Equal((gold - 300, true), (CurrencyGold.Gold, HeroSkillController.Instance!.IsUpgradingSkill()));

        PressBack();
        Pass(2);
        Assert.Equal(GameScreen.MainScreen, Menu.CurrentGameScreen);
        var badge = Seen<GuiHeroUpgradeIndicator>(Menu.Element).Single().Element;
        Assert.Contains(Pictures.Find("icon/hourglass-done"), Seen<Image>(badge).Select(image => image.Picture));
    }

    [Fact]
    public void WhoeverHasLookedAtTheOnlyNewSkillIsNotCalledBackToIt()
    {
        Leadership.Use(Player.Instance!.GetNationHeroByID((int)Hero.HeroIds.Vikings_Nurgrim)!);
        Assert.False(HeroSkillController.AreAllUnlockedHeroSkillsSeen());
        Menu.OpenScreen(GameScreen.Hero);
        Pass(2);
        Assert.DoesNotContain(Texts.Get("HeroSkill.New"), Seen<Label>(Menu.Element).Select(label => label.Text));
        Assert.True(HeroSkillController.AreAllUnlockedHeroSkillsSeen());
    }

    /// <summary>A hero who is only made leader after the battle doesn't get the gift for the new level.</summary>
    [Fact]
    public void AHeroWhoLeadsOnlySinceTheNewLevelIsPromisedNothing()
    {
        Level.AddXp(Level.GetXpAmountForLevelUp());
        Leadership.Use(Player.Instance!.GetNationHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!);
        Menu.OpenScreen(GameScreen.Options);
        Menu.OpenScreen(GameScreen.MainScreen);
        Pass(5);
        Assert.True(UIFeedbackController.Instance!.Find<UILevelUpNation>().IsOn);
        PressBack();
        Pass(2);
        Assert.False(UIFeedbackController.Instance.IsAnyFeedbackScreenOpen);
    }

    /// <summary>The battle that is paid for on a screen can unlock the heroes, and so can a hero who is bought there.</summary>
    [Theory]
    [InlineData(GameScreen.MainScreen, true)]
    [InlineData(GameScreen.MainScreen, false)]
    [InlineData(GameScreen.Potions, true)]
    [InlineData(GameScreen.Potions, false)]
    [InlineData(GameScreen.Hero, true)]
    [InlineData(GameScreen.Hero, false)]
    [InlineData(GameScreen.Shop, true)]
    [InlineData(GameScreen.Shop, false)]
    public void NoScreenKeepsTheLockOfHeroesWhoAreUnlocked(GameScreen screen, bool isByLevel)
    {
        Level.PlayerLevel = Balancing.Instance.HeroUnlockLevel - 1;
        Menu.OpenScreen(screen, Enums.IabShopType.Heroes);
        Pass(2);
        Assert.True(IsAnythingLocked());
        if (isByLevel)
            Level.PlayerLevel++;
        else
            Player.Instance!.GetNationHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!.UnlockHero(wasIAB: true);
        Pass(0.5);
        Assert.False(IsAnythingLocked());

        static bool IsAnythingLocked() => Seen<Image>(Menu.Element).Exists(static image => image is { IsActive: true, Picture.Name: "icon/lock" });
    }

    [Fact]
    public void WhoBeginsAnewAtLevelOneKeepsTheHeroes()
    {
        Level.PlayerLevel = Balancing.Instance.MaxPlayerLevel - 1;
        Level.AddXp(Level.GetXpAmountForLevelUp());
        Assert.Equal((1, true), (Level.PlayerLevel, HeroSkillController.IsHeroLogicUnlocked()));
    }
}
