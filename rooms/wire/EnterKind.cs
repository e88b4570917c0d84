namespace Skirmora.Rooms;

/// <summary>How a player asks to enter a room.</summary>
enum EnterKind : byte
{
    Join,
    JoinOrCreate,
    Create,
    Random,
}
