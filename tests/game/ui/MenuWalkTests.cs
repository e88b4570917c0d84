namespace Skirmora.Tests;

/// <summary>A player who looks at every screen and window, and tries every control there.</summary>
public sealed class MenuWalkTests : PlayerTest
{
    /// <summary>The texts of buttons that leave the menu: they have tests of their own.</summary>
    static readonly string[] WaysOut = ["Button.Battle", "Button.Exit", "Button.WithoutIt"];

    /// <summary>Windows that Escape doesn't close: they need an answer, or belong to a battle and have their own way back.</summary>
    static readonly FeedbackScreen[] WithoutEscape = [FeedbackScreen.ConnectionLost, FeedbackScreen.ForceUpdate];

    public MenuWalkTests()
    {
        Start(levelWithoutTutorial: 12);
        Pass(5);
    }

    static MainUIController Menu => MainUIController.Instance!;
    static UIFeedbackController Panels => UIFeedbackController.Instance!;

    static (GameScreen, bool) State => (Menu.CurrentGameScreen, Panels.IsAnyFeedbackScreenOpen);
    static (GameScreen, bool) AtStart => (GameScreen.MainScreen, false);

    public static TheoryData<GameScreen> AllScreens =>
        [GameScreen.MainScreen, .. Screens.All.Select(screen => screen.Screen), .. UpgradeTabs.All.Select(tab => tab.Screen)];

    /// <summary>All windows except the one that only opens in battles.</summary>
    public static TheoryData<FeedbackScreen> AllPanels =>
        [.. FeedbackPanels.All.Select(panel => panel.Screen).Where(screen => screen is not (FeedbackScreen.None or FeedbackScreen.QuickEquipSkillCard))];

    /// <summary>The parameter that a window needs in order to open.</summary>
    static object? ParameterOf(FeedbackScreen screen) => screen switch
    {
        FeedbackScreen.NotEnoughCurrency => new Reward(RewardType.Gold, 20),
        FeedbackScreen.ExchangeGlobes => new Reward(RewardType.Globes, 20),
        FeedbackScreen.NotFullyEquiped => GameScreen.Options,
        FeedbackScreen.AskForSkillRepair => new ActiveSkillData(),
        FeedbackScreen.GambleOrUseSkillCard => SkillCardController.Instance!.GetSkillDataById(1031),
        FeedbackScreen.ScoreReward => new MatchOutcome(),
        FeedbackScreen.VideoChestResult => Balancing.Instance.ChestVideo,
        FeedbackScreen.ChestPreview or FeedbackScreen.ChestResult => Balancing.Instance.ChestGold,
        FeedbackScreen.IABPackagePurchase or FeedbackScreen.ShopBought => IABController.Instance!.GetItemInfo("skirmora.goldpack.500"),
        FeedbackScreen.IABSalePackage => new ActiveSale("skirmora.ruby.480.sale", Time.Utc.AddHours(1)),
        FeedbackScreen.OverrideWithCloudSave => SaveController.Instance!.CurrentSaveGame,
        FeedbackScreen.ForgeOfferRentedSkills => LetUpgradeRunOut(),
        FeedbackScreen.ReplaceHero => LetAnotherLead(),
        FeedbackScreen.DailyReward => LetGiftWait(),
        FeedbackScreen.LeagueJoinTeam => Balancing.Instance.LeagueTeams[0],
        FeedbackScreen.SpecialOfferAnnouncer =>
            new SpecialOffer(Time.Utc.AddHours(1), new(RewardType.IabItem, 1, "skirmora.pack.voodoo"), new(RewardType.Rubies, 50)),
        _ => null,
    };

    static Hero LetAnotherLead()
    {
        var nation = Player.Instance!.CurrentNation!;
        Leadership.Summon(nation.GetHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!, stars: 2);
        return nation.GetHeroByID((int)Hero.HeroIds.Vikings_Nurgrim)!;
    }

    static object? LetGiftWait()
    {
        PlayerOfferController.DailyRewardRewardedDay = 0;
        DailyRewardController.LastDailyRewardReceivedUtc = DateTime.UnixEpoch;
        return null;
    }

    static object? LetUpgradeRunOut()
    {
        UpgradeController.Instance!.ResetAllUpgrades();
        var upgrade = UpgradeController.Instance.GetArmyUpgrades()[0];
        UpgradeController.Instance.RentedUpgradesLastRound.Add(new(upgrade, [.. upgrade.GetSubUpgradeList()]));
        return null;
    }

    [Theory]
    [MemberData(nameof(AllScreens))]
    public void EveryScreenCanBeUsedAndLeftByEscape(GameScreen screen) => Explore(() => Menu.OpenScreen(screen), () => Menu.Element);

    [Theory]
    [MemberData(nameof(AllPanels))]
    public void EveryWindowCanBeUsedAndLeftByEscape(FeedbackScreen screen)
    {
        Explore(() => Panels.OpenFeedbackScreen(screen, ParameterOf(screen)), () => Panels.Element);
        Panels.OpenFeedbackScreen(screen, ParameterOf(screen));
        Pass(1);
        Assert.True(Panels.IsAnyFeedbackScreenOpen, "It doesn't open: what must it be given?");
        PressBack();
        Assert.True(WithoutEscape.Contains(screen) == Panels.IsAnyFeedbackScreenOpen, $"{Panels.Topmost?.GetType().Name}");
    }

    /// <summary>Opens a screen or window once for each of its controls, uses that control, and goes back from wherever it led.</summary>
    static void Explore(Action open, Func<SceneObject> place)
    {
        for (var i = 0; ; i++)
        {
            open();
            Pass(1);
            Input.Move(new(Screen.Width / 2f, Screen.Height / 2f));
            Input.Roll(-3);
            Pass(0.5);
            Input.Roll(3);
            Pass(0.5);
            var controls = Seen<Control>(place());
            Assert.NotEmpty(controls);
            if (i >= controls.Count)
                break;
            if (!LeadsOut(controls[i]))
                Click(controls[i]);
            GoBack(controls[i]);
        }
        GoBack(null);
    }

    static bool LeadsOut(Control control) => control is TextButton { Caption.Text: var text } && WaysOut.Any(key => Texts.Get(key) == text);

    static void GoBack(Control? from)
    {
        const int farthest = 5;
        for (var steps = 0; State != AtStart && steps < farthest; steps++)
        {
            if (WithoutEscape.Contains(Panels.CurrentFeedbackScreen))
                Panels.CloseAllFeedbackScreens();
            PressBack();
            Pass(0.5);
        }
        Assert.True(State == AtStart, $"{from} {(from as TextButton)?.Caption.Text} has no way back from {State}, {Panels.CurrentFeedbackScreen}.");
    }
}
