namespace Skirmora.Tests;

public sealed class FeedbackTests : PlayerTest
{
    readonly List<string> events = [];

    public FeedbackTests()
    {
        Start();
        Pass(5);
        UIFeedbackController.OnFeedbackScreenChanged.Add(Note);
        UIFeedbackController.OnFeedbackScreenOpened.Add(NoteOpened);
        UIFeedbackController.OnFeedbackScreenClosed.Add(NoteClosed);
    }

    static UIFeedbackController Panels => UIFeedbackController.Instance!;

    void Note(FeedbackScreen screen) => events.Add(screen.ToString());
    void NoteOpened() => events.Add("opened");
    void NoteClosed() => events.Add("closed");

    public override void Dispose()
    {
        UIFeedbackController.OnFeedbackScreenChanged.Remove(Note);
        UIFeedbackController.OnFeedbackScreenOpened.Remove(NoteOpened);
        UIFeedbackController.OnFeedbackScreenClosed.Remove(NoteClosed);
        base.Dispose();
    }

    [Fact]
    public void PanelsLieOverEachOtherAndTheLastOneCounts()
    {
        Panels.OpenFeedbackScreen(FeedbackScreen.ConnectionLost);
        Panels.OpenFeedbackScreen(FeedbackScreen.ExitGame);
        Panels.CloseFeedbackScreen(Panels.Find<UIExitGame>());
        Assert.Equal(["ConnectionLost", "opened", "ExitGame", "opened", "None", "closed"], events);
        Assert.True(Panels.Find<UIConnectionLost>().IsOn && Panels.IsAnyFeedbackScreenOpen);
        Assert.Equal(FeedbackScreen.ExitGame, Panels.PreviousActiveFeedbackScreen);

        Panels.CloseAllFeedbackScreens();
        Assert.False(Panels.IsAnyFeedbackScreenOpen);
    }

    [Fact]
    public void EscapeClosesOneWindowAfterTheOtherBeforeTheScreenBehindThem()
    {
        MainUIController.Instance!.OpenScreen(GameScreen.Shop);
        Pass(1);
        Panels.OpenFeedbackScreen(FeedbackScreen.IABPackagePurchase, IABController.Instance!.GetItemInfo("skirmora.goldpack.500"));
        Panels.OpenFeedbackScreen(FeedbackScreen.ExchangeGlobes, new Reward(RewardType.Globes, 0));
        PressBack();
        Assert.Equal((true, false), (Panels.Find<UIInappPackageInfo>().IsOn, Panels.Find<UIExchangeToMana>().IsOn));
        PressBack();
        Assert.Equal((false, GameScreen.Shop), (Panels.IsAnyFeedbackScreenOpen, MainUIController.Instance.CurrentGameScreen));
        PressBack();
        Assert.Equal(GameScreen.MainScreen, MainUIController.Instance.CurrentGameScreen);
    }

    [Fact]
    public void WhoLooksAtThePackThatHasWhatIsMissingIsntToldAgainThatItIs()
    {
        Panels.OpenFeedbackScreen(FeedbackScreen.NotEnoughCurrency, new Reward(RewardType.Gold, 20));
        Pass(0.5);
        Seen<UIStoreEntry>(Panels.Find<UINotEnoughCurrency>().Element).Single().ActionShowDetail();
        Assert.Equal((false, true), (Panels.Find<UINotEnoughCurrency>().IsOn, Panels.Find<UIInappPackageInfo>().IsOn));
    }

    [Fact]
    public void APanelThatIsntBuiltIsNamedAndOpensNothing()
    {
        Assert.False(Panels.OpenFeedbackScreen(FeedbackScreen.DailyRubyChest));
        Assert.Equal(["DailyRubyChest", "None"], events);
        Assert.Contains("DailyRubyChest not implemented!", Lines);
        Assert.False(Panels.IsAnyFeedbackScreenOpen);
    }

