namespace Skirmora;

/// <summary>Connects the player, joins and leaves battles, and handles lost connections and pauses.</summary>
public sealed partial class NetworkController : Component
{
    /// <summary>The maps, named like their scenes.</summary>
    public enum PlayScene
    {
        Level_01_VolcanoIsland,
        Level_02_MagicForest,
        Level_03_ThunderIsland,

        /// <summary>The map for training.</summary>
        SwarmPrototype_scene,
    }

    /// <summary>The settings key of the region that answers fastest.</summary>
    public const string BestRegionKey = "BestRegion";

    /// <summary>The names of the regions for online play. A region's code in the options is its index in this list.</summary>
    public static readonly string[] RegionNames = ["eu", "us"];

    /// <summary>Raised when a server has answered, and again when the player has entered the lobby.</summary>
    public static Signal OnConnectToLobby { get; } = new();

    /// <summary>Raised when the list of rooms has changed.</summary>
    public static Signal OnRoomListUpdate { get; } = new();

    /// <summary>Never raised: <see cref="Multiplayer.OnLineChanged"/> took its place.</summary>
    [Unused] public static Signal<bool> OnPlayerIsOffline { get; } = new();

    /// <summary>Raised on every peer when the match begins.</summary>
    public static Signal OnMatchStated { get; } = new();

    public static NetworkController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether the connection to the running match is lost.</summary>
    public bool IsConnectionLost => GameController.Instance is { CurrentMatch: MatchState.Running, WasCutOff: true };

    /// <summary>Whether battles are played against bots, in a room on this machine.</summary>
    public bool UseOfflineMode
    {
        get => Client.IsOffline;
        private set => Client.IsOffline = value;
    }

    public bool IsConnectionLatencyHigh => !UseOfflineMode && Client.Ping >= HighPingValue;

    static RoomClient Client => Multiplayer.Client;
    static CurrentRoom Room => Client.Room;
    static MatchState CurrentMatch => GameController.Instance?.CurrentMatch ?? MatchState.None;

    /// <summary>How things stand between the game and the servers that this player can use.</summary>
    public static Line Line => Instance is { DebugOfflineMode: true } || !Helpers.CanConnectToService() ? Line.Alone : Client.Line;

    /// <summary>
    /// Whether the battle can't begin before this player hears from others again. Alone among bots, only a broken connection counts: there is nothing to
    /// catch up with after the machine has hung.
    /// </summary>
    public static bool MustWaitForOthers => Room.IsBehind && (Room.Players.Count > 1 || Line == Line.Interrupted);

    /// <summary>The key of the text that explains why the player is offline.</summary>
    public static string WhyOffline =>
        !Helpers.IsUnderstoodOnline ? "Online.Language"
        : Multiplayer.IsOtherVersion ? "Online.OtherVersion"
        : Line == Line.Alone ? "Notice.Offline"
        : "Notice.Loading";

    /// <summary>The recent number of frames per second.</summary>
    public static float Fps => 1 / Time.UsualFrame;

    public bool IsLowFps() => Fps <= LowFpsValue;

    protected override void Created()
    {
        Instance = this;
        shared = Object.Get<NetworkView>()!.Shared;
        shared.Receive("GameStarted", From.Master, OnGameStarted);
        shared.Receive("SwitchToHost", From.Anybody, (RoomPlayer player) => GiveRoleTo(player));
    }

