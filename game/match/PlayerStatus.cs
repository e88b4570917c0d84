namespace Skirmora;

/// <summary>What another player is doing.</summary>
public enum PlayerStatus
{
    Offline,
    Online,
    Playing,
}
