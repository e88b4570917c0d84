namespace Skirmora;

/// <summary>What another player is doing.</summary>
public enum PlayerStatus
{
    Offline,

    /// <summary>Online with a different version or different tuning numbers, so the players can't meet.</summary>
    OtherVersion,
    Online,
    Playing,
}
