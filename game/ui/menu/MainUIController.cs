namespace Skirmora.UI;

/// <summary>The menu. It opens one screen after another, and exists until the program ends.</summary>
public sealed partial class MainUIController : Widget
{
    const float SecondsUntilLoading = 0.5f;

    readonly Dictionary<GameScreen, ScreenScene> screens =
        Screens.All.ToDictionary(screen => screen.Screen, screen => new ScreenScene(screen.Scene, screen.Tag));

    readonly Canvas canvas = new("Menu") { Order = 10, IsOpenToPresses = false };

    /// <summary>Keeps the island dark while one screen follows another. Otherwise, it would flash up.</summary>
    readonly Image veil = new() { Stretch = Vector2.One, Color = Tone.Veil, IsActiveSelf = false };

    bool isOpeningScreen;

    public static Signal<GameScreen> OnGameScreenChanged { get; } = new();

    /// <summary>Raised when the current screen is requested again, with the new parameters. If nobody listens, the screen is reopened instead.</summary>
    public static Signal<GameScreen, object?, object?> OnRefreshScreen { get; } = new();

    public static Signal<bool> OnPotionWheelVisibilityChanged { get; } = new();

    public static MainUIController? Instance { get => field.OrNone(); private set; }

    public UIMainScreen PanelMainScreen { get; } = new() { IsShown = false };
    public WaitingSpinner WaitingSpinner { get; } = new() { IsActiveSelf = false };

    /// <summary>Whether to ask about worn cards before the next battle. The player is only asked once between two battles.</summary>
    public bool CheckRepairAtSkillCardMenu { get; set; } = true;

    public GameScreen PreviousGameScreen { get; private set; }

    public GameScreen CurrentGameScreen
    {
        get;
        private set
        {
            if (field == value)
                return;
            PreviousGameScreen = field;
            field = value;
            canvas.IsOpenToPresses = value is not (GameScreen.Loading or GameScreen.Battle);
            OnGameScreenChanged.Raise(value);
        }
    }

    /// <summary>Whether the main screen is the first one opened since the program started.</summary>
    public bool IsAfterAppStart() => CurrentGameScreen == GameScreen.MainScreen && PreviousGameScreen == GameScreen.Loading;

