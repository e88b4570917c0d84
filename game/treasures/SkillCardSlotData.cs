namespace Skirmora;

/// <summary>One of the places for cards in the treasure room.</summary>
/// <param name="slotId">From 0, or <see cref="TreasureRoomController.BonusSlotId"/>.</param>
public sealed class SkillCardSlotData(int slotId)
{
    public int SlotId => slotId;

    /// <summary>The chest in this place; null until it is paid for.</summary>
    public TreasureChest? Chest { get; set; }

    /// <summary>The content of the chest; null while it is closed.</summary>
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

    /// <summary>Whether its content is given twice.</summary>
    public bool IsDoubleCard
    {
        get => Chest?.IsDoubleChest ?? field;
        set
        {
            field = value;
            Chest?.IsDoubleChest = value;
        }
    }

    /// <summary>Whether it costs a film instead of gold.</summary>
    public bool IsVideoCard { get; init; }

    /// <summary>Whether it can be bought now, or as soon as the chests before it are open.</summary>
    public bool IsPurchasable { get; set; }
}
