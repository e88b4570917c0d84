using PlayMode = Skirmora.GameState.PlayMode;

namespace Skirmora;

// The different ways to join a battle.
public sealed partial class NetworkController
{
    /// <summary>Seconds between covering the screen and asking for a room.</summary>
    const float PauseBeforeRoom = 3, PauseAfterReconnect = 2.5f;

    /// <summary>How many seconds the battle waits for the player's progress on other machines.</summary>
    const float PatienceWithProgress = 3;

    /// <summary>
    /// How many seconds players look for a room with a battle before they fight bots. A server may be hostile, and a connection may keep breaking.
    /// </summary>
    const float PatienceWithRooms = 120;

    /// <summary>How long players can read that they will fight alone.</summary>
    const float SecondsToRead = 2;

    /// <summary>The lobby never lists this room.</summary>
    const string InfluencersRoom = "YouTuberRoom";

    /// <summary>Whether the player is joining a battle, but isn't in a room yet.</summary>
    bool isStillJoinOrCreateRoom;

    /// <summary>The routine that connects and then asks for a room.</summary>
    Routine? way;

    /// <summary>Raised when the player starts joining a battle, some seconds before there is a room.</summary>
    public static Signal OnPrepareToConnectToRoom { get; } = new();

    /// <summary>Raised when the player has entered a room.</summary>
    public static Signal OnConnectToRoom { get; } = new();

    /// <summary>Raised with the key of a text when the player has to wait for a server, and again when the waiting is over.</summary>
    public static Signal<string> OnWaiting { get; } = new();

    /// <summary>The map of the current or next battle.</summary>
    public PlayScene CurrentPlayScene { get; set; }

    /// <summary>The map that would be used if a battle started now. Online, it is the same for everybody and changes every hour.</summary>
    public PlayScene NextPlayScene =>
        Line == Line.Alone && CurrentPlayScene != PlayScene.SwarmPrototype_scene ? CurrentPlayScene : GetMapOfTheHour();

    /// <summary>Whether the player is returning to the battle from which they were cut off.</summary>
    public bool IsComingBack { get; private set; }

    /// <summary>The last battle's room; empty once the player has left for good.</summary>
    public string RoomName { get; private set; } = "";

    /// <summary>Whether the player has to choose between two saved games.</summary>
    static bool MustChoose => SaveController.Instance is { MustChoose: true };

    static PlayMode BattleMode => Balancing.Instance.IsEndless ? PlayMode.Endless : PlayMode.Battle;

    /// <summary>The mode of the player's next match: the current mode if strangers can meet in it, otherwise a normal battle.</summary>
    static PlayMode NextMode => GameState.Instance is { CurrentPlayMode: var mode } && MatchRules.MayJoin(mode) ? mode : BattleMode;

    static byte RoomSize =>
        Player.IsLowLevelPlayer() ? Balancing.Instance.MaxLowLevelPlayersPerRoomCount : Balancing.Instance.MaxPlayersPerRoomCount;

    /// <summary>Starts a battle with others who are looking for one, unless a battle is already running.</summary>
    public void StartBattle()
    {
        if (CurrentMatch == MatchState.Running)
            return;
        Log.Debug($"Map: {NextPlayScene}");
        SetOut(BattleMode, NextPlayScene, PauseBeforeRoom, () => EnterRoom(null, []));
    }

    /// <summary>The map of all battles that start in this hour.</summary>
    static PlayScene GetMapOfTheHour()
    {
        var time = TimeController.GetServerOrLocalUtcTime();
        return (PlayScene)((time.Hour + time.Day) % (int)PlayScene.SwarmPrototype_scene);
    }

    /// <summary>Starts the next battle after one has ended. If no open room is found, a new one with the same map is created.</summary>
    [Unused] public void LeaveAndJoinNewRoom() => SetOut(NextMode, CurrentPlayScene, PauseBeforeRoom, () => EnterRoom(null, []));

    /// <summary>Starts a match against bots on a small map.</summary>
    [Unused]
    public void CreateTrainingRoom() =>
        SetOut(PlayMode.Training, PlayScene.SwarmPrototype_scene, PauseBeforeRoom, CreateNewRoom);

    /// <summary>Opens the battlefield of the tutorial, offline.</summary>
    public void CreateTutorialRoom()
    {
        isStillJoinOrCreateRoom = true;
        PlayerColors.ResetColorSlots();
        Client.Create(CreateRoomName(), GetNewRoomOptions() with { MaxPlayers = 1 });
    }

    /// <summary>Returns to the battle from which the player was cut off, or to its result if that is impossible.</summary>
    public void TryToReconnect()
    {
        Log.Debug($"############ TryToReconnect - roomName: {RoomName}");
        GUIController.Instance?.DisablePanels(leaveGame: false);
        if (Line != Line.Found)
        {
            GiveUpReconnect();
            if (!Helpers.CanConnectToService())
                UIFeedbackController.Instance?.OpenRegionLock();
            return;
        }
        GoOnline(force: true);
        SetOut(NextMode, CurrentPlayScene, PauseAfterReconnect, () =>
        {
            if (UseOfflineMode)
                GiveUpReconnect();
            else
                Client.Join(RoomName);
        }, isComingBack: true);
    }

