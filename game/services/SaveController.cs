using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Loads and saves the data of all controllers. The order is fixed, because some need data that others have loaded.</summary>
public sealed partial class SaveController : Component
{
    const float SecondsBeforeLoad = 0.5f;
    const string PlayedTimeKey = "PlayedTime";

    /// <summary>What the version that last saved on this machine didn't know.</summary>
    const string NewerKey = "NewerContent";

    /// <summary>The pause between two attempts to register the player on the server.</summary>
    const float SecondsBetweenTries = 30;

    /// <summary>How long a save may block a battle if the disk is busy.</summary>
    static readonly TimeSpan PatienceInBattle = TimeSpan.FromMilliseconds(50);

    /// <summary>Each line says to whom the data belongs: to the player, to this machine, or to the server on which the player is.</summary>
    static readonly SavedPart[] Parts =
    [
        OfPlayer("PlayerData", record => Player.Instance?.LoadValues(record), () => Player.Instance?.SaveValues(),
            Count("Gold", "Rubies", "Globes", "XP", "Level", "PrestigeLevel")),
        OfServer("Name", record => Player.Instance?.LoadName(record), () => Player.Instance?.SaveName()),
        OfPlayer("HeroData", record => Player.Instance?.LoadHeroes(record), () => Player.Instance?.SaveHeroes()),
        OfPlayer("UpgradeData", record => UpgradeController.Instance?.LoadValues(record), () => UpgradeController.Instance?.SaveValues()),
        OfPlayer("IabData", record => IABController.Instance?.LoadValues(record), () => IABController.Instance?.SaveValues(), IABController.ListOwned),
        OfPlayer("BuffData", record => BuffController.Instance?.LoadValues(record), () => BuffController.Instance?.SaveValues(), BuffController.ListOwned),
        OfPlayer("MissionData", record => MissionController.Instance?.LoadValues(record), () => MissionController.Instance?.SaveValues(), MissionController.ListOwned),
        OfMachine("ServerCommunicationData", () => ServerCommunicationController.Instance?.LoadValues(), () => ServerCommunicationController.Instance?.SaveValues()),
        OfMachine("GameState", () => GameState.Instance?.LoadValues(), () => GameState.Instance?.SaveValues()),
        OfPlayer("PlayerStatsData", record => PlayerStats.Instance?.LoadValues(record), () => PlayerStats.Instance?.SaveValues()),
        OfPlayer("TutorialData", record => TutorialController.Instance?.LoadValues(record), () => TutorialController.Instance?.SaveValues(),
            Count(TutorialController.StepKey, TutorialController.HeroTutorialKey)),
        OfPlayer("OptionData", record => OptionController.Instance?.LoadValues(record), () => OptionController.Instance?.SaveValues()),
        OfMachine("Graphics", () => OptionController.Instance?.LoadGraphics(), () => OptionController.Instance?.SaveGraphics()),
        OfPlayer(OptionController.StartsSection, OptionController.LoadStarts, OptionController.SaveStarts),
        OfServer("Region", record => OptionController.Instance?.LoadRegion(record), () => OptionController.Instance?.SaveRegion()),
        OfServer("AppOfTheDayData", record => AppOfTheDayController.Instance?.LoadValues(record), () => AppOfTheDayController.Instance?.SaveValues()),
        OfPlayer("PlayerOfferData", record => PlayerOfferController.Instance?.LoadValues(record), () => PlayerOfferController.Instance?.SaveValues(),
            Count("DailyRewardRewardedDay")),
        OfPlayer("PreOfferWallData", record => PreOfferwallController.Instance?.LoadValues(record), () => PreOfferwallController.Instance?.SaveValues()),
        OfPlayer("ShareData", record => ShareController.Instance?.LoadValues(record), () => ShareController.Instance?.SaveValues()),
        OfServer("Inviter", record => AdjustIoController.Instance?.LoadValues(record), () => AdjustIoController.Instance?.SaveValues()),
        OfPlayer("TreasureChamberData", record => TreasureChestController.Instance?.LoadValues(record), () => TreasureChestController.Instance?.SaveValues(),
            TreasureChestController.ListOwned),
        OfPlayer("MysteryChestData", record => MysteryChestController.Instance?.LoadValues(record), () => MysteryChestController.Instance?.SaveValues()),
        OfPlayer("SkillCardsData", record => SkillCardController.Instance?.LoadValues(record), () => SkillCardController.Instance?.SaveValues(),
            SkillCardController.ListOwned),
        OfPlayer("SpecialOfferData", SpecialOfferController.LoadValues, SpecialOfferController.SaveValues),
        OfPlayer("WaitingGifts", DailyRewardController.LoadGifts, DailyRewardController.SaveGifts, DailyRewardController.ListOwned),
        OfPlayer("FinishedOffers", record => OfferController.Instance?.LoadValues(record), () => OfferController.Instance?.SaveValues(), ReceivedGifts.ListNumbers),
        OfPlayer("FirstLogin", FacebookController.LoadValues, FacebookController.SaveValues),
        OfPlayer("LeagueExplanations", LeagueController.LoadSeen, LeagueController.SaveSeen),
        OfServer("League", LeagueController.LoadValues, LeagueController.SaveValues),
        OfMachine("Audio", () => AudioLocator.GetAudio().LoadValues(), () => AudioLocator.GetAudio().SaveValues()),
        OfPlayer("TrackingStatsData", record => AnalyticsController.Instance?.LoadValues(record), () => AnalyticsController.Instance?.SaveValues()),
        OfServer("Competition", record => CompetitionController.Instance?.LoadValues(record), () => CompetitionController.Instance?.SaveValues()),
        OfServer("Messages", record => OneSignalController.Instance?.LoadValues(record), () => OneSignalController.Instance?.SaveValues()),
        OfPlayer("GoldSessionData", record => GameController.Instance?.LoadValues(record), () => GameController.Instance?.SaveValues(),
            Count("GamePointsSession", "GoldCollectedInSession", "BonusGoldCollectedInSession", "XpGetSession", "BonusXpGetSession")),
        OfMachine("Friends", () => FriendsController.Instance?.LoadValues(), () => FriendsController.Instance?.SaveValues()),
    ];

