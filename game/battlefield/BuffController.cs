namespace Skirmora;

/// <summary>Owns the player's potions.</summary>
public sealed class BuffController : Component
{
    public static BuffController? Instance => null;

    /// <summary>Adds so many packs of a potion, if there is one with that id.</summary>
    public void AddPotionToInventory(int id, int amount)
    {
    }
}
