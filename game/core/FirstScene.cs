namespace Skirmora;

/// <summary>Creates the objects that exist as long as the program runs.</summary>
public static class FirstScene
{
    /// <summary>The id of the player who invited this one; empty if nobody did.</summary>
    public static string InvitedBy { get; set; } = "";

    /// <summary>Starts the game. The settings must be open and the dice seeded.</summary>
    /// <param name="levelWithoutTutorial">If set, skips the tutorial, and gives the player at least this level.</param>
    public static void Open(int? levelWithoutTutorial = null)
    {
        OpenWithoutScreens(levelWithoutTutorial);
        AddScreens();
    }

    /// <summary>Adds the menus, the battle's controls and everything else that is drawn over the game world.</summary>
    public static void AddScreens()
    {
        Scenes.Lasting.Add(new LogoAnimationCanvas());
        Scenes.Lasting.Add(new MainUIController());
        Scenes.Lasting.Add(new UIFeedbackController());
        Scenes.Lasting.Add(new CharacterDialog());
        Scenes.Lasting.Add(new SceneObject("start") { Components = { new AppStartPanelsController() } });
        Scenes.Lasting.Add(new CutsceneController());
        Scenes.Lasting.Add(new Canvas("Tutorial") { Order = 55, Children = { new TutorialGuide() } });
        if (DebugController.IsDebugBuild)
        {
            Scenes.Lasting.Add(new GuiDebug());
            Scenes.Lasting.Add(new GuiShowDebug());
        }
        Scenes.Lasting.Add(new Canvas("Battle") { Children = { new GUIController() } });
    }

    /// <summary>Starts the game without any screens, for the gallery.</summary>
    public static void OpenWithoutScreens(int? levelWithoutTutorial = null)
    {
        if (Texts.Languages.Contains(Machine.Language))
            Texts.Language = Machine.Language;
        var isNew = !Settings.Has(TutorialController.StepKey);
        if (levelWithoutTutorial is { } level)
            SkipTutorial(level);

        // The components are created in this order, and each may use those above it.
        Scenes.Lasting.Add(new SceneObject("Game")
        {
            Components =
            {
                new Balancing(),
                new Multiplayer(Helpers.GetUniqueID()),
                new NetworkView(NetworkView.Match),
                new AudioController(),
                new TimeController(),
                new AnalyticsController(),
                new GameState(),
                new OptionController(),
                new TutorialController(isNew ? levelWithoutTutorial : null),
                new UpgradeController(),
                new HeroSkillController(),
                new IABController(),
                new BuffController(),
                new Player(),
                new PlayerOfferController(),
                new PlayerStats(),
                new TreasureChestController(),
                new TreasureRoomController(),
                new MysteryChestController(),
                new MissionController(),
                new SkillCardController(),
                new GameController(),
                new LeaderboardController(),
                new EventController(),
                new LiveMissionController(),
                new NetworkController(),
                new PerformanceMonitorController(),
                new ServerCommunicationController(),
                new LeagueController(),
                new OfferController(),
                new AppOfTheDayController(),
                new FyberController(),
                new SinglePlayerLeagueController(),
                new FriendsController(),
                new LocalNotificationController(),
                new ShareController(),
                new CompetitionController(),
                new OneSignalController(),
                new AdjustIoController(isNew ? InvitedBy : ""),
                new RemoteNotificationController(),
                new CloudSave(),
                new FacebookController(),
                new AdsController(),
                new DailyRewardController(),
                new SpecialOfferController(),
                new PreOfferwallController(),
                new DynamicMusicController(),
                new AudioEventHandler(),
                new SaveController(),
            },
        });
    }

    static void SkipTutorial(int level)
    {
        Settings.SetInt(TutorialController.StepKey, TutorialController.DoneStep);
        Level.RaiseTo(level);
    }
}
