using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The kind of match being played, and this install's identity on the game server.</summary>
public sealed class GameState : Component
{
    public enum PlayMode
    {
        Battle,
        Training,
        BossFight,
        Tutorial,
        Endless,
    }

    /// <summary>Placeholder until the server has given the player an id.</summary>
    public const string NotRegistered = "-9999";

    /// <summary>The room property that holds the mode of play.</summary>
    public const string ModeKey = "PlayMode";

    const string RecordKey = "state";

    /// <summary>Registration times up to the end of 2015 are placeholders: the player has never reached a server.</summary>
    const int FirstYear = 2015;

    /// <summary>Raised when the device's saved id has been loaded.</summary>
    public static Signal<string> OnSavedDeviceIdLoaded { get; } = new();

    /// <summary>Raised when the device has a new id.</summary>
    public static Signal<string> OnDeviceIdFetched { get; } = new();

    public static GameState? Instance { get => field.OrNone(); private set; }

    /// <summary>
    /// The mode of the current or last match, set when the player starts joining it. If the room turns out to have a different mode, that mode is
    /// used instead, provided that the player may join it. During the tutorial, the mode is always Tutorial, even in the menus.
    /// </summary>
    public PlayMode CurrentPlayMode
    {
        get => TutorialController.IsInTutorial ? PlayMode.Tutorial : field;
        set;
    }

    static PlayMode ModeOfRoom => (PlayMode)Multiplayer.Client.Room.Properties.Get(ModeKey, (int)PlayMode.Battle);

    /// <summary>
    /// Whether the player's mode of play matches the room's. If the modes still differ after joining, the player leaves the room again.
    /// </summary>
    public bool FitsRoom => CurrentPlayMode == ModeOfRoom;

    public string DeviceId { get; set; } = "";

    /// <summary>The player's number on the present server.</summary>
    public string UserIdFromServer { get; set; } = NotRegistered;

    /// <summary>When the player first reached a server, by the server's clock.</summary>
    public DateTime RegisteredAt { get; private set; }

    /// <summary>Whether the player has ever reached a server.</summary>
    public bool IsRegistered => RegisteredAt.Year > FirstYear;

    /// <summary>The password of the player's account.</summary>
    [Unused] public static string Password => InstallSecret.Value;

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(TimeController.OnServerTimeAvailable, HandleOnServerTimeAvailable);
        Hear(Multiplayer.OnJoined, HandleOnJoined);
    }

    void HandleOnJoined()
    {
        if (MatchRules.MayJoin(ModeOfRoom))
            CurrentPlayMode = ModeOfRoom;
    }

    void HandleOnServerTimeAvailable(bool isAvailable, DateTime time)
    {
        if (isAvailable && RegisteredAt.Year < FirstYear)
            RegisteredAt = time;
    }

    public void SaveValues()
    {
        var record = new JsonObject { ["device_id"] = DeviceId };
        if (IsRegistered)
            record["registeredAt"] = RegisteredAt.Ticks.ToString(CultureInfo.InvariantCulture);
        SavedRecord.Save(RecordKey, record);
    }

    public void LoadValues() => SavedRecord.Load(RecordKey, record =>
    {
        RegisteredAt = new DateTime(record.Long("registeredAt", RegisteredAt.Ticks), DateTimeKind.Utc);
        if (!record.ContainsKey("device_id"))
            return;
        DeviceId = record.Text("device_id");
        OnSavedDeviceIdLoaded.Raise(DeviceId);
    });

    /// <summary>Creates a new id for the device.</summary>
    public void LoadDeviceID()
    {
        DeviceId = $"{Time.Utc:s}_{RandomNumberGenerator.GetInt32(int.MaxValue)}";
        OnDeviceIdFetched.Raise(DeviceId);
    }
}
