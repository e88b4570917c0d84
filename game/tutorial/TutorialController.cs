using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Guides a new player through the first battle and the menus, and later to the first hero.</summary>
/// <remarks>
/// Each part is a routine that reads like a script, and waits for the player's actions. If a part is
/// interrupted, it starts over the next time.
/// </remarks>
/// <param name="levelOfNewPlayer">If set, a new player skips the tutorial and starts at this level.</param>
public sealed partial class TutorialController(int? levelOfNewPlayer = null) : Component
{
    /// <summary>The settings key of the current step, and that of whether the player has finished the hero tutorial.</summary>
    public const string StepKey = "TutorialStep", HeroTutorialKey = "HasPlayedHeroTutorial";

    /// <summary>The step after the opening scene, when the player leads an army.</summary>
    const int BattleStep = 2;

    const int MenuStep = 3;

    /// <summary>The step of players who have finished or skipped the tutorial.</summary>
    public const int DoneStep = 8;

    /// <summary>The last dialog of the tutorial. It has no button for skipping.</summary>
    public const int LastDialog = 31;

    readonly BentTuning tuning = new();
    int currentTutorialStep;

    public static Signal<int> OnCurrentTutorialStepChanged { get; } = new();

    public static TutorialController? Instance { get => field.OrNone(); private set; }

    /// <summary>The current step, or the last one if there is no tutorial.</summary>
    public static int Step => Instance?.CurrentTutorialStep ?? DoneStep;

    public static bool IsInTutorial => Step < DoneStep;

    /// <summary>Whether the player has finished the first battle, and is in the part about the menus.</summary>
    public static bool IsAtHome => Step == MenuStep;

    public int CurrentTutorialStep
    {
        get => currentTutorialStep;
        set
        {
            if (value == currentTutorialStep)
                return;
            currentTutorialStep = value;
            OnCurrentTutorialStepChanged.Raise(value);
        }
    }

    /// <summary>The dialog that was last closed; 0 before the first one, and while the next one is open.</summary>
    public int CurrentDialogIndex { get; private set; }

    /// <summary>Whether the player has summoned a hero, has skipped the hero tutorial, or never needed it.</summary>
    public bool HasPlayedHeroTutorial { get; private set; }

    /// <summary>Whether the hero tutorial is running.</summary>
    public bool IsPlayingHeroTutorial { get; set; }

    /// <summary>The hint that the panel shows when it opens.</summary>
    public Enums.HintType CurrentHint { private get; set; }

    public Enums.HintType GetCurrentHint() => CurrentHint;

