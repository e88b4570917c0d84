namespace Skirmora;

/// <summary>What can be done with a chest of the treasure room. The numbers are saved.</summary>
public enum TreasureChestState
{
    Empty,
    Locked,
    Opened,
    ReadyToOpen,
}
