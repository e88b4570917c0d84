namespace Skirmora;

/// <summary>What kind of match is played, and who this install is for the game server.</summary>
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

    /// <summary>Raised with the device's id.</summary>
    public static event Action<string>? OnSavedDeviceIdLoaded;
    public static event Action<string>? OnDeviceIdFetched;

    public static GameState? Instance => null;

    public PlayMode CurrentPlayMode => PlayMode.Battle;
    public string DeviceId { get; set; } = "";
    public string UserIdFromServer { get; set; } = "-9999";

    public void LoadDeviceID()
    {
    }
}
