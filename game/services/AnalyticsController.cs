using System.Globalization;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Logs how the game is played. None of it leaves this machine, and it never contains a player's name or number.</summary>
public sealed class AnalyticsController : Component
{
    const string RecordKey = "TrackingStats";

    /// <summary>Events that are logged once per install, with the key that remembers it.</summary>
    static readonly Dictionary<string, string> ToldOnce = new()
    {
        ["TutorialStarted"] = "TutorialStartedSend",
        ["TutorialEnded"] = "TutorialFinishedSend",
    };

    readonly HashSet<string> told = [];

    public static AnalyticsController? Instance { get => field.OrNone(); private set; }

    /// <summary>Whether the player is a developer.</summary>
    public static bool IsTestDevice() => DebugController.IsDebugBuild;

    static bool IsTutorialEvent(string eventName) => eventName.StartsWith("Tutorial", StringComparison.Ordinal);

    /// <summary>During the tutorial only its own events count: purchases and wins there are part of its script.</summary>
    static bool CanTrack(string eventName) => !TutorialController.IsInTutorial || IsTutorialEvent(eventName);

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(Level.OnLevelUp, level => SetUserProperty("Level", $"{level}"));
        Hear(CurrencyGold.OnPlayerGoldChanged, (gold, _) => TellBalance("Gold", gold));
        Hear(CurrencyGlobe.OnPlayerGlobesChanged, (globes, _) => TellBalance("Globes", globes));
        Hear(CurrencyRuby.OnPlayerRubiesChanged, (rubies, _) => TellBalance("Rubies", rubies));
        Hear(TimeController.OnServerTimeAvailable, (_, _) => TellPlayedDays());
        Hear(SaveController.OnSaveGameLoaded, TellPlayedDays);
    }

    public void LogEvent(string eventName, params ReadOnlySpan<(string Name, string Value)> properties)
    {
        if (!CanTrack(eventName) || (ToldOnce.TryGetValue(eventName, out var key) && !told.Add(key)))
            return;
        var text = $"Event {eventName}";
        foreach (var (name, value) in properties)
            text += $", {name}: {value}";
        Log.Info(text);
    }

    /// <summary>Logs what gold or rubies were spent on.</summary>
    public void LogCurrencySink(RewardType type, int value, SinkType sinkReason)
    {
        if (type is RewardType.Gold or RewardType.Rubies)
            LogEvent($"{type}Sink", ("SinkReason", $"{sinkReason}"));
    }

    /// <summary>Logs a property that the player has from now on.</summary>
    public void SetUserProperty(string property, string value)
    {
        if (CanTrack(""))
            Log.Info($"Player {property}: {value}");
    }

    /// <summary>Logs a property that never changes, once per start.</summary>
    public void SetOnceUserProperty(string property, string value)
    {
        if (told.Add(property))
            Log.Info($"Player {property}: {value}");
    }

    void TellBalance(string purse, int balance)
    {
        if (SaveController.Instance is { SavegameLoaded: true })
            SetUserProperty(purse, $"{balance}");
    }

    /// <summary>Only the server's clock knows the first day.</summary>
    void TellPlayedDays()
    {
        if (SaveController.Instance is { SavegameLoaded: true } && TimeController.Instance is { ServerTimeIsAvailable: true } clock
            && GameState.Instance is { IsRegistered: true } state)
            SetUserProperty("PlayedDays", (clock.CurrentServerUTCTime - state.RegisteredAt).TotalDays.ToString("0.0", CultureInfo.InvariantCulture));
    }

    public void LoadValues(JsonObject? record)
    {
        told.Clear();
        SavedRecord.Load(record, RecordKey, stored => told.UnionWith(ToldOnce.Values.Where(key => stored.Bool(key))));
    }

    public JsonObject SaveValues() =>
        SavedRecord.Save(RecordKey, new(ToldOnce.Values.Select(key => KeyValuePair.Create(key, (JsonNode?)told.Contains(key)))));
}
