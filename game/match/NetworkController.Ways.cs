using PlayMode = Skirmora.GameState.PlayMode;

namespace Skirmora;

// The ways into a battle.
public sealed partial class NetworkController
{
    /// <summary>Seconds in which the screen is covered before a room is asked for.</summary>
    const float PauseBeforeRoom = 3, PauseAfterReconnect = 2.5f;

    /// <summary>A connection that isn't ready after so many seconds is made anew.</summary>
    const float Patience = 3;

    /// <summary>How many seconds a connection has to come, or to come back, before the battle is fought offline.</summary>
    const float PatienceWithSilence = 5;

    const string InfluencersRoom = "YouTuberRoom";

    /// <summary>The player is on the way into a battle, and not in a room yet.</summary>
    bool isStillJoinOrCreateRoom;

    /// <summary>Lasts until a room is asked for.</summary>
    Routine? way;

    /// <summary>Raised when a way into a battle begins, some seconds before there is a room.</summary>
    public static Signal OnPrepareToConnectToRoom { get; } = new();

    /// <summary>Raised when a room has been asked for.</summary>
    public static Signal OnConnectToRoom { get; } = new();

    /// <summary>The map of this battle or of the next one.</summary>
    public PlayScene CurrentPlayScene { get; set; }

    /// <summary>The map of the battle that the player could start now. Others decide online: it changes by the hour, the same for all.</summary>
    public PlayScene NextPlayScene =>
        (UseOfflineMode || !MayPlayOnline) && CurrentPlayScene != PlayScene.SwarmPrototype_scene ? CurrentPlayScene : GetMapOfTheHour();

    /// <summary>On the way back into the battle from which the player was cut off.</summary>
    public bool IsComingBack { get; private set; }

    /// <summary>The last battle's room; empty once the player has given it up.</summary>
    public string RoomName { get; private set; } = "";

    static PlayMode BattleMode => Balancing.Instance.IsEndless ? PlayMode.Endless : PlayMode.Battle;

    /// <summary>The player goes on with the same kind of match if others may open it, too, otherwise with a usual battle.</summary>
    static PlayMode NextMode => GameState.Instance is { CurrentPlayMode: var mode } && MatchRules.MayJoin(mode) ? mode : BattleMode;

    static byte RoomSize =>
        Player.IsLowLevelPlayer() ? Balancing.Instance.MaxLowLevelPlayersPerRoomCount : Balancing.Instance.MaxPlayersPerRoomCount;

    /// <summary>Starts a battle with whoever else is looking for one. One that runs is never dropped for it.</summary>
    public void StartBattle()
    {
        if (CurrentMatch == MatchState.Running)
            return;
        Log.Debug($"Map: {NextPlayScene}");
        SetOut(BattleMode, NextPlayScene, PauseBeforeRoom, () => EnterRoom(null, []));
    }

    /// <summary>The map on which everybody plays who starts in this hour.</summary>
    static PlayScene GetMapOfTheHour()
    {
        var time = TimeController.GetServerOrLocalUtcTime();
        return (PlayScene)((time.Hour + time.Day) % (int)PlayScene.SwarmPrototype_scene);
    }

    /// <summary>Plays on after a battle, on the same island if nobody else waits for one.</summary>
    public void LeaveAndJoinNewRoom() => SetOut(NextMode, CurrentPlayScene, PauseBeforeRoom, () => EnterRoom(null, []));

    /// <summary>Starts a match against bots on a small map.</summary>
    public void CreateTrainingRoom() => SetOut(PlayMode.Training, PlayScene.SwarmPrototype_scene, PauseBeforeRoom, () =>
    {
        UseOfflineMode = true;
        Client.Create(CreateRoomName(), GetNewRoomOptions());
    });

    /// <summary>Opens the battlefield of the tutorial, offline.</summary>
    public void CreateTutorialRoom()
    {
        isStillJoinOrCreateRoom = true;
        PlayerColors.ResetColorSlots();
        Client.Create(CreateRoomName(), GetNewRoomOptions() with { MaxPlayers = 1 });
        OnConnectToRoom.Raise();
    }

    /// <summary>Goes back into the battle from which the player was cut off, or to its result if there is no way back.</summary>
    public void TryToReconnect()
    {
        Log.Debug($"############ TryToReconnect - roomName: {RoomName}");
        GUIController.Instance?.DisablePanels(leaveGame: false);
        if (!MayPlayOnline)
        {
            GiveUpReconnect();
            if (!Helpers.CanConnectToService())
                UIFeedbackController.WhenLoaded(panels => panels.OpenRegionLock());
            return;
        }
        Connect();
        SetOut(NextMode, CurrentPlayScene, PauseAfterReconnect, () =>
        {
            if (UseOfflineMode)
                GiveUpReconnect();
            else
                Client.Join(RoomName);
        }, isComingBack: true);
    }

