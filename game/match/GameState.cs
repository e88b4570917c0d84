using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>What kind of match is played, and the identity of this install on the game server.</summary>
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

    /// <summary>Stands for an id from the server while the player has none yet.</summary>
    public const string NotRegistered = "-9999";

    /// <summary>The property of a room that names its mode of play.</summary>
    public const string ModeKey = "PlayMode";

    const string RecordKey = "state";

    /// <summary>A time of registration before this year can't be true.</summary>
    const int FirstYear = 2015;

    /// <summary>Raised when the device's id was found among the saved values.</summary>
    public static Signal<string> OnSavedDeviceIdLoaded { get; } = new();

    /// <summary>Raised when the device has a new id.</summary>
    public static Signal<string> OnDeviceIdFetched { get; } = new();

    public static GameState? Instance { get => field.OrNone(); private set; }

    /// <summary>
    /// The kind of this match or of the last one, chosen when the player starts joining it. Others may have opened the room for a different kind, and
    /// everybody in a room plays the same. The whole tutorial counts as one match, even in the menus.
    /// </summary>
    public PlayMode CurrentPlayMode
    {
        get => TutorialController.IsInTutorial ? PlayMode.Tutorial : field;
        set;
    }

    static PlayMode ModeOfRoom => (PlayMode)Multiplayer.Client.Room.Properties.Get(ModeKey, (int)PlayMode.Battle);

    /// <summary>Whether the player's match is of the kind that the room names. If it isn't after joining, the player leaves again.</summary>
    public bool FitsRoom => CurrentPlayMode == ModeOfRoom;

    public string DeviceId { get; set; } = "";
    public string UserIdFromServer { get; set; } = NotRegistered;

    /// <summary>When the player first reached a server, by its clock.</summary>
    public DateTime RegisteredAt { get; private set; }

    /// <summary>Whether the player has ever reached a server.</summary>
    public bool IsRegistered => RegisteredAt.Year > FirstYear;

    /// <summary>The password of the player's account.</summary>
    public static string Password => InstallSecret.Value;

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
        var record = new JsonObject { ["device_id"] = DeviceId, ["user_id_from_server"] = UserIdFromServer };
        if (IsRegistered)
            record["registeredAt"] = RegisteredAt.Ticks.ToString(CultureInfo.InvariantCulture);
        SavedRecord.Save(RecordKey, record);
    }

    public void LoadValues() => SavedRecord.Load(RecordKey, record =>
    {
        RegisteredAt = new DateTime(record.Long("registeredAt", RegisteredAt.Ticks), DateTimeKind.Utc);
        UserIdFromServer = record.Text("user_id_from_server", UserIdFromServer);
        if (!record.ContainsKey("device_id"))
            return;
        DeviceId = record.Text("device_id");
        OnSavedDeviceIdLoaded.Raise(DeviceId);
    });

    /// <summary>Gives the device an id.</summary>
    public void LoadDeviceID()
    {
        DeviceId = $"{Time.Utc:s}_{RandomNumberGenerator.GetInt32(int.MaxValue)}";
        OnDeviceIdFetched.Raise(DeviceId);
    }
}
