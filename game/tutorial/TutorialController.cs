using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Leads a new player through the first battle and the menus.</summary>
/// <remarks>To come: all but the step.</remarks>
public sealed class TutorialController : Component
{
    /// <summary>Where the settings remember the step.</summary>
    public const string StepKey = "TutorialStep";

    const string HeroTutorialKey = "HasPlayedHeroTutorial";

    const int MenuStep = 3;

    /// <summary>From this step on, battles are nearly like all others.</summary>
    public const int FirstUsualBattle = 6;

    /// <summary>The step of everybody who has finished or skipped the tutorial.</summary>
    public const int DoneStep = 8;

    int currentTutorialStep;

    public static Signal<int> OnCurrentTutorialStepChanged { get; } = new();

    public static TutorialController? Instance { get => field.OrNone(); private set; }

    /// <summary>The current step, or the last one where there is no tutorial.</summary>
    public static int Step => Instance?.CurrentTutorialStep ?? DoneStep;

    public static bool IsInTutorial => Step < DoneStep;

    /// <summary>The battles are still made easy for the player.</summary>
    public static bool IsInFirstBattles => Step < FirstUsualBattle;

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

    /// <summary>The dialog that was closed last; 0 before the first.</summary>
    public int CurrentDialogIndex { get; private set; }

    /// <summary>The player has summoned a hero as the hero tutorial asks.</summary>
    public bool HasPlayedHeroTutorial { get; private set; }

    /// <summary>The hero tutorial is running.</summary>
    public bool IsPlayingHeroTutorial { get; set; }

    /// <summary>What the hint panel tells when it opens.</summary>
    public Enums.HintType CurrentHint { private get; set; }

    public Enums.HintType GetCurrentHint() => CurrentHint;

    protected override void Created()
    {
        Instance = this;
        // Others ask for the step before the game is loaded.
        currentTutorialStep = Normalize(Settings.Int(StepKey));
    }

    /// <summary>Takes the state of a saved record, or without one what this machine remembers.</summary>
    public void LoadValues(JsonObject? record)
    {
        var step = SavedRecord.LoadNumber(record, StepKey);
        HasPlayedHeroTutorial = SavedRecord.LoadNumber(record, HeroTutorialKey) == 1;
        currentTutorialStep = Normalize(step);
        if (step is > 0 and < MenuStep)
            OnCurrentTutorialStepChanged.Raise(currentTutorialStep);
    }

    /// <summary>The battle of the tutorial begins anew when it was broken off.</summary>
    static int Normalize(int step) => step < MenuStep ? 0 : step == MenuStep ? step : Math.Max(step, DoneStep);

    public JsonObject SaveValues()
    {
        var record = new JsonObject { [StepKey] = currentTutorialStep, [HeroTutorialKey] = HasPlayedHeroTutorial ? 1 : 0 };
        SavedRecord.SaveNumbers(record);
        return record;
    }

    /// <summary>Ends the tutorial for a player who knows the game.</summary>
    public void SkipTutorial()
    {
    }

    /// <summary>Leads from the first battle to the menus.</summary>
    public void StartMenuTutorial(bool afterGameStart)
    {
    }
}
