using MatchState = Skirmora.GameController.MatchState;

namespace Skirmora;

/// <summary>Leads the player online, into battles and out of them, and copes with lost connections and pauses on the way.</summary>
public sealed partial class NetworkController : Component
{
    /// <summary>The maps, named like their scenes.</summary>
    public enum PlayScene
    {
        Level_01_VolcanoIsland,
        Level_02_MagicForest,
        Level_03_ThunderIsland,

        /// <summary>For training.</summary>
        SwarmPrototype_scene,
    }

    /// <summary>Where the settings remember the region that answers fastest.</summary>
    public const string BestRegionKey = "BestRegion";

    /// <summary>The names of the regions by their codes in the options; one code stands for none.</summary>
    static readonly string?[] RegionNames = ["eu", "us", "asia", "jp", null, "au", "usw", "sa", "cae", "kr", "in"];

    /// <summary>Raised when a server has answered, and again when the player has come to where rooms are found.</summary>
    public static event Action? OnConnectToLobby;

    /// <summary>Raised when there are other rooms to be found than before.</summary>
    public static event Action? OnRoomListUpdate;

    /// <summary>Raised with whether the player plays without other people.</summary>
    public static event Action<bool>? OnPlayerIsOffline;

    /// <summary>Raised on every peer when the match begins.</summary>
    public static event Action? OnMatchStated;

    public static NetworkController? Instance { get => field.OrNone(); private set; }

    /// <summary>The connection broke, and there is no other yet.</summary>
    public bool IsConnectionLost { get; private set; }

    /// <summary>Battles are played against bots, in a room of this machine.</summary>
    public bool UseOfflineMode
    {
        get => Client.IsOffline;
        private set
        {
            Client.IsOffline = value;
            OnPlayerIsOffline?.Invoke(value);
        }
    }

    public bool IsConnectionLatencyHigh => !UseOfflineMode && Client.Ping >= HighPingValue;

    static RoomClient Client => Multiplayer.Client;
    static CurrentRoom Room => Client.Room;
    static MatchState CurrentMatch => GameController.Instance?.CurrentMatch ?? MatchState.None;

    /// <summary>Whether a server for this player answers.</summary>
    public static bool MayPlayOnline =>
        Instance is not { DebugOfflineMode: true } && Helpers.CanConnectToService() && Client.IsServerReachable;

    /// <summary>The connection is broken, but may still come back.</summary>
    public static bool IsCutOff => Client is { IsConnected: true, IsServerReachable: false, IsOffline: false };

    /// <summary>Frames a second, as they have come lately.</summary>
    public static float Fps => 1 / Time.UsualFrame;

    public bool IsLowFps() => Fps <= LowFpsValue;

    protected override void Created()
    {
        Instance = this;
        shared = Object.Get<NetworkView>()!.Shared;
        shared.Receive("GameStarted", From.Master, OnGameStarted);
    }

    protected override void Activated()
    {
        Client.Connected += HandleOnConnected;
        Client.Disconnected += HandleOnDisconnected;
        Client.LobbyEntered += HandleOnLobbyEntered;
        Client.RoomsChanged += HandleOnRoomsChanged;
        Client.EnterFailed += HandleOnEnterFailed;
        Room.Joined += HandleOnJoined;
        Room.Left += HandleOnLeft;
        Room.PlayerEntered += HandleOnPlayerEntered;
        Room.PlayerLeft += HandleOnPlayerLeft;
        SaveController.OnSaveGameLoaded += HandleOnSaveGameLoaded;
        UpgradeController.OnUpgradeFinished += HandleOnUpgradeFinished;
        Level.OnLevelUp += HandleOnLevelUp;
        MainUIController.OnGameScreenChanged += HandleOnGameScreenChanged;
        TimeController.OnTickAction += HandleOnTick;
        LogoAnimationCanvas.OnMatchCountdownEnded += HandleOnMatchCountdownEnded;
        PerformanceMonitorController.OnPerformanceViolation += HandleOnPerformanceViolation;
        LeaderboardController.OnRoundFinished += HandleOnRoundFinished;
        GameController.OnPrepareCancelGame += HandleOnPrepareCancelGame;
        GameController.OnCancelGame += HandleOnCancelGame;
    }

