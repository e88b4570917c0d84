using System.Text.Json.Nodes;

namespace Skirmora;

// The room of a battle: its properties, and its players.
public sealed partial class NetworkController
{
    const string TierKey = "MatchMakingTier", HostKey = "Host", EventsKey = "AvailableEvents", ReadyKey = "Ready";

    /// <summary>
    /// The room's properties that never change, because they say what kind of battle it has, and those that change during the battle. Each new master
    /// deletes all others.
    /// </summary>
    static readonly string[] Facts = [TierKey, GameState.ModeKey, HostKey, RoomSeed.Key, EventsKey],
        Changing = [ReadyKey, RoomSeats.Key, RoomOptions.StartKey, LeaderboardController.WinnerKey];

    /// <summary>The player property that says whether the forge gives the army a goat.</summary>
    public const string GoatKey = "HasGoat";

    /// <summary>The emojis shown when players join and leave.</summary>
    const int Hello = 6, Goodbye = 7;

    /// <summary>Raised with the players of the room when somebody has joined, and on the master also when somebody has left.</summary>
    public static Signal<IReadOnlyList<RoomPlayer>> OnUpdatePlayersInRoom { get; } = new();

    /// <summary>Raised with a player and the number of an emoji to show.</summary>
    public static Signal<RoomPlayer, int> OnSendEmoji { get; } = new();

    /// <summary>The player's seat in the room; -1 if there is none.</summary>
    public int UsedSlot => RoomSeats.Find(Identifier.Of($"{Room.Local.Actor}"));

    /// <summary>Whether the lobby never lists the player's room, because it was opened for those who know its name.</summary>
    public static bool IsRoomSecret => Room.Name == InfluencersRoom;

    /// <summary>The room as this player found it: its seats, whether others could enter, and what kind of battle it has.</summary>
    (int Seats, bool IsOpen, Dictionary<string, Value> Facts) found = (0, false, []);

    string MapScene => MatchRules.Now.Map ?? $"{CurrentPlayScene}";

    /// <summary>Everybody can read the name, so it doesn't reveal who opened the room.</summary>
    static string CreateRoomName() => $"Room_{Guid.NewGuid()}_{Time.Utc.Ticks}";

    RoomOptions GetNewRoomOptions() => new()
    {
        MaxPlayers = RoomSize,
        IsOpen = !IsPrivateRoom,
        IsVisible = !IsPrivateRoom,
        ShownProperties = [HostKey, RoomOptions.StartKey, TierKey, GameState.ModeKey],
        // Set when the room is created, because other players can already find and join it while its map is loading.
        Properties = new Dictionary<string, Value>
        {
            [TierKey] = Player.Instance?.GetMatchMakingTier() ?? 0,
            [GameState.ModeKey] = (int)(GameState.Instance?.CurrentPlayMode ?? BattleMode),
            [HostKey] = Player.Instance?.PlayerName ?? "",
            [RoomSeed.Key] = RoomSeed.Draw(),
            [RoomSeats.Key] = RoomSeats.AllFree,
            [EventsKey] = DrawEvents(),
        },
    };

    /// <summary>The ids of the events that can happen in the match, such as [1,3], or null.</summary>
    static string DrawEvents()
    {
        EventController.Instance?.GenerateEventPoolForMatch();
        return EventController.Instance?.GetAvailableEventIds() is { Count: > 0 } events ? Json.Write(new JsonArray([.. events])) : "null";
    }

    void HandleOnJoined()
    {
        // A hostile player may have opened the room with hardly any seats, so that nobody's friends can follow, or with too many, which bots would fill.
        found = (Math.Min(Math.Max(Room.MaxPlayers, Balancing.Instance.MaxLowLevelPlayersPerRoomCount), Balancing.Instance.MaxPlayersPerRoomCount), Room.IsOpen,
            Room.Properties.All.Where(property => Facts.Contains(property.Key)).ToDictionary());
        if (!isStillJoinOrCreateRoom)
            return;
        isStillJoinOrCreateRoom = false;
        OnConnectToRoom.Raise();
        CallFriends();
        LookForCompany();
        Run(PrepareBattle());
    }

    void HandleOnLeft() => Stop(nameof(PrepareBattle));

    /// <summary>Waits until the room is ready. The master loads the map; if the master is lost, the next one does.</summary>
    IEnumerator<Wait> PrepareBattle()
    {
        if (GameState.Instance is { FitsRoom: false })
        {
            TurnAway();
            yield break;
        }
        var (patientUntil, isOwnMap) = (Time.Now + Multiplayer.PatienceWithMaster, false);
        while (!Room.Properties.All.ContainsKey(ReadyKey))
        {
            if (!Room.IsMaster && Time.Now < patientUntil)
            {
                yield return Wait.Seconds(0.1f);
                continue;
            }
            if (!Room.IsMaster)
            {
                OpenAnotherRoom();
                yield break;
            }
            isOwnMap |= !Room.HasMap;
            Room.LoadMap(MapScene);
            while (Room.IsLoading)
                yield return Wait.Frame;
            OpenRoom();
        }
        if (Enum.TryParse(Scenes.Current.Name, out PlayScene map))
            CurrentPlayScene = map;
        else if (Scenes.Current.Name != MapScene)
        {
            // The map couldn't be loaded.
            if (isOwnMap)
                Run(StopTryToConnectAndGoBackToMainScreen());
            else
                OpenAnotherRoom();
            yield break;
        }
        LogoAnimationCanvas.Instance?.StartLogoAnimationTimer();
        ShowArmy();
        IsComingBack = false;
        OnUpdatePlayersInRoom.Raise(Room.Players);
    }