    protected override void Created()
    {
        Instance = this;
        // Set this early, because other components need the step before the saved game is loaded.
        currentTutorialStep = Normalize(Settings.Int(StepKey));
    }

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, HandleOnSaveGameLoaded);
        Hear(CharacterDialog.OnTutorialDialogClosed, HandleOnTutorialDialogClosed);
        Hear(SwarmGroupController.OnNewSwarmGroupMoveOrder, HandleOnNewSwarmGroupMoveOrder);
        Hear(UIHeroSkillSummonDetails.OnHeroSummoned, EndHeroTutorial);
        Hear(MainUIController.OnGameScreenChanged, HandleOnGameScreenChanged);
    }

    /// <summary>Loads the state from a saved record. If it is null, loads the state saved on this machine.</summary>
    public void LoadValues(JsonObject? record)
    {
        var step = SavedRecord.LoadNumber(record, StepKey);
        HasPlayedHeroTutorial = SavedRecord.LoadNumber(record, HeroTutorialKey) == 1;
        currentTutorialStep = Normalize(step);
        if (step is > 0 and < MenuStep)
            OnCurrentTutorialStepChanged.Raise(currentTutorialStep);
    }

    /// <summary>
    /// Corrects a saved step: an interrupted battle starts over. Whoever has a quest has finished the tutorial, whatever step a faulty version has saved. The
    /// tutorial would take away everything that the player owns.
    /// </summary>
    static int Normalize(int step) =>
        step > MenuStep || MissionController.Instance is { BattleQuest.Count: > 0 } ? Math.Max(step, DoneStep)
        : step == MenuStep ? step
        : 0;

    public JsonObject SaveValues()
    {
        NoteHero();
        var record = new JsonObject();
        SavedRecord.SaveNumbers(record, (StepKey, currentTutorialStep), (HeroTutorialKey, HasPlayedHeroTutorial ? 1 : 0));
        return record;
    }

    void HandleOnSaveGameLoaded()
    {
        if (levelOfNewPlayer is { } level)
        {
            GiveFirstThings();
            // A player who starts with heroes unlocked doesn't need the hero tutorial.
            HasPlayedHeroTutorial = level >= Balancing.Instance.HeroUnlockLevel;
            // Only do this once. A saved game that is loaded later, from another machine, has its own level.
            levelOfNewPlayer = null;
            SaveController.Instance?.Save();
        }
        // Without the menu, such as in tests, the tutorial can't run.
        if (MainUIController.Instance == null)
            return;
        if (Step < MenuStep)
            StartInGameTutorial();
        else if (Step == MenuStep)
            StartMenuTutorial();
    }

    /// <summary>Restarts the tutorial with the opening scene.</summary>
    public void Restart()
    {
        CurrentTutorialStep = 0;
        StartInGameTutorial();
    }

    void StartInGameTutorial()
    {
        const float secondsUntilSeen = 4;
        NetworkController.Instance?.SwitchToOfflineMode();
        GameController.Instance?.RestartGame();
        NetworkController.Instance?.CreateTutorialRoom();
        MainUIController.Instance?.OpenScreen(GameScreen.Loading);
        TreasureChestController.Instance?.RemoveAllChests();
        SkillCardController.Instance?.RemoveAllSkillCards();
        AnalyticsController.Instance?.LogEvent("TutorialStarted");
        After(secondsUntilSeen, HideLogoAnimationCanvas);
        Run(PlayBattle());
    }

    static void HideLogoAnimationCanvas() => LogoAnimationCanvas.Instance?.GoToIdleAfterTutorialSceneLoaded();

    /// <summary>Ends the first battle, and starts the part about the menus.</summary>
    public void StartMenuTutorial()
    {
        EndScript();
        CurrentTutorialStep = MenuStep;
        Level.ResetLevel();
        FillPurses(Balancing.Instance.GoldAtStart, Balancing.Instance.RubiesAtStart, Balancing.Instance.GlobesAtStart);
        BuffController.Instance?.RemoveAllPotions();
        if (SkillCardController.Instance is { } cards)
        {
            // Replaces the sword from the battle with a new one.
            cards.RemoveAllSkillCards();
            cards.AddSkillCardToInventory(Sword, 1, refillHealth: true);
            cards.AddSkillToSelection(cards.GetSkillDataById(Sword));
        }
        TreasureChestController.Instance?.GiveFirstChests();
        GameController.Instance?.SetTutorialGameResultValues();
        SaveController.Instance?.Save();
        GoToTreasures();
        Run(PlayMenus());
    }

    /// <summary>Skips the tutorial. During the hero tutorial, skips only that.</summary>
    public void SkipTutorial()
    {
        if (!IsInTutorial)
        {
            EndHeroTutorial();
            return;
        }
        EndScript();
        if (IsAtHome)
        {
            // The player has already finished the first battle, and keeps its rewards.
            Finish();
            return;
        }
        Level.ResetLevel();
        Level.AddXp(Level.GetRequiredXpForLevel(2));
        GiveFirstThings();
        GameController.Instance?.ForgetGains();
        GoToTreasures();
        Finish();
    }

    /// <summary>Gives the player everything that the tutorial would have given.</summary>
    void GiveFirstThings()
    {
        FillPurses(Balancing.Instance.TutorialGoldStartValue, Balancing.Instance.TutorialRubyStartValue, Balancing.Instance.TutorialManaStartValue);
        BuffController.Instance?.RemoveAllPotions();
        SkillCardController.Instance?.RemoveAllSkillCards();
        TreasureChestController.Instance?.GiveFirstChests();
    }

    static void FillPurses(int gold, int rubies, int globes)
    {
        CurrencyGold.RemoveGold(CurrencyGold.Gold, SinkType.Tutorial);
        CurrencyRuby.RemoveRubies(CurrencyRuby.Rubies, SinkType.Tutorial);
        CurrencyGlobe.RemoveGlobes(CurrencyGlobe.Globes, SinkType.Tutorial);
        CurrencyGold.AddGold(gold);
        CurrencyRuby.AddRubies(rubies);
        CurrencyGlobe.AddGlobes(globes);
    }

    /// <summary>Opens the treasure room, leaving the battle first if there is one.</summary>
    static void GoToTreasures()
    {
        if (GameController.Instance is { CurrentMatch: not GameController.MatchState.None } match)
            match.CancelGame(forceCancel: true, skipWaitingTime: false);
        else
        {
            MainUIController.Instance?.OpenScreen(GameScreen.Upgrades, GameScreen.TreasureChamber, true);
            HideLogoAnimationCanvas();
        }
    }

    /// <summary>Marks the tutorial as finished, and starts everything that had to wait for that: quests, online play and the registration.</summary>
    void Finish()
    {
        AppDialogController.NoteWelcome();
        CurrentTutorialStep = DoneStep;
        MissionController.Instance?.BeginQuests();
        NetworkController.Instance?.ConnectToService(force: false);
        SaveController.Instance?.RegisterPlayer();
        SaveController.Instance?.Save();
        AnalyticsController.Instance?.LogEvent("TutorialEnded");
        if (OneSignalController.Instance is { IsOneSignalInit: true } marks)
            marks.SendTag("Tutorial", "Finished");
    }

    /// <summary>Stops the script at any point, and undoes everything that it has changed.</summary>
    void EndScript()
    {
        StopAll();
        CancelAll();
        tuning.Restore();
        TutorialGuide.Free();
        CharacterDialog.Instance?.HideDialog();
    }
}
