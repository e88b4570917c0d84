namespace Skirmora.Tests;

/// <summary>The heroes tab, as a player presses through it.</summary>
public sealed class HeroMenuTests : PlayerTest
{
    public HeroMenuTests()
    {
        Registry.Fill();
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
        Press("Button.Battle");
        for (var end = Time.Now + 60; Time.Now < end && SwarmGroupController.Instance == null;)
            Pass(0.5);
        Assert.Equal((int)Hero.HeroIds.Vikings_Bjoern, SwarmGroupController.Instance!.HeroId);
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
}
