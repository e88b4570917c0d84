namespace Skirmora;

/// <summary>What the player does with a slot of the treasure room.</summary>
public enum SlotInteraction
{
    GoldPurchase,
    Opening,
    VideoPurchase,
    None,
}
