namespace Skirmora.UI;

/// <summary>
/// The screen with the player's treasures, cards, heroes and potions, each on a tab. <see cref="UpgradeTabs"/> lists the pages. After a
/// match, it also gives the player the rewards and shows the result.
/// </summary>
public sealed class UIUpgradeScreen : Widget, IScreen
{
    static Routine? telling;

    readonly ScreenFrame frame;
    readonly UpgradesInputBlocker blocker = new();
    readonly ContinueButton buttonContinue = new()
    {
        Anchor = Spot.TopLeft,
        Place = new(34, -10),
        OnClick = () => MainUIController.Instance?.CheckAndStartBattle(),
    };
    bool isAfterMatch;

    static UIUpgradeScreen() => App.OnRestart(static () => telling = null);

    public UIUpgradeScreen() => frame = new("Upgrades.Title", [.. UpgradeTabs.All.Select(tab => ((UITabButton, Element))(MakeButton(tab.Icon, tab.Title, tab.Tab), tab.MakePage()))]);

    /// <summary>Raised when a tab is selected.</summary>
    public static Signal<GameScreen> OnUpgradeTabChanged { get; } = new();

    /// <summary>Raised when the screen opens with a card that has just been repaired.</summary>
    public static Signal<ActiveSkillData> OnSkillRepairFinish { get; } = new();

    /// <summary>Whether the result of a match is about to be shown.</summary>
    public static bool IsResultDue => telling is { IsOver: false };

    static UITabButton MakeButton(string icon, string title, TabType tab)
    {
        var button = new UITabButton(icon, title) { TabType = tab, Badge = UpgradeTabs.MakeBadge(tab) };
        // New cards fly to this tab.
        if (tab == TabType.SkillCard)
            button.Element.Components.Add(new UiTweenTarget(TweenTargetType.Skill));
        return button;
    }

    protected override Element Compose()
    {
        (frame.OnTurn, frame.Close) = (Tell, ActionClose);
        return new("upgrades") { Stretch = Vector2.One, Children = { frame, buttonContinue, blocker } };
    }

    protected override void Activated() => Hear(MainUIController.OnRefreshScreen, (_, parameter, parameter2) => InitScreen(parameter, parameter2));

    /// <param name="parameter">The tab to open; the first if left out.</param>
    /// <param name="parameter2">
    /// True if a match has just ended or, on the heroes' tab, to show a button that continues to the next battle. Can also be a card that has just been
    /// repaired, or a hero that the player has just received.
    /// </param>
    public void InitScreen(object? parameter, object? parameter2)
    {
        var tab = Math.Max(0, Array.FindIndex(UpgradeTabs.All, tab => tab.Screen.Equals(parameter)));
        frame.Choose(tab);
        Tell(tab);
        buttonContinue.IsActiveSelf = parameter is GameScreen.Hero && parameter2 is true;
        if (parameter2 is ActiveSkillData card)
            OnSkillRepairFinish.Raise(card);
        if (parameter2 is Hero hero)
            GuiHeroMenu.Instance?.PlayHeroUnlockAnimation(hero.Id);
        if (parameter2 is not true || GameController.Instance is not { IsUnpaid: true } game)
            return;
        isAfterMatch = true;
        telling = Run(Present(game.PayMatch()));
    }

    /// <summary>Returns to the main screen. After a match, opens the forge instead if it offers rented upgrades that have just expired.</summary>
    public void ActionClose()
    {
        if (isAfterMatch && UpgradeController.Instance is { IsBuyBackOffered: true })
            MainUIController.Instance?.OpenScreen(GameScreen.Forge, true);
        else
            MainUIController.Instance?.OpenScreen(GameScreen.MainScreen);
    }

    static IEnumerator<Wait> Present(MatchOutcome outcome)
    {
        while (LogoAnimationCanvas.Instance is { CurrentLogoAnimationState: not LogoAnimationCanvas.LogoAnimationState.Idle })
            yield return Wait.Seconds(0.1f);
        // By now, the player may already have started the next battle.
        if (GameController.Instance is { CurrentMatch: GameController.MatchState.None })
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.ScoreReward, outcome);
    }

    static void Tell(int tab) => OnUpgradeTabChanged.Raise(UpgradeTabs.All[tab].Screen);
}
