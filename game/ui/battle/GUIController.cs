namespace Skirmora.UI;

/// <summary>The battle's user interface: the controls, which have their own scene, and the panels that appear on events such as a defeat.</summary>
public sealed partial class GUIController : Widget
{
    readonly ScreenScene controls = new("GameUI_Scene", "GameScreen");

    /// <summary>The battle of the previous match. It may still exist when the next match starts, so the controls wait until it is replaced.</summary>
    SwarmsController? lastBattle;

    /// <summary>Whether a kill was just shown. If so, the critical hit that caused it isn't announced as well.</summary>
    bool playerKilled;

    /// <summary>Raised with true when a panel covers the battle, and with false when none does any more.</summary>
    public static Signal<bool> OnGamePanelOpenClose { get; } = new();

    /// <summary>Raised with true at the end of each countdown, when the battle begins or continues.</summary>
    public static Signal<bool> OnShowInGameUI { get; } = new();

    [Unused] public static Signal OnHeroLevelUpScreenShown { get; } = new();
    [Unused] public static Signal OnNationLevelUpScreenShown { get; } = new();

    public static GUIController? Instance { get => field.OrNone(); private set; }


    public SetKilledByName PanelKilled { get; } = new() { IsShown = false };
    public UIKilledBy PanelKilledBy { get; } = new() { IsShown = false };
    public ShowDeathVignette PanelDeathVignette { get; } = new() { IsShown = false };
    public UIShowEmojiReactionButtons PanelEmojiReaction { get; } = new() { Element = { Anchor = Spot.Bottom, Place = new(0, 250) }, IsShown = false };

    /// <summary>The controls; null while there is no battle.</summary>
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

    /// <summary>Shows the battle's controls, loading them first if necessary, or closes them.</summary>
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

    /// <summary>Cancels whatever is still loading.</summary>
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
    /// <param name="leaveGame">Whether the controls are no longer needed.</param>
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

    /// <summary>Shows whose army the player has beaten.</summary>
    public void ShowKilledPlayer(string killedByName)
    {
        if (IsKillScreenActive || !MatchRules.Now.IsWholeRound)
            return;
        PanelKilled.IsShown = true;
        PanelKilled.InitKilledPlayer(killedByName);
        playerKilled = true;
        HideEmojiReaction();
    }

    /// <summary>Shows the player that their army has fallen to its own attack.</summary>
    public void ShowOwnAttack()
    {
        if (IsKillScreenActive)
            return;
        PanelKilled.IsShown = true;
        PanelKilled.InitOwnAttack();
        HideEmojiReaction();
    }

    /// <summary>Shows who has beaten the player's army, until it respawns. Does nothing once the round is over.</summary>
    public void ShowKilledByAndRespawnDelayed(RoomPlayer enemy, SwarmGroupController enemySwarmGroupController, int soldiers)
    {
        if (LeaderboardController.Instance is { IsRoundFinished: true })
            return;
        // The panel that shows who won has its own emoji buttons.
        PanelEmojiReaction.IsShown = PanelKilled.IsShown = false;
        PanelKilledBy.IsShown = true;
        PanelKilledBy.Init(enemy, enemySwarmGroupController, soldiers, LastBlow.Instance?.Why ?? LastBlow.Reason.Unknown);
    }

    void ShowDeathVignette() => PanelDeathVignette.IsShown = true;

    void ShowEmojiReaction()
    {
        // No emojis are offered in the place of the potions, nor during a countdown, which is what the last condition checks.
        if (GuiGame.Instance is { IsPotionWheelOpen: true } || IsKillScreenActive || !MatchRules.Now.IsWholeRound
            || LogoAnimationCanvas.Instance is { CurrentLogoAnimationState: not LogoAnimationCanvas.LogoAnimationState.Idle })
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

    /// <summary>If the connection is lost, tells the player so, and returns true.</summary>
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
