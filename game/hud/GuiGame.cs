namespace Skirmora.UI;

/// <summary>The buttons of the battle, and what else stands at the edges of the screen. Which buttons there are follows from what happens.</summary>
public sealed partial class GuiGame : Widget, IFrame
{
    /// <summary>So long a player remembers whose hero has struck him.</summary>
    const float SecondsToKnowStriker = 6;

    int lastStriker;
    double strikerKnownUntil;

    /// <summary>The player aims a skill, and its circle needs the screen.</summary>
    bool isAiming;

    /// <summary>The player's goat runs; there is no way out meanwhile.</summary>
    bool isGoatRunning;

    /// <summary>The tutorial lets the player go.</summary>
    bool mayLeaveTutorial;

    /// <summary>The developers' automatic player has taken over.</summary>
    bool isAIEnabled;

    public static GuiGame? Instance { get => field.OrNone(); private set; }

    /// <summary>Off, the back key doesn't ask whether to leave the battle.</summary>
    public bool InGameButtonsAvailable { get; set; }

    public bool IsPotionWheelOpen { get; private set; }

    /// <summary>The player has fallen, or come late, and watches the last men standing.</summary>
    public bool IsSpectator { get; private set; }

    /// <summary>Explains a rule to a newcomer.</summary>
    public GUIHintPanel Hint { get; } = new() { IsShown = false };

    /// <summary>Clock and scores stand along the upper edge.</summary>
    public bool HasScores => panelTop.IsActiveSelf;

    public UISkillButtonController Skills => skills;
    public Element LeaveButton => leaveButton;

    static LiveMissionType Contest => GUIController.Instance?.CurrentLiveMissionType ?? LiveMissionType.None;

    protected override void Created()
    {
        Instance = this;
        masterButton.IsActiveSelf = aiButton.IsActiveSelf = AnalyticsController.IsTestDevice();
    }

    protected override void Activated()
    {
        Hear(ActiveSkillRangeAttack.OnZoomOutCameraForRangeAttack, HandleOnAimingStarted);
        Hear(ActiveSkillRangeAttack.OnZoomInCameraForRangeAttack, HandleOnAimingEnded);
        Hear(ActiveHeroSkillLightningStrike.OnZoomOutCameraForRangeAttack, HandleOnAimingStarted);
        Hear(ActiveHeroSkillLightningStrike.OnZoomInCameraForRangeAttack, HandleOnAimingEnded);
        Hear(ActiveHeroSkillTeleport.OnZoomOutCameraForTeleporter, HandleOnTeleportAimingStarted);
        Hear(ActiveHeroSkillTeleport.OnZoomInCameraForTeleport, HandleOnAimingEnded);
        Hear(TerrorGoat.OnTerrorGoatStateChanged, HandleOnTerrorGoatStateChanged);
        Hear(SwarmGroupController.OnStruckByHero, HandleOnStruckByHero);
        Hear(MainUIController.OnPotionWheelVisibilityChanged, HandleOnPotionWheelVisibilityChanged);
        Hear(MissionController.OnMissionComplete, HandleOnMissionComplete);
        Hear(CharacterDialog.OnTutorialDialogClosed, HandleOnTutorialDialogClosed);
        // Scores mean nothing yet to a newcomer.
        panelTop.IsActiveSelf = !TutorialController.IsInTutorial;
        panelPlayerFeedback.IsShown = false;
        InGameButtonsAvailable = true;
        // What has ended while the panel was hidden wasn't heard.
        isAiming = isGoatRunning = IsPotionWheelOpen = false;
        ShowButtons();
    }

    protected override void Deactivated()
    {
        InGameButtonsAvailable = false;
    }

    void HandleOnAimingStarted(bool isHeroRangeAttack, int zoomFactor) => SetAiming(true);
    void HandleOnTeleportAimingStarted(int zoomFactor) => SetAiming(true);
    void HandleOnAimingEnded() => SetAiming(false);

    void SetAiming(bool isAimingNow)
    {
        isAiming = isAimingNow;
        ShowButtons();
    }

    void HandleOnTerrorGoatStateChanged(TerrorGoat terrorGoat, int groupId, bool isActive)
    {
        if (groupId != Multiplayer.Client.LocalPlayer.Actor)
            return;
        isGoatRunning = isActive;
        ShowButtons();
    }

    void HandleOnStruckByHero(int attackerId)
    {
        // Poison strikes each second.
        if (attackerId == lastStriker && Time.Now < strikerKnownUntil)
            return;
        (lastStriker, strikerKnownUntil) = (attackerId, Time.Now + SecondsToKnowStriker);
        if (SwarmsController.Instance?.GetSwarmGroupByID(attackerId) is { } army && Player.Instance?.GetNationHeroByID(army.HeroId) is { } hero)
            ShowPlayerFeedbackText(Texts.Get("Hero.Struck", Texts.Get(hero.NameKey)));
    }

    void HandleOnPotionWheelVisibilityChanged(bool visible) => IsPotionWheelOpen = visible;

    void HandleOnMissionComplete(Mission mission)
    {
        const string lastOfTutorialBattle = "7";
        if (TutorialController.IsInTutorial && mission.MissionID == lastOfTutorialBattle)
            ShowHidePanelTop(true);
    }

    void HandleOnTutorialDialogClosed(int dialogIndex)
    {
        const int lastDialogOfBattle = 25;
        mayLeaveTutorial |= dialogIndex == lastDialogOfBattle;
        ShowButtons();
    }

    /// <summary>The battle's controls are needed, at its start or after the army's return.</summary>
    public void InitButtons()
    {
        if (!Object.IsActive)
            return;
        SetButtonActivity();
        InGameButtonsAvailable = true;
    }

    /// <summary>Another contest has begun, or none is left.</summary>
    public void SetButtonActivity()
    {
        IsSpectator = MustWatch;
        ShowButtons();
    }

    /// <summary>Follows from the battle alone, whenever a contest begins or the army falls or returns.</summary>
    static bool MustWatch => Contest == LiveMissionType.LastManStanding && SwarmGroupController.Instance?.IsAlive() != true;

    void ShowButtons()
    {
        leaveButton.IsActiveSelf = !isGoatRunning && (!TutorialController.IsInTutorial || mayLeaveTutorial);
        skills.IsShown = !IsSpectator;
        powerUp.IsShown = !isAiming && !isGoatRunning && !IsSpectator && !TutorialController.IsInTutorial;
        bombButton.IsActiveSelf = Contest == LiveMissionType.MineMarathon && !isAiming && !isGoatRunning;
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
        if (IsSpectator != MustWatch)
            SetButtonActivity();
        if (SwarmGroupController.Instance != null && !isAIEnabled && NetworkController.Instance is { IsAutoLeaveJoinEnabled: true })
            StartAutomaticPlayer();
    }

    void StartAutomaticPlayer()
    {
        isAIEnabled = true;
        After(0.5f, ActionOnSwitchAI);
        After(Dice.Effects.Int(60, 600), QuitGame);
    }

    static void ActionLeaveGameClick()
    {
        if (TutorialController.IsInTutorial)
            TutorialController.Instance!.StartMenuTutorial();
        else
            GUIController.Instance?.ShowLeaveGame();
    }

    static void QuitGame() => GameController.Instance?.CancelGame(forceCancel: true, skipWaitingTime: false);

    static void ActionOnMasterClientExchange() => NetworkController.SwitchMasterClient();

    static void ActionOnSwitchAI()
    {
        if (SwarmGroupController.Instance is { } army)
            army.SetAI(army.AiVision is not { Status: AiVision.AiStatus.On });
    }
}