    /// <summary>
    /// There is no battle to be had in this room. Its master may be slow or hostile, so chance doesn't lead back there for a while. Who has come back
    /// into it keeps what the match had brought before.
    /// </summary>
    public void OpenAnotherRoom()
    {
        if (Client.LocalPlayer.Properties.Get(LeaderboardController.ComesBackKey, false))
        {
            GiveUpReconnect();
            return;
        }
        // Others have left it, too, and are as glad to meet somebody.
        Action askForRoom = Room.Avoid() ? () => EnterRoom(null, []) : () => CreateNewRoom([]);
        SetOut(NextMode, NextPlayScene, pause: 0, askForRoom);
    }

    void GiveUpReconnect()
    {
        IsComingBack = false;
        LogoAnimationCanvas.Instance?.HideClouds();
        GameController.Instance?.WasCutOff = true;
        GameController.Instance?.CancelGame(forceCancel: false, skipWaitingTime: false);
    }

    /// <summary>The room with this name, if the lobby lists it.</summary>
    public static RoomListing? GetRoomInfoByName(string name) => Client.Rooms.FirstOrDefault(room => room.Name == name);

    /// <summary>Begins a way into a battle, unless the player is on one already.</summary>
    void SetOut(PlayMode mode, PlayScene map, float pause, Action askForRoom, bool isComingBack = false, bool isFollowing = false)
    {
        if (isStillJoinOrCreateRoom)
            return;
        isStillJoinOrCreateRoom = true;
        IsComingBack = isComingBack;
        this.isFollowing = isFollowing;
        invitedPlayers = [];
        Client.LocalPlayer.Properties[LeaderboardController.ComesBackKey] = isComingBack;
        // What still waits belongs to the last battle.
        Cancel(LeaveRoom);
        Cancel(LoadEmptyScene);
        Client.LeaveRoom();
        GameState.Instance?.CurrentPlayMode = mode;
        CurrentPlayScene = map;
        OnPrepareToConnectToRoom.Raise();
        way = Run(GoToRoom(pause, askForRoom));
    }

    IEnumerator<Wait> GoToRoom(float pause, Action askForRoom)
    {
        yield return Wait.Seconds(pause);
        MissionController.Instance?.CheckCurrentMission();
        // Mostly the silence is short, or the connection is being made. Offline the player would miss the friends for a whole round.
        for (var patientUntil = Time.Now + PatienceWithSilence; (IsCutOff || Client.IsConnecting) && Time.Now < patientUntil;)
            yield return Wait.Seconds(0.1f);
        if (!UseOfflineMode && !(Client.IsConnected && Client.IsServerReachable))
            UseOfflineMode = true;
        var reconnectAt = Time.Now + Patience;
        // What the player has won on another machine comes before the battle, or there would be two states.
        while (!UseOfflineMode && CloudSave.MayReplaceState && Time.Now < reconnectAt)
            yield return Wait.Frame;
        while (!Client.IsReady)
        {
            if (Time.Now > reconnectAt)
            {
                reconnectAt = double.PositiveInfinity;
                Client.Reconnect();
            }
            yield return Wait.Seconds(0.2f);
        }
        // Only now it is known whether the match is played offline.
        GameController.Instance?.RestartGame();
        PlayerColors.ResetColorSlots();
        IsConnectionLost = false;
        askForRoom();
        OnConnectToRoom.Raise();
    }

    void EnterRoom(string? room, IReadOnlyList<PlayerData> invitedPlayers)
    {
        if (room != null && UseOfflineMode)
            TurnBack();
        else if (UseOfflineMode || invitedPlayers.Count > 0)
            CreateNewRoom(invitedPlayers);
        else if (room != null)
            Client.Join(room);
        else if (OverrideJoinThisRoom != "")
            Client.JoinOrCreate($"Room_{OverrideJoinThisRoom}", GetNewRoomOptions());
        else if (Balancing.Instance.LeagueYoutuberUserIDs.Contains(GameState.Instance?.UserIdFromServer))
            Client.JoinOrCreate(InfluencersRoom, GetNewRoomOptions() with { IsVisible = false });
        else
            Client.JoinRandom(CreateRoomName(), GetNewRoomOptions(), TierKey, GameState.ModeKey);
    }

    void CreateNewRoom(IReadOnlyList<PlayerData> invitedPlayers)
    {
        this.invitedPlayers = invitedPlayers;
        Client.Create(CreateRoomName(), GetNewRoomOptions());
    }

    void HandleOnEnterFailed(EnterFailure failure)
    {
        if (!isStillJoinOrCreateRoom)
            return;
        if (IsComingBack)
            GiveUpReconnect();
        else if (isFollowing)
            TurnBack();
        else
            CreateNewRoom([]);
    }
}