    [Fact]
    public void APanelStaysClosedWithoutWhatItNeeds()
    {
        FeedbackScreen[] demanding =
        [
            FeedbackScreen.NotEnoughCurrency, FeedbackScreen.ExchangeGlobes,
            FeedbackScreen.NotFullyEquiped, FeedbackScreen.AskForSkillRepair,
            FeedbackScreen.ChestPreview, FeedbackScreen.ChestResult, FeedbackScreen.ShopBought,
            FeedbackScreen.IABPackagePurchase, FeedbackScreen.IABSalePackage,
        ];
        foreach (var screen in demanding)
        {
            Assert.False(Panels.OpenFeedbackScreen(screen, "nonsense"));
            Assert.Equal(FeedbackScreen.None, Panels.CurrentFeedbackScreen);
        }
        Assert.False(Panels.IsAnyFeedbackScreenOpen);
    }

    [Fact]
    public void TheHeroesLightGoesOutOnlyForAWindowThatOpens()
    {
        TutorialController.Instance!.CurrentTutorialStep = TutorialController.DoneStep;
        var nation = Player.Instance!.CurrentNation!;
        nation.SetCurrentHero(nation.GetHeroByID((int)Hero.HeroIds.Vikings_Nurgrim));
        Pass(1);
        var light = Seen<Image>(MainUIController.Instance!.PanelMainScreen.Element).Single(image => image.Size == new Vector2(760));
        Panels.OpenFeedbackScreen(FeedbackScreen.NotEnoughCurrency, "nonsense");
        Assert.Equal(1, light.LocalScale.X);
        Panels.OpenFeedbackScreen(FeedbackScreen.ExitGame);
        Assert.Equal(0, light.LocalScale.X);
    }

    [Theory]
    [InlineData("chest-free/0", FeedbackScreen.ChestPreview)]
    [InlineData("icon/mana", FeedbackScreen.ExchangeGlobes)]
    [InlineData("league/all", FeedbackScreen.NoInternetConnection)]
    [InlineData("Escape", FeedbackScreen.ExitGame)]
    public void TheMainScreenAnswersItsFirstPressAtOnce(string pressed, FeedbackScreen window)
    {
        Start();
        Pass(0.8);
        if (pressed == "Escape")
            PressBack();
        else
            Click(Eyes.FindControls().Single(seen => Seen<Image>(seen.Control).Any(image => image.Picture?.Name == pressed)).Control);
        Assert.Equal(window, Panels.CurrentFeedbackScreen);
    }

    [Fact]
    public void AnOpenQuestionComesBeforeTheDefeat()
    {
        var defeat = (Element)GUIController.Instance!.PanelKilledBy;
        defeat.IsActiveSelf = true;
        Panels.OpenFeedbackScreen(FeedbackScreen.ExitLiveGame);
        Pass(0.1);
        Assert.Equal(0, defeat.Alpha);
        Panels.CloseAllFeedbackScreens();
        Pass(0.1);
        Assert.Equal(1, defeat.Alpha);
    }

    [Fact]
    public void APanelPopsUpEachTimeItIsOpened()
    {
        for (var i = 0; i < 2; i++)
        {
            Panels.OpenFeedbackScreen(FeedbackScreen.ExitGame);
            var window = Panels.Find<UIExitGame>().GoWindow;
            Assert.InRange(window.LocalScale.X, 0, 0.01f);
            Pass(0.3);
            Assert.True(window.LocalScale.X > 1);
            Pass(0.2);
            Assert.Equal(1, window.LocalScale.X);
            Panels.CloseAllFeedbackScreens();
        }
    }

    [Fact]
    public void AWelcomeLeadsFromPageToPageAndRemembersTheLast()
    {
        Element[] pages = [new(), new()];
        var welcome = new UIWelcomeModule(pages);
        Scenes.Current.Add(welcome);
        var dots = welcome.Element.Children[^1].Children.Cast<UIPageIndicator>().ToArray();
        Assert.Equal([true, false], pages.Select(page => page.IsActiveSelf));
        Assert.All(dots, dot => Assert.NotEqual(Pictures.Missing, Seen<Image>(dot).Single().Picture));

        welcome.ActionNextPage();
        Assert.Equal([false, true], pages.Select(page => page.IsActiveSelf));
        Assert.Equal([false, true], dots.Select(dot => dot.IsOpen));
        welcome.ActionNextPage();
        Assert.False(welcome.IsOn);

        welcome.IsShown = true;
        welcome.ActionNextPage();
        Assert.False(welcome.IsOn);
    }
}
