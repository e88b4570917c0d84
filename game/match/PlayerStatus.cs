namespace Skirmora;

/// <summary>What another player is doing.</summary>
public enum PlayerStatus
{
    Offline,

    /// <summary>Online with a different version or different tuning numbers, so the two never meet.</summary>
    OtherVersion,
    Online,
    Playing,
}