    readonly ServerRecords servers = new();

    /// <summary>Parts that can't be read because this version has a fault. The saved game keeps what it holds of them for the next version.</summary>
    readonly HashSet<SavedPart> unread = [];

    /// <summary>Whether the player has been told that saving fails at the moment.</summary>
    bool isFailureKnown;

    /// <summary>Raised when all controllers have loaded their data.</summary>
    public static Signal OnSaveGameLoaded { get; } = new();

    /// <summary>Everything that the player owns according to a saved game.</summary>
    internal static IEnumerable<Belonging> ListOwned(SaveGame state) =>
        Parts.SelectMany(part => state.Sections.GetValueOrDefault(part.Section) is { } record ? part.Owned(record) : []);

    /// <summary>The player owns these numbers of a record.</summary>
    static Func<JsonObject, IEnumerable<Belonging>> Count(params string[] keys) => record => keys.Select(key => new Belonging(key, record.Long(key)));

    public static SaveController? Instance { get => field.OrNone(); private set; }

    public bool SavegameLoaded { get; private set; }

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(GameState.OnDeviceIdFetched, HandleOnDeviceIdFetched);
        Hear(ServerCommunicationController.OnPlayerRegisteredFailed, HandleOnPlayerRegisteredFailed);
        Hear(ServerCommunicationController.OnServerReached, RegisterPlayer);
        Hear(TimeController.OnTickAction, WatchDisk);
        Hear(TimeController.OnTickAction, OfferCloudSave);
        Every(SecondsBetweenTries, RegisterIfUnknown, firstAfter: SecondsBetweenTries);
    }

    protected override void Started() => After(SecondsBeforeLoad, LoadFirst);

    protected override void AppPaused() => Save();

    protected override void AppQuit()
    {
        Save();
        CloudSave.Instance?.SaveAtEnd();
    }

    /// <summary>
    /// Loads the state for the first time. Before that, waits for the server's state, and for its tuning numbers, which are needed to validate the data.
    /// </summary>
    void LoadFirst()
    {
        if (Balancing.Instance.IsAwaited || CloudSave.Instance is { IsAwaited: true })
        {
            After(SecondsBeforeLoad, LoadFirst);
            return;
        }
        LoadSave(new(), isOverride: false);
        CloudSave.Instance?.TakeFirstLook();
    }

    /// <summary>
    /// Makes every controller load its section of the record. If the record doesn't have that section, loads this machine's data, or nothing if the record
    /// replaces it.
    /// </summary>
    /// <param name="isOverride">Whether the record comes from the player's server, and replaces this machine's data.</param>
    /// <returns>Whether all controllers have succeeded. If not, and the record was to replace this machine's data, no event is raised.</returns>
    public bool LoadSave(SaveGame saveGame, bool isOverride)
    {
        var records = saveGame.Sections.GetValueOrDefault(ServerRecords.Section);
        if (!Try(ServerRecords.Section, "loaded", () => servers.Load(records, isFromHere: isOverride)))
            servers.Load(CurrentSaveGame.Sections.GetValueOrDefault(ServerRecords.Section) ?? [], isFromHere: false);
        var isWhole = true;
        foreach (var part in Parts)
            isWhole &= Load(part, FindShelf(part, saveGame).GetValueOrDefault(part.Section) ?? (isOverride ? [] : null), isOverride);
        if (isOverride && !isWhole)
            return false;
        if (isOverride)
            CurrentSaveGame = saveGame;
        else
            Learn();
        Log.Info($"Settings loaded: {string.Join(", ", Parts.Select(part => part.Section))}.");

        if (GameState.Instance is { DeviceId: "" } state)
            state.LoadDeviceID();
        else
            RegisterPlayer();

        if (isOverride)
            playedTime = saveGame.PlayedTime;
        else
            _ = long.TryParse(Settings.Text(PlayedTimeKey), out playedTime);
        SavegameLoaded = true;
        // What the player does from now on is compared with the state as this version saves it.
        if (!isOverride && CurrentSaveGame.Version != TrackedBundleVersion.Current.Version)
            Save();
        Log.Info("The saved game is loaded.");
        OnSaveGameLoaded.Raise();
        return isWhole;
    }

    /// <summary>
    /// Loads a part, and returns whether the saved game can be used. If this part of it can't be read, it may only replace a saved game with the same
    /// problem.
    /// </summary>
    bool Load(SavedPart part, JsonObject? record, bool isOverride)
    {
        var isLoaded = Try(part.Section, "loaded", () => part.Load(record));
        if (isOverride && !isLoaded)
            return unread.Contains(part);
        unread.Remove(part);
        // The last saved game has a copy of whatever this machine stores.
        if (isLoaded || FindShelf(part, CurrentSaveGame).GetValueOrDefault(part.Section) is not { } copy)
            return isLoaded;
        if (record == null && Try(part.Section, "loaded", () => part.Load(copy)))
            return true;
        unread.Add(part);
        return false;
    }

    /// <summary>Loads what the last version on this machine has kept without knowing it, unless this one doesn't know it either.</summary>
    void Learn()
    {
        foreach (var (section, kept) in Json.Parse(Settings.Text(NewerKey, "{}"), out _) as JsonObject ?? [])
            if (kept is JsonObject newer && Array.Find(Parts, part => part.Section == section && !part.IsOfServer && !unread.Contains(part)) is { } part
                && !Try(section, "loaded", () =>
                {
                    if (part.Save() is { } record && NewerContent.Learn(record, newer))
                        part.Load(record);
                }))
                // This version still can't read it. What could be loaded is only the part before the fault.
                unread.Add(part);
    }

    /// <summary>Runs an action and logs any exception, so that one failing controller doesn't keep the others from loading or saving.</summary>
    static bool Try(string section, string what, Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"{section} can't be {what}: {error}");
            return false;
        }
    }

    void WatchDisk()
    {
        isFailureKnown &= Settings.HasFailed;
        if (!TutorialController.IsInTutorial && MainUIController.Instance is { IsMenuFree: true })
            TellOfFailure();
    }

    /// <summary>Warns the player when saving starts to fail.</summary>
    public void TellOfFailure()
    {
        if (!Settings.HasFailed || isFailureKnown)
            return;
        isFailureKnown = true;
        UIFeedbackController.Instance?.Show<UINothingSaved>();
    }

    /// <summary>Saves the state of every controller to the disk.</summary>
    public void Save()
    {
        if (!SavegameLoaded)
            return;
        var last = CurrentSaveGame;
        CurrentSaveGame = new() { PlayedTime = playedTime, SavedAt = TimeController.GetServerOrLocalUtcTime() };
        foreach (var part in Parts)
            Try(part.Section, "saved", () =>
            {
                var record = part.Save();
                if (!unread.Contains(part))
                    FindShelf(part, CurrentSaveGame)[part.Section] = record;
            });
        CurrentSaveGame.Sections[ServerRecords.Section] = servers.Save(NextName);
        Settings.SetText(NewerKey, Json.Write(last.FindNewer(CurrentSaveGame)));
        CurrentSaveGame.Add(last);
        NameState(last);
        Settings.SetText(PlayedTimeKey, CurrentSaveGame.PlayedTime.ToString());
        if (GameController.Instance is { CurrentMatch: GameController.MatchState.Running })
            Settings.Flush(PatienceInBattle);
        else
            Settings.Flush();
        CloudSave.Instance?.SaveGame();
    }

    /// <summary>Where the part's record is kept: in the saved game itself, or among what the player has on the present server.</summary>
    Dictionary<string, JsonObject?> FindShelf(SavedPart part, SaveGame saveGame) => part.IsOfServer ? servers.Here : saveGame.Sections;

    /// <summary>Creates a part that belongs to the player, on whatever machine or server.</summary>
    /// <param name="load">Loads the given record or, if that is null, the data stored on this machine.</param>
    /// <param name="save">Stores the data on this machine, and returns it as a record.</param>
    /// <param name="owned">
    /// What the player owns according to that record. A state from another machine only replaces this one without a question if none of it would be lost.
    /// So leave out whatever changes by itself or when a screen opens. Anything that costs something from a purse may be left out, too.
    /// </param>
    static SavedPart OfPlayer(string section, Action<JsonObject?> load, Func<JsonObject?> save, Func<JsonObject, IEnumerable<Belonging>>? owned = null) =>
        new(section, load, save) { Owned = owned ?? (static _ => []) };

    /// <summary>Creates a part that belongs to this machine, and isn't included in the saved game.</summary>
    static SavedPart OfMachine(string section, Action load, Action save) => new(section, _ => load(), () =>
    {
        save();
        return null;
    });

    /// <summary>Creates a part that belongs to the server on which the player is.</summary>
    /// <param name="load">Loads the record from this server, which is empty if the player is new there.</param>
    /// <param name="save">Returns the record, without storing it anywhere.</param>
    static SavedPart OfServer(string section, Action<JsonObject> load, Func<JsonObject?> save) =>
        new(section, record => load(record ?? []), save) { IsOfServer = true };

    /// <summary>
    /// Registers the player on the game server, or updates the player's data there. New players must first choose a name on the main screen.
    /// </summary>
    public void RegisterPlayer()
    {
        if (ServerCommunicationController.Instance is { IsRegisteredOnServer: true } server)
            server.UpdateUser("");
        else
            RegisterIfUnknown();
    }

    void RegisterIfUnknown()
    {
        if (!SavegameLoaded || ServerCommunicationController.Server == null
            || ServerCommunicationController.Instance is not { IsRegisteredOnServer: false } server
            || TutorialController.IsInTutorial || GuiPlayerName.IsWanted)
            return;
        ForgetUserId();
        server.Register("");
    }

    void HandleOnDeviceIdFetched(string deviceId) => RegisterPlayer();

    void HandleOnPlayerRegisteredFailed(bool isBackendServerOnline)
    {
        if (ServerCommunicationController.Instance is not { IsRegisteredOnServer: true })
            ForgetUserId();
    }

    static void ForgetUserId() => GameState.Instance?.UserIdFromServer = GameState.NotRegistered;
}
