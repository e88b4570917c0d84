using System.Text.Json.Nodes;

namespace Skirmora;

// The room of a battle: what it tells about itself, and who is in it.
public sealed partial class NetworkController
{
    const string TierKey = "MatchMakingTier", EndlessKey = "EndlessMode", EventsKey = "AvailableEvents", ReadyKey = "Ready";

    /// <summary>In this step of the tutorial the battle goes on without a new countdown. Bots come only after it.</summary>
    const int StepWithoutCountdown = 5;

    /// <summary>Reactions that are shown for players who come and go.</summary>
    const int Hello = 6, Goodbye = 7;

    /// <summary>Raised with the players of the room when somebody has come, and on the master also when somebody has gone.</summary>
    public static Signal<IReadOnlyList<RoomPlayer>> OnUpdatePlayersInRoom { get; } = new();

    /// <summary>Raised with a player and the number of a reaction.</summary>
    public static Signal<RoomPlayer, int> OnSendEmoji { get; } = new();

    /// <summary>The player's seat in the room; -1 before the first one.</summary>
    public int UsedSlot { get; private set; } = -1;

    string MapScene => GameState.Instance is not { CurrentPlayMode: GameState.PlayMode.Tutorial } ? CurrentPlayScene.ToString()
        : TutorialController.Step == 0 ? "Tutorial" : "Tutorial_02";

    /// <summary>Everybody can read the name, so it doesn't tell who has opened the room.</summary>
    static string CreateRoomName() => $"Room_{Guid.NewGuid()}_{Time.Utc.Ticks}";

    RoomOptions GetNewRoomOptions() => new()
    {
        MaxPlayers = RoomSize,
        IsOpen = !IsPrivateRoom,
        IsVisible = !IsPrivateRoom,
        ShownProperties = ["Host", TimeController.RoundStartKey, TierKey, EndlessKey],
        // Who looks for a room at the same moment finds this one, though its map is still on the way.
        Properties = new Dictionary<string, Value>
        {
            [TierKey] = Player.Instance?.GetMatchMakingTier() ?? 0,
            [EndlessKey] = Balancing.Instance.IsEndless,
            ["Host"] = Player.Instance?.PlayerName ?? "",
            [RoomSeed.Key] = RoomSeed.Draw(),
            [RoomSeats.Key] = RoomSeats.AllFree,
            [EventsKey] = DrawEvents(),
        },
    };

    /// <summary>The numbers of the events that the match may have, such as [1,3], or null.</summary>
    static string DrawEvents()
    {
        EventController.Instance?.GenerateEventPoolForMatch();
        return EventController.Instance?.GetAvailableEventIds() is { Count: > 0 } events ? Json.Write(new JsonArray([.. events])) : "null";
    }

    void HandleOnJoined()
    {
        if (!isStillJoinOrCreateRoom)
            return;
        isStillJoinOrCreateRoom = false;
        Run(PrepareBattle());
    }

    void HandleOnLeft() => Stop(nameof(PrepareBattle));

    /// <summary>The room is ready once it has a map. The master makes it so, or the next one if it is lost meanwhile.</summary>
    IEnumerator<Wait> PrepareBattle()
    {
        while (!Room.Properties.All.ContainsKey(ReadyKey))
        {
            if (!Room.IsMaster)
            {
                yield return Wait.Seconds(0.1f);
                continue;
            }
            Room.LoadMap(MapScene);
            while (Room.IsLoading)
                yield return Wait.Frame;
            OpenRoom();
        }
        if (Enum.TryParse(Scenes.Current.Name, out PlayScene map))
            CurrentPlayScene = map;
        else if (!TutorialController.IsInTutorial)
        {
            // The map couldn't be loaded.
            Run(StopTryToConnectAndGoBackToMainScreen());
            yield break;
        }
        StartCountdown();
        TakeSeat();
        TakeUpScore();
        OnUpdatePlayersInRoom.Raise(Room.Players);
    }

    static void OpenRoom()
    {
        var tier = Player.Instance?.GetMatchMakingTier() ?? 0;
        AnalyticsController.Instance?.SetUserProperty(
            "UserMatchMakingTier", tier < 10 ? "Beginner" : tier < 20 ? "Advanced" : "Professional");
        if (TutorialController.Step > StepWithoutCountdown)
            UnitCreator.Instance?.FillRoomWithBots();
        Room.Properties[ReadyKey] = true;
    }

    static void StartCountdown()
    {
        if (TutorialController.Step != StepWithoutCountdown)
            LogoAnimationCanvas.Instance?.StartLogoAnimationTimer();
        if (TutorialController.Step < StepWithoutCountdown)
            CameraController.Instance?.Reset();
    }

    /// <summary>Takes a seat, and tells the others what they must know of the player's army.</summary>
    void TakeSeat()
    {
        RoomName = Room.Name;
        var own = Room.Local.Properties;
        RoomSeats.Take(Room.Local.Actor, seat =>
        {
            UsedSlot = seat;
            own["ColorSlot"] = seat;
        });
        own.Set(
        [
            .. GetArmyFactors().SerializeToHashtable(),
            new("NationLevel", Level.PlayerLevel),
            new("PrestigeLevel", Level.PrestigeLevel),
            new("Team", LeagueController.LeagueJoinedTeamId),
        ]);
        if (Json.Parse(Room.Properties.Get(EventsKey, ""), out _) is JsonArray { Count: > 0 } events)
            EventController.Instance?.SetAvailableEventsForRound([.. events.Select(id => id.AsInt())]);
    }

    /// <summary>The others have forgotten who was gone for long.</summary>
    void TakeUpScore()
    {
        if (IsComingBack && GameController.Instance is { } match)
            LeaderboardController.Instance?.AddScoreToPlayer(
                Room.Local.Actor, Room.Local.UserId, (int)match.GamePoints, match.Kills, match.Deaths, 0,
                LeaderboardController.PointIncreaseSource.LiveMission);
        IsComingBack = false;
    }

    /// <summary>What the forge and the hero make of the army.</summary>
    static ArmyUpgradeEffect GetArmyFactors()
    {
        var factors = UpgradeController.Instance?.GetActiveArmyUpgradEffects() ?? new(basic: true);
        if (Player.Instance?.CurrentNation?.GetCurrentHero() is { } hero)
            factors.Add(HeroSkillController.GetAvailableHeroUpgradeEffects(hero, Enums.SkillType.Passive));
        return factors;
    }

    static void UpdatePlayerProperties() => Client.LocalPlayer.Properties["level"] = Level.PlayerLevel;

    static void HandleOnUpgradeFinished(int nation, int upgrade) => UpdatePlayerProperties();

    static void HandleOnLevelUp(int level)
    {
        if (!Room.IsJoined)
            UpdatePlayerProperties();
    }

    static void HandleOnPlayerEntered(RoomPlayer player)
    {
        OnUpdatePlayersInRoom.Raise(Room.Players);
        OnSendEmoji.Raise(player, Hello);
    }

    static void HandleOnPlayerLeft(RoomPlayer player)
    {
        OnSendEmoji.Raise(player, Goodbye);
        if (!Room.IsMaster)
            return;
        Log.Debug($"### disconnected player: {player.Actor} - user id: {player.UserId}");
        RoomSeats.Replace($"{player.Actor}", RoomSeats.Free);
        OnUpdatePlayersInRoom.Raise(Room.Players);
    }
}