    protected override void Deactivated()
    {
        Client.Connected -= HandleOnConnected;
        Client.Disconnected -= HandleOnDisconnected;
        Client.LobbyEntered -= HandleOnLobbyEntered;
        Client.RoomsChanged -= HandleOnRoomsChanged;
        Client.EnterFailed -= HandleOnEnterFailed;
        Room.Joined -= HandleOnJoined;
        Room.Left -= HandleOnLeft;
        Room.PlayerEntered -= HandleOnPlayerEntered;
        Room.PlayerLeft -= HandleOnPlayerLeft;
        SaveController.OnSaveGameLoaded -= HandleOnSaveGameLoaded;
        UpgradeController.OnUpgradeFinished -= HandleOnUpgradeFinished;
        Level.OnLevelUp -= HandleOnLevelUp;
        MainUIController.OnGameScreenChanged -= HandleOnGameScreenChanged;
        TimeController.OnTickAction -= HandleOnTick;
        LogoAnimationCanvas.OnMatchCountdownEnded -= HandleOnMatchCountdownEnded;
        PerformanceMonitorController.OnPerformanceViolation -= HandleOnPerformanceViolation;
        LeaderboardController.OnRoundFinished -= HandleOnRoundFinished;
        GameController.OnPrepareCancelGame -= HandleOnPrepareCancelGame;
        GameController.OnCancelGame -= HandleOnCancelGame;
    }

    public void SwitchToOfflineMode() => UseOfflineMode = true;

    /// <summary>Goes online if a server answers, else offline. A player in a room stays there.</summary>
    /// <param name="force">Connects anew, because the region has changed.</param>
    public void ConnectToService(bool force)
    {
        if (TutorialController.IsInTutorial || Room.IsJoined)
            return;
        UseOfflineMode = !MayPlayOnline;
        if (!UseOfflineMode && (force || !Client.IsConnected))
            Connect();
    }

    /// <summary>Only players of the same version meet, and developers try their builds apart from all others.</summary>
    void Connect() => Client.Connect(
        DebugController.IsDebugBuild && !IsUseProductionService ? "Skirmora for developers" : "Skirmora", Helpers.GetBundleVersion(),
        RegionNames.ElementAtOrDefault(OptionController.Instance?.PreferedRegion ?? OptionController.NoRegion));

    public static void DisconnectFromServer() => Client.Disconnect();

    void HandleOnSaveGameLoaded()
    {
        UpdatePlayerProperties();
        ConnectToService(force: false);
    }

    void HandleOnConnected()
    {
        if (!UseOfflineMode && Client.BestRegion is { } best && RegionNames.Contains(best))
            Settings.SetText(BestRegionKey, best);
        OnConnectToLobby?.Invoke();
    }

    void HandleOnLobbyEntered()
    {
        // Offline the player is the only one there.
        if (!UseOfflineMode)
            IsConnectionLost = false;
        OnConnectToLobby?.Invoke();
    }

    static void HandleOnRoomsChanged() => OnRoomListUpdate?.Invoke();

    void HandleOnDisconnected(DisconnectCause cause)
    {
        if (cause == DisconnectCause.Asked)
            return;
        DebugController.Log($"OnConnectionFail: {cause}");
        switch (CurrentMatch)
        {
            case MatchState.Running:
                GameController.Instance?.WasCutOff = true;
                LiveMissionController.Instance?.StopLiveMission();
                GUIController.Instance?.ShowLostConnectionUI();
                break;
            case MatchState.Prepared when way is { IsOver: true }:
                StopAll();
                Run(StopTryToConnectAndGoBackToMainScreen());
                break;
            default:
                // In the menu, before a room is asked for, and at the end of a match the player needn't notice.
                UseOfflineMode = true;
                break;
        }
        TimeController.Instance?.StopBattleTimer();
        IsConnectionLost = true;
    }

    /// <summary>A server may come within reach while the player looks at the main screen.</summary>
    void HandleOnTick()
    {
        var isAtMainScreen = MainUIController.Instance is { CurrentGameScreen: GameScreen.MainScreen };
        if (isAtMainScreen && UseOfflineMode && !isStillJoinOrCreateRoom && MayPlayOnline)
            ConnectToService(force: false);
    }

    public void SendGameStartedRpc() => shared.Call("GameStarted", To.All);

    static void OnGameStarted()
    {
        TimeController.Instance?.IsGameRunning = true;
        OnMatchStated?.Invoke();
    }
}
