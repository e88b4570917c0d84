namespace Skirmora;

/// <summary>Keeps the chests that the player has collected.</summary>
/// <remarks>To come.</remarks>
public sealed class TreasureChestController : Component
{
    public static TreasureChestController? Instance => null;

    public int GetNumberOfChests() => 0;

    /// <summary>Draws a chest.</summary>
    /// <param name="add">The player keeps it.</param>
    public TreasureChest GetNewChest(bool add, bool isTutorialScoreRewardChest) => new();
}
