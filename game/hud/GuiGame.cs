namespace Skirmora.UI;

/// <summary>The buttons of the battle, and everything else at the edges of the screen.</summary>
public sealed partial class GuiGame : Widget, IFrame
{
    /// <summary>Seconds before the player is told again that the same hero has struck.</summary>
    const float SecondsToKnowStriker = 6;

    int lastStriker;
    double strikerKnownUntil;

    /// <summary>The power-up that the player has won, until they are told how to use it.</summary>
    PowerUpType won;

    /// <summary>Whether the developers' automatic player has taken over.</summary>
    bool isAIEnabled;

    public static GuiGame? Instance { get => field.OrNone(); private set; }

    /// <summary>What <see cref="Leave"/> does; null if the player can't leave.</summary>
    public Action? WayOut { get; set; }

    /// <summary>Whether the controls respond.</summary>
    public bool InGameButtonsAvailable { get; set; }

    /// <summary>
    /// Whether the player can leave now. Not while the goat is running: the question would hide the button that makes it explode.
    /// </summary>
    public bool MayLeave => InGameButtonsAvailable && WayOut != null && SwarmGroupController.Instance?.GroupTerrorGoat == null;

    public bool IsPotionWheelOpen => potionWheel.IsOpen;

    /// <summary>Whether the player has fallen or joined late, and can only watch the last man standing contest.</summary>
    public bool IsSpectator => ContestRules.Now.MustWaitAfterDeath && SwarmGroupController.Instance?.IsAlive() != true;

    /// <summary>Explains a rule to a newcomer.</summary>
    public GUIHintPanel Hint { get; } = new() { IsShown = false };

    /// <summary>Whether the clock and the scores are shown.</summary>
    public bool HasScores => panelTop.IsActiveSelf;

    public UISkillButtonController Skills => skills;
    public Element LeaveButton => leaveButton;

    protected override void Created()
    {
        Instance = this;
        WayOut = MatchRules.Now.MayLeave ? static () => GUIController.Instance?.ShowLeaveGame() : null;
        masterButton.IsActiveSelf = aiButton.IsActiveSelf = AnalyticsController.IsTestDevice();
        HearWhenOn(SwarmGroupController.OnStruckByHero, HandleOnStruckByHero);
        HearWhenOn(PowerUp.OnPowerUpCollected, HandleOnPowerUpCollected);
    }

    protected override void Activated()
    {
        panelTop.IsActiveSelf = MatchRules.Now.IsWholeRound;
        panelPlayerFeedback.IsShown = false;
        InGameButtonsAvailable = true;
        ShowButtons();
    }

    protected override void Deactivated()
    {
        InGameButtonsAvailable = false;
    }

    void HandleOnStruckByHero(int attackerId)
    {
        // Don't repeat the message for every strike. Poison strikes every second.
        if (attackerId == lastStriker && Time.Now < strikerKnownUntil)
            return;
        (lastStriker, strikerKnownUntil) = (attackerId, Time.Now + SecondsToKnowStriker);
        if (SwarmsController.Instance?.GetSwarmGroupByID(attackerId) is { } army && Player.Instance?.GetNationHeroByID(army.HeroId) is { } hero)
            ShowPlayerFeedbackText(Texts.Get("Hero.Struck", Texts.Get(hero.NameKey)));
    }

    /// <summary>Leaves the battle or, usually, asks the player about it first. All buttons and keys for leaving lead here.</summary>
    public void Leave()
    {
        if (MayLeave)
            WayOut!();
    }

    void HandleOnPowerUpCollected(int armyId, PowerUpType powerUp, Vector3 place, bool isFromShrine)
    {
        if (armyId == SwarmGroupController.Instance?.GetGroupID())
            won = powerUp;
    }

    /// <summary>Explains a new power-up as soon as it can be used. Some contests forbid that.</summary>
    void ExplainPowerUp()
    {
        if (won == PowerUpType.None || PowerUpManager.Instance is not { AreAllowed: true } powerUps)
            return;
        if (powerUps.CurrentPowerUpType == won)
            ShowPlayerFeedbackText(Texts.Get($"FeedbackFight.{won}"));
        won = PowerUpType.None;
    }

    /// <summary>Called when the controls are needed, at the start of a battle or after a respawn.</summary>
    public void InitButtons()
    {
        if (Object.IsActive)
            InGameButtonsAvailable = true;
    }

    /// <summary>Called in every frame, so that the buttons always match the state of the battle.</summary>
    void ShowButtons()
    {
        var army = SwarmGroupController.Instance;
        // Aiming needs the whole screen.
        var (isAiming, isGoatRunning) = (army is { Aiming: not SwarmController.SwarmState.Normal }, army?.GroupTerrorGoat != null);
        leaveButton.IsActiveSelf = chests.MayLeave = MayLeave;
        skills.IsShown = !IsSpectator;
        powerUp.IsShown = !isAiming && !isGoatRunning && !IsSpectator && MatchRules.Now.IsWholeRound;
        bombButton.IsActiveSelf = ContestRules.Now.GivesBombs && !isAiming && !isGoatRunning;
        lastManStandingButton.IsActiveSelf = IsSpectator;
    }

    public void ShowPlayerFeedbackText(string feedbackText)
    {
        panelPlayerFeedback.IsShown = true;
        panelPlayerFeedback.InitPlayerFeedback(feedbackText);
    }

    public void ShowHidePanelTop(bool showHidePanelTop) => panelTop.IsActiveSelf = showHidePanelTop;

    void IFrame.Frame()
    {
        ShowButtons();
        ExplainPowerUp();
        if (SwarmGroupController.Instance != null && !isAIEnabled && NetworkController.Instance is { IsAutoLeaveJoinEnabled: true })
            StartAutomaticPlayer();
    }

    void StartAutomaticPlayer()
    {
        isAIEnabled = true;
        After(0.5f, ActionOnSwitchAI);
        After(Dice.Effects.Int(60, 600), QuitGame);
    }

    static void QuitGame() => GameController.Instance?.CancelGame(forceCancel: true, skipWaitingTime: false);

    static void ActionOnMasterClientExchange() => NetworkController.SwitchMasterClient();

    static void ActionOnSwitchAI()
    {
        if (SwarmGroupController.Instance is { } army)
            army.SetAI(army.AiVision is not { Status: AiVision.AiStatus.On });
    }
}
