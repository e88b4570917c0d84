namespace Skirmora;

/// <summary>A slot of the treasure room: a chest to open, or a card for sale.</summary>
/// <param name="slotId">From 0, or <see cref="TreasureRoomController.BonusSlotId"/>.</param>
public sealed class SkillCardSlotData(int slotId)
{
    public int SlotId => slotId;

    /// <summary>The chest in this slot; null for a card that hasn't been bought yet.</summary>
    public TreasureChest? Chest { get; set; }

    /// <summary>The contents of the chest; null while it is closed.</summary>
    public ChestContent? ChestContent => State == TreasureChestState.Opened ? Chest?.GetChosenChestContent() : null;

    public TreasureChestState State
    {
        get => Chest?.State ?? field;
        set
        {
            field = value;
            Chest?.State = value;
        }
    }

    /// <summary>Whether the player gets the contents twice.</summary>
    public bool IsDoubleCard
    {
        get => Chest?.IsDoubleChest ?? field;
        set
        {
            field = value;
            Chest?.IsDoubleChest = value;
        }
    }

    /// <summary>Whether the player gets the card by watching a video instead of paying gold.</summary>
    public bool IsVideoCard { get; init; }

    /// <summary>Whether the card can be bought as soon as all chests are open.</summary>
    public bool IsPurchasable { get; set; }
}
