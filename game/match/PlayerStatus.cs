namespace Skirmora;

/// <summary>What another player is doing.</summary>
public enum PlayerStatus
{
    Offline,

    /// <summary>Online with another version or other numbers, so the two never meet.</summary>
    OtherVersion,
    Online,
    Playing,
}