    /// <summary>
    /// Called when the player can't take part in this room's battle. Players who wanted to join a friend are told so; all others are sent to another
    /// room.
    /// </summary>
    public void TurnAway()
    {
        if (wantedRoom != null)
            TurnBack();
        else
            OpenAnotherRoom();
    }

    static void OpenRoom()
    {
        var tier = Player.Instance?.GetMatchMakingTier() ?? 0;
        AnalyticsController.Instance?.SetUserProperty(
            "UserMatchMakingTier", tier < 10 ? "Beginner" : tier < 20 ? "Advanced" : "Professional");
        if (MatchRules.Now.IsWholeRound)
            UnitCreator.Instance?.FillRoomWithBots();
        Room.Properties[ReadyKey] = true;
    }

    /// <summary>Sends the others what they need to know about the player's army.</summary>
    void ShowArmy()
    {
        RoomName = Room.Name;
        found.Facts[ReadyKey] = true;
        if (Room.IsMaster)
            RoomSeats.SeatPlayers();
        Room.Local.Properties.Set(
        [
            .. GetArmyFactors().SerializeToHashtable(),
            new(GoatKey, UpgradeController.Instance?.HasGoatUpgrade() == true),
            new("NationLevel", Level.PlayerLevel),
            new("PrestigeLevel", Level.PrestigeLevel),
            new("Team", LeagueController.LeagueJoinedTeamId),
        ]);
        if (Json.Parse(Room.Properties.Get(EventsKey, ""), out _) is JsonArray { Count: > 0 } events)
            EventController.Instance?.SetAvailableEventsForRound([.. events.Select(id => id.AsInt())]);
    }

    /// <summary>The factors that the forge and the hero give the army.</summary>
    static ArmyUpgradeEffect GetArmyFactors()
    {
        var factors = UpgradeController.Instance?.GetActiveArmyUpgradEffects() ?? new(basic: true);
        if (Player.Instance?.CurrentNation?.GetCurrentHero() is { } hero)
            factors.Add(HeroSkillController.GetAvailableHeroUpgradeEffects(hero, Enums.SkillType.Passive));
        return factors;
    }

    /// <summary>Sets what others know about the player from the moment when they meet.</summary>
    static void UpdatePlayerProperties() => Client.LocalPlayer.Properties.Set(
    [
        new("level", Level.PlayerLevel),
        new("NationLevel", Level.PlayerLevel),
        new("PrestigeLevel", Level.PrestigeLevel),
        new("LeagueTeam", LeagueController.LeagueJoinedTeamId),
    ]);

    static void HandleOnUpgradeFinished(int nation, int upgrade) => UpdatePlayerProperties();

    static void HandleOnLevelUp(int level) => UpdatePlayerPropertiesInMenu();

    static void UpdatePlayerPropertiesInMenu()
    {
        if (!Room.IsJoined)
            UpdatePlayerProperties();
    }

    void HandleOnPlayerEntered(RoomPlayer player)
    {
        this.AnswerSoon(SeatPlayers);
        OnUpdatePlayersInRoom.Raise(Room.Players);
        OnSendEmoji.Raise(player, Hello);
    }

    void HandleOnMasterChanged(RoomPlayer master)
    {
        this.AnswerSoon(SeatPlayers);
        if (Room.IsMaster)
            PutRoomBack();
    }

    /// <summary>
    /// Called when the player becomes master. Puts the room back as they found it, because a hostile former master may have changed it so that nobody else could
    /// join or return. Once the round is decided, the room stays closed.
    /// </summary>
    void PutRoomBack()
    {
        // Properties that don't belong here could leave no space for those that do.
        foreach (var key in Room.Properties.All.Keys.Except([.. found.Facts.Keys, .. Changing]).ToArray())
            Room.Properties[key] = default;
        foreach (var (key, value) in found.Facts)
            if (Room.Properties[key] != value)
                Room.Properties[key] = value;
        if (LeaderboardController.Instance is not { IsDecided: true } && (Room.IsOpen, Room.MaxPlayers) != (found.IsOpen, found.Seats))
            Room.Change(found.IsOpen, Room.IsVisible, found.Seats);
    }

    static void SeatPlayers()
    {
        if (Room.IsMaster)
            RoomSeats.SeatPlayers();
    }

    void HandleOnPlayerLeft(RoomPlayer player)
    {
        this.AnswerSoon(SeatPlayers);
        OnSendEmoji.Raise(player, Goodbye);
        if (Room.IsFriend(player.UserId))
            departed.Add(player.UserId);
        if (!Room.IsMaster)
            return;
        Log.Debug($"### disconnected player: {player.Actor} - user id: {player.UserId}");
        OnUpdatePlayersInRoom.Raise(Room.Players);
    }
}
