namespace Skirmora.Tests;

/// <summary>A worn card is whole once it is paid, and the player may hammer until it looks so.</summary>
public sealed class AnvilTests : PlayerTest
{
    public AnvilTests()
    {
        Registry.Fill();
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
        for (; way != "leaves" && MainUIController.Instance.CurrentGameScreen == GameScreen.VideoSkillRepair; blows++)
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
        // It would lie over the anvil, and then over the battle.
        DailyRewardController.GiveUserReward(RewardType.Gold, 100, autoRedirectToScreen: false);
        if (way == "leaves")
            PressBack();
        for (var blows = 0; blows < 50; blows++)
            Strike("key");
        Pass(2);
        Assert.Equal((1, false), (battles, UIFeedbackController.Instance.IsAnyFeedbackScreenOpen));
    }

    /// <summary>All go on from a battle under its name.</summary>
    /// <param name="then">What the player does when asked.</param>
    [Theory]
    [InlineData("goes on", true)]
    [InlineData("takes another card", true)]
    [InlineData("goes home", false)]
    public void WhoIsAskedAboutACardBetweenTwoBattlesMeetsTheOthersAgain(string then, bool meets)
    {
        Reach((_, _) => new(200, "{}"));
        Pass(2);
        NetworkController.Instance!.StartBattle();
        Pass(15);
        var last = NetworkController.Instance.RoomName;
        Assert.NotEqual("", last);
        var cards = SkillCardController.Instance!;
        var card = cards.GetSkillDataById(1040);
        (card.Amount, card.Health) = (2, 15);
        cards.AddSkillToSelection(card);
        Settings.SetBool("EquipCheckEnabled", false);
        MainUIController.Instance!.CheckRepairAtSkillCardMenu = true;
        MainUIController.Instance.CheckAndContinue();
        var question = UIFeedbackController.Instance!.Find<UIAskForRepair>();
        Assert.True(question.IsOn);
        if (then == "goes on")
            question.ActionCancel();
        else
        {
            question.ActionClose();
            MainUIController.Instance.OpenScreen(then == "goes home" ? GameScreen.MainScreen : GameScreen.SkillCardMenu);
            Pass(1);
            UIFeedbackController.Instance.CloseAllFeedbackScreens();
            MainUIController.Instance.CheckAndStartBattle();
        }
        Pass(8);
        Assert.Equal(meets, $"Room_{Helpers.CalculateMD5Hash(last)}" == Multiplayer.Client.Room.Name);
        Assert.NotEqual("", Multiplayer.Client.Room.Name);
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
