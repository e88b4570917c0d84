namespace Skirmora;

/// <summary>A chest of the treasure room.</summary>
public sealed class TreasureChest : ChestOffer
{
    public TreasureChestState State { get; set; }
    public DateTime Start { get; set; }
    public int DurationInSeconds { get; set; }

    /// <summary>Gives its content twice.</summary>
    public bool IsDoubleChest { get; set; }
}
