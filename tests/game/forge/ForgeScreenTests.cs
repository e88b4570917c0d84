namespace Skirmora.Tests;

/// <summary>Opening, using and leaving the forge.</summary>
public sealed class ForgeScreenTests : PlayerTest
{
    public ForgeScreenTests()
    {
        Start(levelWithoutTutorial: 3);
        Pass(5);
    }

    static UpgradeController Forge => UpgradeController.Instance!;
    static MainUIController Menu => MainUIController.Instance!;
    static UIFeedbackController Panels => UIFeedbackController.Instance!;

    static IEnumerable<string> Read() => Seen<Label>(Menu.Element).Select(label => label.Text);

    static PriceButton[] Buttons => [.. Seen<Element>(Menu.Element).Select(element => element.Get<PriceButton>()).OfType<PriceButton>()];

    static UIForgeOfferRentedSkills Offer => Panels.Find<UIForgeOfferRentedSkills>();

    /// <summary>Gives the player all levels of an upgrade for one battle, and ends that battle.</summary>
    static void LetRunOut(bool hasWon)
    {
        var upgrade = Forge.GetUpgradeByID(1100)!;
        for (var level = 0; level < 3; level++)
            upgrade.FinishUpgrade(isPermanent: false);
        Forge.EndRentals(hasWon);
    }

    static void Open(object? parameter = null)
    {
        Menu.OpenScreen(GameScreen.Forge, parameter);
        Pass(1);
    }

    [Fact]
    public void TheForgeOffersTheCheapestFirstAndAPressStartsTheSmith()
    {
        Open();
        Assert.Equal(1100, GuiForgeMenu.Instance!.SelectedUpgrade?.ID);
        Assert.Contains(Texts.Get("Forge.1100"), Read());
        Assert.Equal([(RewardType.Gold, 100), (RewardType.Rubies, 5)], Buttons.Select(button => (button.CurrencyType, button.Price)));

        Click(Buttons[0].Element);
        Assert.Equal((1900, 1100), (CurrencyGold.Gold, Forge.CurrentUpgrade?.ID));
        Assert.Equal([(RewardType.Rubies, 5)], Buttons.Select(button => (button.CurrencyType, button.Price)));
        PressBack();
        Pass(1);
        Assert.Equal(GameScreen.MainScreen, Menu.CurrentGameScreen);
    }

    [Fact]
    public void AfterASleepTheForgeStillTakesWhatItsButtonSays()
    {
        CurrencyRuby.AddRubies(1000);
        Open();
        App.Pause();
        App.Resume();
        Pass(1);
        for (var level = 0; level < 3; level++)
        {
            var (button, rubies) = (Buttons[^1], CurrencyRuby.Rubies);
            var price = button.Price;
            Click(button.Element);
            Assert.Equal((RewardType.Rubies, price), (button.CurrencyType, rubies - CurrencyRuby.Rubies));
            Pass(3);
        }
    }

    [Fact]
    public void ALockedUpgradeShowsTheLevelThatIsSoldFirst()
    {
        Open();
        var upgrade = Forge.GetUpgradeByID(UpgradeController.Catapult)!;
        GuiForgeMenu.Instance!.SelectUpgrade(upgrade);
        Assert.Contains(Texts.Get("Forge.Level", 1, 2), Read());
        Assert.Contains(UpgradeTexts.Effects([upgrade.GetSubUpgradeList()[0]]), Read());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyWhoHasWonIsOfferedWhatHasRunOut(bool hasWon)
    {
        LetRunOut(hasWon);
        Open(true);
        Assert.Equal(hasWon, Offer.IsOn);
        PressBack();
        Pass(1);
        Assert.Equal(hasWon ? GameScreen.Forge : GameScreen.MainScreen, Menu.CurrentGameScreen);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatHasRunOutIsOfferedForHalfThePriceUntilThePlayerHasDecided(bool buys)
    {
        LetRunOut(hasWon: true);
        var price = Forge.PriceOfRentals;
        CurrencyRuby.ResetRubies();
        Open();
        Buy();
        Assert.Equal((true, false), (Panels.Find<UINotEnoughCurrency>().IsOn, Offer.IsOn));
        Panels.Find<UINotEnoughCurrency>().ActionClose();
        Pass(0.5);
        Assert.True(Offer.IsOn);
        App.Quit();

        Start(levelWithoutTutorial: 3);
        Pass(5);
        Panels.CloseAllFeedbackScreens();
        CurrencyRuby.AddRubies(price);
        Open();
        Assert.True(Offer.IsOn);
        if (buys)
            Buy();
        else
            Offer.ActionClose();
        Pass(0.5);
        Assert.Equal((false, buys ? 0 : price), (Offer.IsOn, CurrencyRuby.Rubies));
        Assert.Equal(buys ? UpgradeState.Premium : UpgradeState.Open, Forge.GetUpgradeByID(1100)!.UpgradeState);
        Menu.OpenScreen(GameScreen.MainScreen);
        Pass(1);
        Open();
        Assert.False(Offer.IsOn);

        static void Buy() => Click(Seen<Element>(Offer.Element).Single(element => element.Get<PriceButton>() != null));
    }

    [Fact]
    public void ANewLevelIsCelebratedOnceAlsoWhenTheProgramEndsBefore()
    {
        Assert.False(Panels.Find<UILevelUpNation>().IsOn);
        Level.PlayerLevel = 4;
        for (var start = 0; start < 2; start++)
        {
            Settings.Flush();
            Start(levelWithoutTutorial: 3);
            Pass(6);
            Assert.Equal(start == 0, Panels.Find<UILevelUpNation>().IsOn);
        }
    }

    /// <summary>The program was killed in the battle after the one that brought the level. The next start pays for that battle first.</summary>
    [Fact]
    public void ANewLevelIsStillCelebratedAfterThePayForAnInterruptedBattle()
    {
        Level.PlayerLevel = 4;
        Settings.SetInt("GamePointsSession", 40);
        Settings.Flush();
        Start(levelWithoutTutorial: 3);
        Pass(6);
        Panels.CloseAllFeedbackScreens();
        Menu.OpenScreen(GameScreen.MainScreen);
        Pass(4);
        Assert.True(Panels.Find<UILevelUpNation>().IsOn);
    }

    /// <summary>One battle can earn several levels at once.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void PastTheLastLevelThePlayerIsHonouredAndNothingIsNewInTheForge(int levels)
    {
        Level.PlayerLevel = 49;
        Menu.TellOfNewLevel();
        Panels.CloseAllFeedbackScreens();
        for (; levels > 0; levels--)
            Level.AddXp(Level.GetXpAmountForLevelUp());
        Assert.True(Menu.TellOfNewLevel());
        Pass(0.5);
        var texts = Seen<Label>(Panels.Find<UILevelUpNation>().Element).Where(label => label.IsActive).Select(label => label.Text).ToList();
        Assert.Contains(Texts.Get("LevelUp.Honour.Title"), texts);
        Assert.DoesNotContain(Texts.Get("LevelUp.Unlocked"), texts);
    }
}
