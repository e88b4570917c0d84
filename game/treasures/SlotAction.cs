namespace Skirmora;

/// <summary>What the player has begun to do in the treasure room.</summary>
public readonly record struct SlotAction(int SlotId, SlotInteraction Interaction);
