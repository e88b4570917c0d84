namespace Skirmora.ConquerObjects;

/// <summary>Something on the map that an army can conquer.</summary>
/// <remarks>To come.</remarks>
public abstract class ConquerObject : Component
{
    public enum Type
    {
        Unknown,
        MercenaryCamp,
        RuneStone,
        Treasure,
        PowerUp,
        TreasureSkill,
    }

    /// <summary>Raised with the conqueror's id, what was conquered, its place and its number in the room.</summary>
    public static Signal<int, Type, Vector3, int> OnObjectSuccessfulConquered { get; } = new();
}
