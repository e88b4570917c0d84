namespace Skirmora;

/// <summary>Something that the player has started to do in the treasure room.</summary>
public readonly record struct SlotAction(int SlotId, SlotInteraction Interaction);
