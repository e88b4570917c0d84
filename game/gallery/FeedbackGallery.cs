/*
 * Registers scenes that each open a small window. A scene creates its own UIFeedbackController and
 * attaches a cue to it, which opens the window after the loading time. The shorter forms of Add
 * differ in how they supply the window's parameters, and end in the public one, which other
 * galleries use as well. Windows that need data prepared or a second step pass an action of their
 * own.
 */
namespace Skirmora;

/// <summary>All small windows that open above a screen.</summary>
static class FeedbackGallery
{
    public static void Fill()
    {
        Add("Player name", FeedbackScreen.PlayerName);
        Add("Exit game", FeedbackScreen.ExitGame);
        Add("Leave battle", FeedbackScreen.ExitLiveGame);
        Add("Connection lost", FeedbackScreen.ConnectionLost);
        Add("No internet", FeedbackScreen.NoInternetConnection);
        Add("No league", FeedbackScreen.NoInternetConnection, "League.Offline");
        // Written as an action because this window gets two plain parameters, while the short form
        // of Add takes one.
        Add("Other version", panels => panels.OpenFeedbackScreen(FeedbackScreen.NoInternetConnection, "Online.OtherVersion", "Panel.OnlineLanguage"));
        Add("Not enough gold", FeedbackScreen.NotEnoughCurrency, new Reward(RewardType.Gold, 1500));
        Add("Not enough rubies", FeedbackScreen.NotEnoughCurrency, new Reward(RewardType.Rubies, 5));
        Add("Not enough globes", FeedbackScreen.NotEnoughCurrency, new Reward(RewardType.Globes, 3));
        Add("Exchange globes", FeedbackScreen.ExchangeGlobes, new Reward(RewardType.Globes, 0));
        Add("Exchange globes: a hero's price", FeedbackScreen.ExchangeGlobes, new Reward(RewardType.Globes, 25));
        Add("Exchange globes: enough for a hero", FeedbackScreen.ExchangeGlobes, new Reward(RewardType.Globes, 3));
        Add("Not equipped: cards", FeedbackScreen.NotFullyEquiped, GameScreen.SkillCardMenu);
        Add("Not equipped: chests", FeedbackScreen.NotFullyEquiped, GameScreen.TreasureChamber);
        Add("Not equipped: hero", FeedbackScreen.NotFullyEquiped, GameScreen.Hero);
        Add("Repair a card", FeedbackScreen.AskForSkillRepair, () => WornCard(), false);
        Add("Welcome gift", FeedbackScreen.WelcomeGift);
        Add("Welcome gift: open", panels =>
        {
            panels.OpenFeedbackScreen(FeedbackScreen.WelcomeGift);
            // The gift is opened on the window found after it was shown, so these two calls must
            // stay in this order.
            panels.Find<UIWelcomeGift>().OpenGift();
        });
        AddQuestChest("Quest chest: gold", new() { Type = RewardType.Gold, RndValue = 450 });
        AddQuestChest("Quest chest: card", new() { Type = RewardType.Skill, ProductID = "1051" });
        AddQuestChest("Quest chest: potion", new() { Type = RewardType.Potion, ProductID = "4" });
        Add("Change log", FeedbackScreen.ChangeLog);
        Add("Force update", FeedbackScreen.ForceUpdate);
        Add("Allow notifications", FeedbackScreen.AllowNotifications);
        AddCompetition("Competition: under way", goal: 500);
        // A goal of 0 is met without a single defeated enemy, which shows the reached state
        // without a battle.
        AddCompetition("Competition: reached", goal: 0);
        // Opens the same window as the two scenes above, but without announcing a competition
        // first.
        Add("Competition: over", FeedbackScreen.EnterCompetition);
        // The window wants an action as well as a text. An empty one will do, since nothing has to
        // happen here.
        Add("Message", panels => panels.Find<UIServerMessage>().Open("The volcano wakes on Saturday! Here are some rubies to get ready.", () => { }));
        Add("Social login", FeedbackScreen.FacebookLogin);
        Add("No browser", panels => panels.Show<UINoBrowser>());
        Add("Nothing saved", panels => panels.Show<UINothingSaved>());
        Add("Region lock", panels => panels.OpenRegionLock());
        Add("Offline: another language", panels => panels.Show<UIOnlineLanguage>());
        Add("Skip the tutorial", panels => panels.Show<UISkipTutorial>());
        Add("Own room", panels => panels.Show<UICreateOwnRoom>());
        Add("Social connect", panels => panels.Show<UIFacebookConnect>());
        Add("Social reward", panels => panels.Show<UINotConnectedToFacebook>());
    }

    static void AddQuestChest(string name, ChestContent content) => Add(name, panels =>
    {
        // The content is given before the window opens, so looking at this scene also hands the
        // reward to the player.
        content.GiveContentToPlayer();
        panels.Find<UIQuestChest>().Open(content);
    });

    static void AddCompetition(string name, uint goal) => Add(name, panels =>
    {
        // Announced before the window opens, so that the window finds this goal. Without a
        // controller, the announcement is skipped and the window opens all the same.
        CompetitionController.Instance?.Announce(PlayerStatsType.EnemiesAnnihilated, goal, days: 3);
        panels.OpenFeedbackScreen(FeedbackScreen.EnterCompetition);
    });

    /// <summary>
    /// Creates a new card on each call, so a change made to the card in one window doesn't carry
    /// over to the next.
    /// </summary>
    static ActiveSkillData WornCard() => new() { Id = 1011, SkillType = ActiveSkillType.RangeAttack, Stars = 2, Health = 15 };

    /// <summary>
    /// The parameter is an untyped object: a text, a Reward or a GameScreen. The compiler can't
    /// tell whether it suits the window, so check this when you add a line above.
    /// </summary>
    static void Add(string name, FeedbackScreen screen, object? param = null) =>
        Add(name, panels => panels.OpenFeedbackScreen(screen, param));

    /// <param name="param">Creates the window's parameter. A function, because the tuning file must be loaded first.</param>
    static void Add(string name, FeedbackScreen screen, Func<object> param, object param2) =>
        Add(name, panels => panels.OpenFeedbackScreen(screen, param(), param2));

    /// <summary>
    /// The controller is created inside the function, so a scene gets its own when it is built. The
    /// action runs later, from the cue, and can rely on what has been loaded by then.
    /// </summary>
    public static void Add(string name, Action<UIFeedbackController> open) => ScreenGallery.Add(name, () =>
    {
        var panels = new UIFeedbackController();
        panels.Element.Components.Add(new Cue(ScreenGallery.SecondsUntilLoaded, () => open(panels)));
        return panels;
    });
}
