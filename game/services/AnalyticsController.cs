using System.Globalization;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>Logs how the game is played. The log stays on this machine, and never contains a player's name or id.</summary>
public sealed class AnalyticsController : Component
{
    const string RecordKey = "TrackingStats";

    /// <summary>Events that are logged only once per install, each with the key under which this is remembered.</summary>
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

    /// <summary>During the tutorial, only its own events are logged, because purchases and wins are part of its script.</summary>
    static bool CanTrack(string eventName) => !TutorialController.IsInTutorial || IsTutorialEvent(eventName);

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(Level.OnLevelUp, level => SetUserProperty("Level", $"{level}"));
        Hear(CurrencyGold.OnPlayerGoldChanged, (gold, _) => TellBalance("Gold", gold));
        Hear(CurrencyGlobe.OnPlayerGlobesChanged, (globes, _) => TellBalance("Globes", globes));
        Hear(CurrencyRuby.OnPlayerRubiesChanged, (rubies, _) => TellBalance("Rubies", rubies));
        Hear(TimeController.OnServerTimeAvailable, TellPlayedDays);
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

    /// <summary>Logs what the player has spent gold or rubies on.</summary>
    public void LogCurrencySink(RewardType type, int value, SinkType sinkReason)
    {
        if (type is RewardType.Gold or RewardType.Rubies)
            LogEvent($"{type}Sink", ("SinkReason", $"{sinkReason}"));
    }

    /// <summary>Logs the new value of a property of the player.</summary>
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

    /// <summary>Logs the number of days since the player registered, once the server's time is known.</summary>
    void TellPlayedDays()
    {
        if (SaveController.Instance is { SavegameLoaded: true } && TimeController.Instance is { ServerTimeIsAvailable: true }
            && GameState.Instance is { IsRegistered: true } state)
            SetUserProperty("PlayedDays", (TimeController.GetServerOrLocalUtcTime() - state.RegisteredAt).TotalDays.ToString("0.0", CultureInfo.InvariantCulture));
    }

    public void LoadValues(JsonObject? record)
    {
        told.Clear();
        SavedRecord.Load(record, RecordKey, stored => told.UnionWith(ToldOnce.Values.Where(key => stored.Bool(key))));
    }

    public JsonObject SaveValues() =>
        SavedRecord.Save(RecordKey, new(ToldOnce.Values.Select(key => KeyValuePair.Create(key, (JsonNode?)told.Contains(key)))));
}
