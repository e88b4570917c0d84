namespace Skirmora;

/// <summary>Leads the player online, into rooms and out of them.</summary>
public sealed class NetworkController : Component
{
    public enum PlayScene
    {
        Level_01_VolcanoIsland,
        Level_02_MagicForest,
        Level_03_ThunderIsland,
        SwarmPrototype_scene,
    }

    /// <summary>Raised when a room is about to be joined or made.</summary>
    public static event Action? OnConnectToRoom;
    public static event Action? OnMatchStated;

    public static NetworkController? Instance => null;

    public PlayScene CurrentPlayScene => PlayScene.Level_01_VolcanoIsland;
    public bool IsMatchMakingEnabled => false;

    public void ConnectToService(bool force)
    {
    }

    public void SendGameStartedRpc()
    {
    }
}
