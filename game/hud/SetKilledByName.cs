namespace Skirmora.UI;

/// <summary>Tells the player whom the own army has beaten.</summary>
public sealed class SetKilledByName : Component
{
    public static event Action? OnSkippedKillScreen;

    public void InitKilledPlayer(string playerName)
    {
    }
}