    protected override Element Compose()
    {
        canvas.Children.Add(veil);
        canvas.Children.Add(PanelMainScreen);
        canvas.Children.Add(new UiCurrencyBar());
        canvas.Children.Add(new GuiInvitation());
        canvas.Children.Add(WaitingSpinner);
        return canvas;
    }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, HandleOnSaveGameLoaded);
        Hear(NetworkController.OnPrepareToConnectToRoom, HandleOnPrepareToConnectToRoom);
        Hear(GameController.OnMatchEnded, () => CheckRepairAtSkillCardMenu = true);
        Hear(PowerUpManager.OnPowerUpAvailable, HandleOnPowerUpAvailable);
        Hear(UIUpgradeScreen.OnUpgradeTabChanged, HandleOnUpgradeTabChanged);
        Hear(LeagueController.OnLeagueTeamJoined, HandleOnLeagueTeamJoined);
        Hear(UILevelUpNation.OnLevelUpNationClosed, HandleOnLevelUpNationClosed);
        PanelMainScreen.IsShown = false;
    }

    void HandleOnSaveGameLoaded()
    {
        if (TutorialController.IsInTutorial && !TutorialController.IsAtHome)
            OpenScreen(GameScreen.Battle);
        // Progress from another machine can also arrive on the way into a battle.
        else if (!TutorialController.IsInTutorial && CurrentGameScreen == GameScreen.Loading
            && GameController.Instance is { CurrentMatch: GameController.MatchState.None })
            OpenScreen(GameScreen.MainScreen);
    }

    void HandleOnPrepareToConnectToRoom()
    {
        Cancel(PrepareUiForBattle);
        After(SecondsUntilLoading, PrepareUiForBattle);
    }

    void PrepareUiForBattle()
    {
        // An open window would cover the battle.
        UIFeedbackController.Instance?.CloseAllFeedbackScreens();
        OpenScreen(GameScreen.Loading);
    }

    void HandleOnPowerUpAvailable(PowerUp.PowerUpType first, PowerUp.PowerUpType second, int groupId)
    {
        if (CurrentGameScreen == GameScreen.Battle && (groupId == -1 || groupId == Multiplayer.Client.LocalPlayer.Actor))
            HidePotionWheel();
    }

    void HandleOnUpgradeTabChanged(GameScreen tab) => CurrentGameScreen = tab;

    /// <summary>Opens the page for invitations, unless the player has left the league's page while waiting for the server.</summary>
    void HandleOnLeagueTeamJoined()
    {
        if (CurrentGameScreen == GameScreen.LeagueJoin)
            OpenScreen(GameScreen.LeagueInvite);
    }

    public void ShowPotionWheel() => OnPotionWheelVisibilityChanged.Raise(true);
    public void HidePotionWheel() => OnPotionWheelVisibilityChanged.Raise(false);

    /// <summary>Shows the ring of dots after a moment, so that it doesn't flash up whenever a screen opens, or hides it.</summary>
    public void SetWaitingSpinner(bool isShown)
    {
        if (WaitingSpinner.IsActiveSelf == isShown)
            return;
        WaitingSpinner.StopTweens();
        (WaitingSpinner.IsActiveSelf, WaitingSpinner.Alpha) = (isShown, 0);
        if (isShown)
            WaitingSpinner.FadeTo(1, 0.2f).After(0.3f);
    }

    /// <summary>Opens a web page, adding the player's identity to its address.</summary>
    public static void OpenWebviewer(string url) => WebPage.Open(NewsWebView.AddressFor(url));

    /// <summary>Opens a screen. If another screen is still opening, waits for that first.</summary>
    public void OpenScreen(GameScreen gameScreen, object? parameter = null, object? parameter2 = null) =>
        Run(OpenScreenTask(gameScreen, parameter, parameter2));

    public IEnumerator<Wait> OpenScreenTask(GameScreen gameScreen, object? parameter = null, object? parameter2 = null)
    {
        while (isOpeningScreen)
            yield return Wait.Frame;
        isOpeningScreen = true;
        try
        {
            Log.Debug($"OpenScreenTask {gameScreen}");
            // The tabs of the upgrade screen have their own values, but share one screen.
            if (UpgradeTabs.Have(gameScreen))
                (gameScreen, parameter, parameter2) = (GameScreen.Upgrades, gameScreen, parameter);
            if (IsOpen(gameScreen) && OnRefreshScreen.IsHeard)
            {
                OnRefreshScreen.Raise(gameScreen, parameter, parameter2);
                yield break;
            }
            CloseScreens();
            CurrentGameScreen = gameScreen;
            if (screens.TryGetValue(gameScreen, out var screen))
                yield return Wait.For(Run(Load(screen, parameter, parameter2)));
            else
                Show(gameScreen);
        }
        finally
        {
            isOpeningScreen = false;
        }
    }

    bool IsOpen(GameScreen gameScreen) =>
        gameScreen == CurrentGameScreen || gameScreen == GameScreen.Upgrades && UpgradeTabs.Have(CurrentGameScreen);

    IEnumerator<Wait> Load(ScreenScene screen, object? parameter, object? parameter2)
    {
        SetWaitingSpinner(true);
        veil.IsActiveSelf = !PanelMainScreen.IsShown;
        yield return Wait.For(Run(screen.Open(Object)));
        veil.IsActiveSelf = false;
        SetWaitingSpinner(false);
        PanelMainScreen.IsShown = screen.Panel == null;
        // If the screen couldn't be loaded, the main screen is shown instead.
        if (screen.Panel == null)
            CurrentGameScreen = GameScreen.MainScreen;
        (screen.Panel as IScreen)?.InitScreen(parameter, parameter2);
    }

    void Show(GameScreen gameScreen)
    {
        if (gameScreen is GameScreen.Loading or GameScreen.Waiting or GameScreen.Battle)
            PanelMainScreen.IsShown = false;
        else if (gameScreen != GameScreen.MainScreen)
            Log.Warning($"No Screen of type '{gameScreen}' found!");
        else if (GameController.Instance?.IsGamePointsFromOldSessionAvailable() == true)
            OpenScreen(GameScreen.Upgrades, GameScreen.TreasureChamber, true);
        else
        {
            PanelMainScreen.IsShown = true;
            Run(AskForName());
            Run(CelebrateLevel());
        }
    }

    public void CloseScreens()
    {
        foreach (var screen in screens.Values)
            screen.Close();
    }
}
