namespace Skirmora.Tests;

/// <summary>A worn card is repaired as soon as the player has paid. The hammering that follows is only for show.</summary>
public sealed class AnvilTests : PlayerTest
{
    public AnvilTests()
    {
        Start(levelWithoutTutorial: 12);
        Pass(5);
    }

    [Theory]
    [InlineData("mouse", 20)]
    [InlineData("key", 20)]
    [InlineData("key", 90)]
    [InlineData("leaves", 20)]
    public void TheHammerShowsWhatIsPaid(string way, int health)
    {
        var card = SkillCardController.Instance!.GetSkillDataById(1040);
        card.Health = health;
        CurrencyGold.AddGold(5000);
        CurrencyRuby.AddRubies(50);
        UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.AskForSkillRepair, card, false);
        UIFeedbackController.Instance.Find<UIAskForRepair>().ActionRepair();
        var purse = CurrencyGold.Gold + CurrencyRuby.Rubies;
        Assert.Equal(ActiveSkillData.MaxHealth, card.Health);
        Pass(1);
        Assert.Equal(GameScreen.VideoSkillRepair, MainUIController.Instance!.CurrentGameScreen);

        var blows = 0;
        for (; way != "leaves" && blows < 100 && MainUIController.Instance.CurrentGameScreen == GameScreen.VideoSkillRepair; blows++)
            Strike(way);
        if (way == "leaves")
            PressBack();
        else
            Assert.InRange(blows, health == 20 ? 24 : 3, health == 20 ? 50 : 20);
        Pass(1);
        Assert.Equal((GameScreen.SkillCardMenu, purse), (MainUIController.Instance.CurrentGameScreen, CurrencyGold.Gold + CurrencyRuby.Rubies));
        Settings.Flush();
        Start(levelWithoutTutorial: 12);
        Assert.Equal(ActiveSkillData.MaxHealth, SkillCardController.Instance.GetSkillDataById(1040).Health);
    }

    [Theory]
    [InlineData("key")]
    [InlineData("leaves")]
    public void ABattleThatThePlayerWasOnTheWayToFollows(string way)
    {
        var cards = SkillCardController.Instance!;
        var card = cards.GetSkillDataById(1040);
        (card.Amount, card.Health) = (2, 15);
        cards.AddSkillToSelection(card);
        CurrencyGold.AddGold(5000);
        var battles = 0;
        NetworkController.OnPrepareToConnectToRoom.Add(() => battles++);
        MainUIController.Instance!.CheckAndStartBattle();
        UIFeedbackController.Instance!.Find<UIAskForRepair>().ActionRepair();
        Pass(1);
        Assert.Equal((GameScreen.VideoSkillRepair, 0), (MainUIController.Instance.CurrentGameScreen, battles));
        // The window about this reward must not open yet: it would cover the anvil, and then the battle.
        DailyRewardController.GiveUserReward(RewardType.Gold, 100, autoRedirectToScreen: false);
        if (way == "leaves")
            PressBack();
        for (var blows = 0; blows < 50; blows++)
            Strike("key");
        Pass(2);
        Assert.Equal((1, false), (battles, UIFeedbackController.Instance.IsAnyFeedbackScreenOpen));
    }

    [Fact]
    public void BetweenTwoBattlesThePlayerIsAskedOnceAboutAWornCard()
    {
        var cards = SkillCardController.Instance!;
        var card = cards.GetSkillDataById(1040);
        (card.Amount, card.Health) = (2, 15);
        cards.AddSkillToSelection(card);
        Settings.SetBool("EquipCheckEnabled", false);
        var question = UIFeedbackController.Instance!.Find<UIAskForRepair>();
        for (var battle = 0; battle < 2; battle++)
        {
            MainUIController.Instance!.CheckAndStartBattle();
            Assert.True(question.IsOn);
            question.ActionClose();
            MainUIController.Instance.CheckAndStartBattle();
            Assert.False(question.IsOn);
            Pass(15);
            LeaderboardController.Instance!.TimeIsUp();
            Pass(5);
        }
    }

    static void Strike(string way)
    {
        if (way == "mouse")
        {
            var middle = new Vector2(Screen.Width, Screen.Height) / 2;
            Input.Press(middle);
            Input.Release(middle);
        }
        else
        {
            Input.Press(Key.Space);
            Input.Release(Key.Space);
        }
        Pass(0.25);
    }
}
