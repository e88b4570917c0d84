namespace Skirmora.SwarmLogic;

/// <summary>An army of up to four swarms.</summary>
public sealed class SwarmGroupController : Component
{
    /// <summary>Raised with the victim's and the killer's army ids, whether the victim was a player, and what killed it.</summary>
    public static event Action<int, int, bool, SwarmController.HitByType>? OnPlayerKilled;

    /// <summary>Raised when the view turns to the place where the player's army died, and when it leaves it.</summary>
    public static event Action<bool>? OnFocusOnDeathPosition;

    /// <summary>The player's own army.</summary>
    public static SwarmGroupController? Instance => null;

    public int GetGroupID() => -1;

    public int GetSwarmCount() => 0;

    public Vector3 GetGroupCenter() => Vector3.Zero;

    public void Respawn(bool isBot, bool forceRespawn)
    {
    }
}
