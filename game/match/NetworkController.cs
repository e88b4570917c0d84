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

    /// <summary>Raised when a way into a battle begins, some seconds before there is a room.</summary>
    public static event Action? OnPrepareToConnectToRoom;

    /// <summary>Raised when a room is about to be joined or made.</summary>
    public static event Action? OnConnectToRoom;
    public static event Action? OnMatchStated;

    /// <summary>Raised with whether the player plays without other people.</summary>
    public static event Action<bool>? OnPlayerIsOffline;

    public static NetworkController? Instance => null;

    /// <summary>The map of this battle or of the next one.</summary>
    public PlayScene CurrentPlayScene { get; set; }
    public bool IsMatchMakingEnabled => false;
    public bool UseOfflineMode => false;

    /// <summary>The connection broke and isn't back yet.</summary>
    public bool IsConnectionLost => false;

    /// <summary>The player leaves a room on purpose.</summary>
    public bool IsActiveLeaveRoom { get; set; }

    /// <summary>The player's place among the seats of the room.</summary>
    public int UsedSlot => 0;

    public void ConnectToService(bool force)
    {
    }

    public void SendGameStartedRpc()
    {
    }

    public void StartBattle()
    {
    }

    public void LeaveRoom()
    {
    }

    public void LeaveAndJoinNewRoom(string newRoomName)
    {
    }

    /// <summary>A routine that leads out of whatever was begun.</summary>
    public IEnumerator<Wait> StopTryToConnectAndGoBackToMainScreen()
    {
        yield break;
    }
}
