namespace Skirmora.UI;

/// <summary>Holds what lies above a battle: its controls, which come with a scene of their own, and the panels of special moments.</summary>
public sealed partial class GUIController : Widget
{
    readonly ScreenScene controls = new("GameUI_Scene", "GameScreen");

    /// <summary>The battle that a new match is going to replace.</summary>
    SwarmsController? lastBattle;

    /// <summary>A kill was shown, which is more than the hit that led to it.</summary>
    bool playerKilled;

    /// <summary>Raised with whether any panel covers the battle.</summary>
    public static Signal<bool> OnGamePanelOpenClose { get; } = new();

    /// <summary>Raised with true whenever a countdown has led into the battle.</summary>
    public static Signal<bool> OnShowInGameUI { get; } = new();

    public static Signal OnHeroLevelUpScreenShown { get; } = new();
    public static Signal OnNationLevelUpScreenShown { get; } = new();

    public static GUIController? Instance { get => field.OrNone(); private set; }


    public SetKilledByName PanelKilled { get; } = new() { IsShown = false };
    public UIKilledBy PanelKilledBy { get; } = new() { IsShown = false };
    public ShowDeathVignette PanelDeathVignette { get; } = new() { IsShown = false };
    public UIShowEmojiReactionButtons PanelEmojiReaction { get; } = new() { Element = { Anchor = Spot.Bottom, Place = new(0, 250) }, IsShown = false };

    /// <summary>The controls; none while there is no battle.</summary>
    public GuiGame? PanelGameUI => (GuiGame?)controls.Panel;

    public bool IsKillScreenActive => PanelKilledBy.IsOn;

    protected override Element Compose()
    {
        return new("panels")
        {
            Stretch = Vector2.One,
            Children = { PanelDeathVignette, PanelKilled, PanelEmojiReaction, PanelKilledBy, new UIShowEmojis() },
            Components = { new LastBlow(), new HeadHuntNews() },
        };
    }

    static bool IsBattleScreen =>
        TutorialController.IsInTutorial || MainUIController.Instance is { CurrentGameScreen: GameScreen.Battle };

    /// <summary>Loads the controls of the battle, or shows them when they are there; or ends them.</summary>
    public void ShowGameUI(bool showGameUI)
    {
        if (!showGameUI)
            controls.Close();
        else if (PanelGameUI is { } panel)
        {
            panel.IsShown = true;
            panel.InitButtons();
        }
        else
        {
            StopLoading();
            Run(LoadControls());
        }
    }

    IEnumerator<Wait> LoadControls()
    {
        yield return Wait.Seconds(2);
        while (SwarmsController.Instance is not { } battle || battle == lastBattle)
            yield return Wait.Frame;
        yield return Wait.For(Run(controls.Open(Object.Parent!)));
        PanelGameUI?.InitButtons();
    }

    /// <summary>What is still on its way comes no more.</summary>
    void StopLoading()
    {
        StopAll();
        if (PanelGameUI == null)
            controls.Close();
    }

    /// <summary>Shows the battle's controls and nothing else.</summary>
    public void StartGameUI(bool afterRespawn)
    {
        if (!IsBattleScreen)
            return;
        DisablePanels(!afterRespawn);
        ShowGameUI(true);
    }

    public void StartTutorialUI()
    {
        DisablePanels(false);
        ShowGameUI(true);
    }

    public void ShowPlayerFeedbackText(string feedbackText) => PanelGameUI?.ShowPlayerFeedbackText(feedbackText);

    void ShowCriticalHitText() => ShowPlayerFeedbackText(Texts.Get("FeedbackFight.CriticalDamage"));

    /// <summary>Clears the screen of everything that belongs to the battle.</summary>
    /// <param name="leaveGame">The controls aren't needed again.</param>
    public void DisablePanels(bool leaveGame)
    {
        StopLoading();
        if (leaveGame)
            controls.Close();
        else
            PanelGameUI?.IsShown = false;
        UIFeedbackController.Instance?.CloseExitLiveGameFeedbackScreen();
        PanelKilled.IsShown = false;
        PanelKilledBy.IsShown = false;
        PanelDeathVignette.IsShown = false;
        PanelEmojiReaction.IsShown = false;
    }

    void DisablePanelsAfterLeaveGame() => DisablePanels(true);

    /// <summary>Tells the player whom the own army has beaten.</summary>
    public void ShowKilledPlayer(string killedByName)
    {
        if (IsKillScreenActive || !MatchRules.Now.IsWholeRound)
            return;
        PanelKilled.IsShown = true;
        PanelKilled.InitKilledPlayer(killedByName);
        playerKilled = true;
        HideEmojiReaction();
    }

    /// <summary>Tells the player that the own army has fallen to an attack of its own.</summary>
    public void ShowOwnAttack()
    {
        if (IsKillScreenActive)
            return;
        PanelKilled.IsShown = true;
        PanelKilled.InitOwnAttack();
        HideEmojiReaction();
    }

    /// <summary>Tells the player who has beaten the own army, until it comes back. After the round none does.</summary>
    public void ShowKilledByAndRespawnDelayed(RoomPlayer enemy, SwarmGroupController enemySwarmGroupController, int soldiers)
    {
        if (LeaderboardController.Instance is { IsRoundFinished: true })
            return;
        // It has faces of its own.
        PanelEmojiReaction.IsShown = PanelKilled.IsShown = false;
        PanelKilledBy.IsShown = true;
        PanelKilledBy.Init(enemy, enemySwarmGroupController, soldiers, LastBlow.Instance?.Why ?? LastBlow.Reason.Unknown);
    }

    void ShowDeathVignette() => PanelDeathVignette.IsShown = true;

    void ShowEmojiReaction()
    {
        // Nor across the countdown of a return.
        if (IsKillScreenActive || !MatchRules.Now.IsWholeRound || LogoAnimationCanvas.Instance is { CurrentLogoAnimationState: not LogoAnimationCanvas.LogoAnimationState.Idle })
            return;
        PanelEmojiReaction.IsShown = true;
        PanelEmojiReaction.Init(isInViewportEmoji: true);
    }

    void HideEmojiReaction()
    {
        if (PanelEmojiReaction.IsOn)
            PanelEmojiReaction.Hide();
    }

    /// <summary>Asks the player whether to leave the battle.</summary>
    public void ShowLeaveGame() => Ask(FeedbackScreen.ExitLiveGame);

    public void ShowLostConnectionUI()
    {
        Log.Debug("#### ShowLostConnectionUI");
        Ask(FeedbackScreen.ConnectionLost);
    }

    void Ask(FeedbackScreen question)
    {
        if (!IsBattleScreen)
            return;
        DisablePanels(false);
        MainUIController.Instance?.HidePotionWheel();
        UIFeedbackController.Instance?.OpenFeedbackScreen(question);
    }

    /// <summary>Without a connection nothing goes on: the player is told instead.</summary>
    bool TellIfConnectionIsLost()
    {
        if (TutorialController.IsInTutorial || NetworkController.Instance is not { IsConnectionLost: true })
            return false;
        CancelAll();
        DisablePanels(false);
        LogoAnimationCanvas.Instance?.GoToIdle();
        ShowLostConnectionUI();
        return true;
    }
}