    /// <summary>
    /// Called when the battle in this room can't be played. The master may be slow or hostile, so the player isn't matched with this room for a
    /// while. Players who were returning to the match keep the rewards that they had earned in it.
    /// </summary>
    public void OpenAnotherRoom()
    {
        if (Client.LocalPlayer.Properties.Get(LeaderboardController.ComesBackKey, false))
        {
            GiveUpReconnect();
            return;
        }
        // The others have probably left this room, too, and may be in another open one. After several bad rooms, open a new one. A room that was lost
        // with the connection isn't to blame.
        Action askForRoom = !Room.IsJoined || Room.Avoid() ? () => EnterRoom(null, []) : CreateNewRoom;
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

    /// <summary>Starts joining a battle, unless the player is already joining one.</summary>
    void SetOut(PlayMode mode, PlayScene map, float pause, Action askForRoom, bool isComingBack = false, string? wantedRoom = null)
    {
        if (isStillJoinOrCreateRoom)
            return;
        isStillJoinOrCreateRoom = true;
        if (CurrentMatch != MatchState.Prepared)
        {
            setOutAt = Time.Now;
            departed.Clear();
        }
        IsComingBack = isComingBack;
        this.wantedRoom = wantedRoom;
        invitedPlayers = [];
        Client.LocalPlayer.Properties[LeaderboardController.ComesBackKey] = isComingBack;
        way?.Stop();
        // These delayed calls were meant for the last battle, and would take the player out of the new one.
        Cancel(LeaveRoom);
        Cancel(LoadEmptyScene);
        Client.LeaveRoom();
        GameState.Instance?.CurrentPlayMode = mode;
        CurrentPlayScene = map;
        OnPrepareToConnectToRoom.Raise();
        way = Run(GoToRoom(pause, askForRoom));
    }

    /// <summary>Asks for a room. If the connection breaks before the player is in it, starts over.</summary>
    IEnumerator<Wait> GoToRoom(float pause, Action askForRoom)
    {
        if (MatchRules.Now.MayStrangersOpen && Time.Now < setOutAt + PatienceWithRooms)
            GoOnline();
        else
            UseOfflineMode = true;
        // Players who set out without a server have seen that on the main screen.
        var isAlone = UseOfflineMode;
        yield return Wait.Seconds(pause);
        MissionController.Instance?.CheckCurrentMission();
        while (isStillJoinOrCreateRoom)
        {
            if (!Client.IsReady || UseOfflineMode != isAlone)
            {
                OnWaiting.Raise("Battle.Waiting");
                while (!Client.IsReady)
                    yield return Wait.Frame;
                isAlone = UseOfflineMode;
                OnWaiting.Raise(isAlone ? "Notice.Offline" : "EmptySpace");
                if (isAlone)
                    yield return Wait.Seconds(SecondsToRead);
            }
            // Load progress from another machine before the battle, or the two saved games would diverge.
            for (var patientUntil = Time.Now + PatienceWithProgress; !UseOfflineMode && CloudSave.MayReplaceState && !MustChoose && Time.Now < patientUntil;)
                yield return Wait.Frame;
            // The connection may have broken in the meantime.
            if (!Client.IsReady)
                continue;
            // Reset the match only now that it is clear whether it is played offline.
            GameController.Instance?.RestartGame();
            PlayerColors.ResetColorSlots();
            askForRoom();
            do
                yield return Wait.Seconds(0.1f);
            while (isStillJoinOrCreateRoom && (Room.IsEntering || Room.IsLoading));
        }
    }

    /// <param name="room">The room to join; null for any.</param>
    /// <param name="invitedPlayers">The friends to invite to the room. Without a room to join, a new one is opened for them.</param>
    void EnterRoom(string? room, IReadOnlyList<PlayerData> invitedPlayers)
    {
        this.invitedPlayers = invitedPlayers;
        // An invitation leads to its room once.
        if (invitation?.Room == room)
            invitation = null;
        if (UseOfflineMode && wantedRoom != null)
            TurnBack();
        // Only the player can say which saved game to continue with, and the main screen asks. But friends who are waiting come first.
        else if (MustChoose && (UseOfflineMode || room == null && invitedPlayers.Count == 0))
            GoHome();
        else if (UseOfflineMode)
            CreateNewRoom();
        else if (room != null)
            Client.Join(room);
        else if (invitedPlayers.Count > 0)
            CreateNewRoom();
        else if (OverrideJoinThisRoom != "")
            Client.JoinOrCreate($"Room_{OverrideJoinThisRoom}", GetNewRoomOptions());
        else if (Balancing.Instance.LeagueYoutuberUserIDs.Contains(GameState.Instance?.UserIdFromServer))
            Client.JoinOrCreate(InfluencersRoom, GetNewRoomOptions() with { IsVisible = false });
        else
            Client.JoinRandom(CreateRoomName(), GetNewRoomOptions(), TierKey, GameState.ModeKey);
    }

    void CreateNewRoom() => Client.Create(CreateRoomName(), GetNewRoomOptions());

    void HandleOnEnterFailed(EnterFailure failure)
    {
        if (!isStillJoinOrCreateRoom)
            return;
        if (IsComingBack)
            GiveUpReconnect();
        else if (wantedRoom != null && failure == EnterFailure.NoSuchRoom && invitedPlayers is [var friend])
        {
            way?.Stop();
            way = Run(FollowOn(friend));
        }
        else if (wantedRoom != null)
            TurnBack();
        else
            CreateNewRoom();
    }
}
