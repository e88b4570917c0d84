namespace Skirmora;

/// <summary>Makes the armies of a battle.</summary>
public sealed class UnitCreator : Component
{
    public static UnitCreator? Instance => null;

    /// <summary>Makes the player's army, at once or after a second.</summary>
    public void StartCreatePlayer(bool instant, int legionCount)
    {
    }
}
