using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The player's options, and how many times the game was started.</summary>
public sealed partial class OptionController : Component
{
    /// <summary>The value of <see cref="PreferedRegion"/> if the player prefers no region.</summary>
    public const int NoRegion = 4;

    /// <summary>If the game is resumed after a longer pause than this, that counts as a new start.</summary>
    const int MinutesOfLongPause = 30;

    const int SavingFrameLimit = 30;

    const string QualityKey = "QualitySettings";
    const string SavingKey = "IsSaveEnergyMode";
    const string RegionKey = "PreferedRegion";
    const string StartCountKey = "AppStartCounter";
    const string StartTimeKey = "LastUtcAppStartTime";
    const string PauseTimeKey = "LastUtcAppPauseTime";

    /// <summary>The section of a saved game that says when and how often the game was started. That alone doesn't make it another saved game.</summary>
    public const string StartsSection = "Starts";

    static readonly string[] Starts = [StartCountKey, StartTimeKey, PauseTimeKey];

    public static OptionController? Instance { get => field.OrNone(); private set; }

    public Enums.Quality CurrentQuality { get; set; } = Enums.Quality.Medium;

    public bool IsNotificationActivate { get; set; } = true;

    /// <summary>Whether the frame rate is reduced to save energy.</summary>
    public bool IsSaveEnergyMode
    {
        get;
        set
        {
            field = value;
            Screen.FrameLimit = value ? SavingFrameLimit : 0;
        }
    }

    /// <summary>The index of the player's language in <see cref="Texts.Languages"/>. A newer version may have saved one that isn't in this list.</summary>
    public int LanguageId { get; private set; }

    /// <summary>
    /// The colour of the player's army, as an index of the armies' colours. A newer version may have saved one that isn't among them, so use
    /// <see cref="PlayerColors.OwnColorId"/> to show it.
    /// </summary>
    public int PlayerColorId
    {
        get;
        set
        {
            field = value;
            Settings.SetInt("PlayerColorId", value);
        }
    }

    /// <summary>The code of the region to play in, or <see cref="NoRegion"/>.</summary>
    public int PreferedRegion
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            NetworkController.Instance?.ConnectToService(force: true);
        }
    } = NoRegion;

    public int AppStartCounter
    {
        get => Settings.Int(StartCountKey);
        private set => Settings.SetInt(StartCountKey, value);
    }

    public DateTime LastUtcAppStartTime
    {
        get
        {
            if (!Settings.Has(StartTimeKey))
                LastUtcAppStartTime = TimeController.GetServerOrLocalUtcTime();
            return ReadTime(StartTimeKey);
        }
        private set => Settings.SetInt(StartTimeKey, Helpers.UnixTimestampFromDateTime(value));
    }

    public DateTime LastUtcAppPauseTime
    {
        get => ReadTime(PauseTimeKey);
        private set => Settings.SetInt(PauseTimeKey, Helpers.UnixTimestampFromDateTime(value));
    }

    static DateTime ReadTime(string key) =>
        Settings.Int(key) is > 0 and var seconds ? Helpers.TimeFromUnixTimestamp(seconds) : TimeController.GetServerOrLocalUtcTime();

    protected override void Created()
    {
        Instance = this;
        LanguageId = Math.Max(0, Texts.Languages.ToList().IndexOf(Texts.Language));
    }

    protected override void Activated()
    {
        Hear(SaveController.OnSaveGameLoaded, HandleOnSaveGameLoaded);
        Hear(NetworkController.OnMatchStated, HandleOnMatchStated);
        Hear(GameController.OnMatchEnded, HandleOnMatchEnded);
    }

    protected override void Started()
    {
        AppStartCounter++;
        Every(1, RecordStart, firstAfter: 0);
    }

    /// <summary>Records when the game was started, as soon as the server's time is known.</summary>
    void RecordStart()
    {
        if (TimeController.Instance is not { ServerTimeIsAvailable: true })
            return;
        LastUtcAppStartTime = TimeController.GetServerOrLocalUtcTime();
        Cancel(RecordStart);
    }

    protected override void AppPaused()
    {
        Cancel(RecordStart);
        LastUtcAppPauseTime = TimeController.GetServerOrLocalUtcTime();
    }

    protected override void AppResumed()
    {
        var now = TimeController.GetServerOrLocalUtcTime();
        if (now - LastUtcAppPauseTime <= TimeSpan.FromMinutes(MinutesOfLongPause))
            return;
        LastUtcAppStartTime = now;
        AppStartCounter++;
    }

    void HandleOnSaveGameLoaded()
    {
        // A language that only a newer version has stays in the saved game. This machine goes on in its own.
        if (LanguageId < Texts.Languages.Count)
            ChangeLanguage(LanguageId);
        CheckDevice();
    }

    /// <summary>Shows the game in the language at this index of the list.</summary>
    public void ChangeLanguage(int newLanguageId)
    {
        var languages = Texts.Languages;
        var id = Math.Clamp(newLanguageId, 0, languages.Count - 1);
        var isOther = id != LanguageId;
        // LanguageId is set first, because changing the texts' language notifies code that reads it.
        LanguageId = id;
        Texts.Language = languages[id];
        Player.Instance?.TranslateDefaultName();
        if (isOther)
            ServerCommunicationController.Instance?.UpdateUser("");
    }

    /// <summary>The region is saved for each server, because others may not be in it.</summary>
    public JsonObject SaveRegion() => new() { [RegionKey] = PreferedRegion };

    public void LoadRegion(JsonObject record) => PreferedRegion = record.Int(RegionKey, NoRegion);

    /// <summary>How much is drawn depends on the machine: the player's other one may be weaker, or run on its battery.</summary>
    public void SaveGraphics() => SavedRecord.SaveNumbers(record: null, (QualityKey, (int)CurrentQuality), (SavingKey, IsSaveEnergyMode ? 1 : 0));

    public void LoadGraphics()
    {
        CurrentQuality = (Enums.Quality)Settings.Int(QualityKey, (int)CurrentQuality);
        IsSaveEnergyMode = Settings.Int(SavingKey) != 0;
    }

    public JsonObject SaveValues()
    {
        var record = new JsonObject();
        SavedRecord.SaveNumbers(
            record,
            ("LanguageId", LanguageId),
            ("IsNotificationActivate", IsNotificationActivate ? 1 : 0),
            ("PlayerColorId", PlayerColorId));
        return record;
    }

    /// <summary>Returns what the settings already contain about starts. The times are 0 until there was a start or a pause.</summary>
    public static JsonObject SaveStarts() => new(Starts.Select(static key => KeyValuePair.Create(key, (JsonNode?)Settings.Int(key))));

    public static void LoadStarts(JsonObject? record)
    {
        foreach (var key in record == null ? [] : Starts)
            Settings.SetInt(key, Math.Max(0, record.Int(key)));
    }

    /// <summary>Loads the options from a saved record or, if there is none, from this machine's settings.</summary>
    public void LoadValues(JsonObject? record)
    {
        LanguageId = Read("LanguageId", LanguageId);
        IsNotificationActivate = Read("IsNotificationActivate", IsNotificationActivate ? 1 : 0) != 0;
        PlayerColorId = Math.Max(0, Read("PlayerColorId", PlayerColorId));

        int Read(string key, int missing) => SavedRecord.LoadNumber(record, key, missing);
    }
}
