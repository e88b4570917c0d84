namespace Skirmora.Tests;

/// <summary>The way into the forge, through it and out again.</summary>
public sealed class ForgeScreenTests : PlayerTest
{
    public ForgeScreenTests()
    {
        Registry.Fill();
        Start(levelWithoutTutorial: 3);
        Pass(5);
    }

    static UpgradeController Forge => UpgradeController.Instance!;
    static MainUIController Menu => MainUIController.Instance!;
    static UIFeedbackController Panels => UIFeedbackController.Instance!;

    static IEnumerable<string> Read() => Seen<Label>(Menu.Element).Select(label => label.Text);

    static PriceButton[] Buttons => [.. Seen<Element>(Menu.Element).Select(element => element.Get<PriceButton>()).OfType<PriceButton>()];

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

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyWhoHasWonIsOfferedWhatHasRunOut(bool hasWon)
    {
        var upgrade = Forge.GetUpgradeByID(1100)!;
        for (var level = 0; level < 3; level++)
            upgrade.FinishUpgrade(isPermanent: false);
        GameController.Instance!.SetPlayerRank(hasWon ? 1 : 2);
        GameController.OnMatchEnded.Raise();
        Open(true);
        Assert.Equal(hasWon, Panels.Find<UIForgeOfferRentedSkills>().IsOn);
        PressBack();
        Pass(1);
        Assert.Equal(hasWon ? GameScreen.Forge : GameScreen.MainScreen, Menu.CurrentGameScreen);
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
}