    protected override void Activated()
    {
        Hear(Multiplayer.OnLineChanged, HandleOnLineChanged);
        Hear(Multiplayer.OnConnected, HandleOnConnected);
        Hear(Multiplayer.OnDisconnected, HandleOnDisconnected);
        Hear(Multiplayer.OnLobbyEntered, HandleOnLobbyEntered);
        Hear(Multiplayer.OnRoomsChanged, HandleOnRoomsChanged);
        Hear(Multiplayer.OnEnterFailed, HandleOnEnterFailed);
        Hear(Multiplayer.OnFriendsFound, FilterFriends);
        Hear(Multiplayer.OnNewsCame, HandleOnNewsCame);
        Hear(Multiplayer.OnJoined, HandleOnJoined);
        Hear(Multiplayer.OnLeft, HandleOnLeft);
        Hear(Multiplayer.OnPlayerEntered, HandleOnPlayerEntered);
        Hear(Multiplayer.OnPlayerLeft, HandleOnPlayerLeft);
        Hear(Multiplayer.OnMasterChanged, HandleOnMasterChanged);
        Hear(SaveController.OnSaveGameLoaded, HandleOnSaveGameLoaded);
        Hear(UpgradeController.OnUpgradeFinished, HandleOnUpgradeFinished);
        Hear(Level.OnLevelUp, HandleOnLevelUp);
        Hear(LeagueController.OnLeagueTeamJoined, UpdatePlayerPropertiesInMenu);
        Hear(LeagueController.OnLeagueTeamsUpdated, UpdatePlayerPropertiesInMenu);
        Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);
        Hear(TimeController.OnTickAction, HandleOnTick);
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);
        Hear(PerformanceMonitorController.OnPerformanceViolation, HandleOnPerformanceViolation);
        Hear(LeaderboardController.OnRoundFinished, HandleOnRoundFinished);
        Hear(GameController.OnPrepareCancelGame, HandleOnPrepareCancelGame);
        Hear(GameController.OnCancelGame, HandleOnCancelGame);
    }

    /// <summary>The code for "fastest region", followed by the codes of all regions that have a server.</summary>
    public static List<int> Regions =>
        [OptionController.NoRegion, .. Enumerable.Range(0, RegionNames.Length).Where(code => Client.Regions.Any(region => region.Name == RegionNames[code]))];

    public static string NameOf(int region) => RegionNames.ElementAtOrDefault(region) ?? "none";

    public void SwitchToOfflineMode() => UseOfflineMode = true;

    /// <summary>Goes online or, if no server is to be expected, offline. Does nothing if the player is in a room, or may not leave the match.</summary>
    /// <param name="force">Whether the player wants a new connection, in another region or instead of the one on another machine.</param>
    public void ConnectToService(bool force)
    {
        if (!Room.IsJoined && MatchRules.Now.MayLeave)
            GoOnline(force);
    }

    void GoOnline(bool force = false)
    {
        if (force)
            Client.Disconnect();
        UseOfflineMode = Line == Line.Alone;
        if (!UseOfflineMode)
            Client.Connect("Skirmora", Version, RegionNames.ElementAtOrDefault(OptionController.Instance?.PreferedRegion ?? OptionController.NoRegion));
    }

    /// <summary>The server of the region that was fastest last time, otherwise the first server; null if there is none.</summary>
    public static Uri? UsualServer =>
        (Multiplayer.Regions.FirstOrDefault(region => region.Name == Settings.Text(BestRegionKey)) ?? Multiplayer.Regions.FirstOrDefault())?.Address;

    /// <summary>Only players with the same version and the same tuning numbers meet.</summary>
    public static string Version => $"{Helpers.GetBundleVersion()} {Balancing.Instance.Checksum}";

    [Unused] public static void DisconnectFromServer() => Client.Disconnect();

    void HandleOnSaveGameLoaded()
    {
        UpdatePlayerProperties();
        if (Client.Regions.Count > 0)
            ForgetLostRegions();
        ConnectToService(force: false);
        // If no server answers, the island behind the menu needn't change.
        CurrentPlayScene = NextPlayScene;
    }

    /// <summary>Deletes saved regions that no longer have a server, because they would keep the player offline.</summary>
    static void ForgetLostRegions()
    {
        if (!Client.Regions.Any(static region => region.Name == Settings.Text(BestRegionKey)))
            Settings.Delete(BestRegionKey);
        if (OptionController.Instance is { } options && !Regions.Contains(options.PreferedRegion))
            options.PreferedRegion = OptionController.NoRegion;
    }

    /// <summary>Remembers that the player agrees to play online in English, although the system uses another language.</summary>
    public static void PlayInEnglish()
    {
        Settings.SetBool(Helpers.PlaysInEnglishKey, true);
        Instance?.ConnectToService(force: false);
        Multiplayer.OnLineChanged.Raise();
    }

    void HandleOnConnected()
    {
        if (!UseOfflineMode && Client.Server?.Name is { } best && RegionNames.Contains(best))
            Settings.SetText(BestRegionKey, best);
        OnConnectToLobby.Raise();
    }

    static void HandleOnLobbyEntered() => OnConnectToLobby.Raise();

    static void HandleOnRoomsChanged() => OnRoomListUpdate.Raise();

    void HandleOnDisconnected(DisconnectCause cause)
    {
        Log.Debug($"OnConnectionFail: {cause}");
        if (cause == DisconnectCause.TakenOver)
            HandOver();
        switch (CurrentMatch)
        {
            case MatchState.Running:
                GameController.Instance?.WasCutOff = true;
                LiveMissionController.Instance?.StopLiveMission();
                GUIController.Instance?.ShowLostConnectionUI();
                // The window tells players that they keep their points, so save the points in case the program crashes.
                SaveController.Instance?.Save();
                break;
            case MatchState.Prepared when cause == DisconnectCause.TakenOver:
                GoHome();
                break;
            // The battle hasn't begun, so look for another one.
            case MatchState.Prepared when !isStillJoinOrCreateRoom:
                TurnAway();
                break;
            default:
                // In the menu, on the way into a battle, and after a match, the player isn't told.
                GoOnline();
                break;
        }
        TimeController.Instance?.StopBattleTimer();
    }

    void HandleOnTick()
    {
        ForgetOldInvitation();
        TellOfOtherMachine();
        HandleOnLineChanged();
    }

    /// <summary>Called every second, and when the line has changed. In the menu, goes online as soon as a server answers.</summary>
    void HandleOnLineChanged()
    {
        LookForCompany();
        var isInMenu = CurrentMatch == MatchState.None
            && MainUIController.Instance is { CurrentGameScreen: not (GameScreen.Loading or GameScreen.Waiting or GameScreen.Battle) };
        if (isInMenu && UseOfflineMode && !isStillJoinOrCreateRoom && Line == Line.Found)
            ConnectToService(force: false);
    }

    public void SendGameStartedRpc() => shared.Call("GameStarted", To.All);

    static void OnGameStarted()
    {
        OnMatchStated.Raise();
    }
}
