namespace Skirmora.Rooms;

/// <summary>The ways into a room.</summary>
enum EnterKind : byte
{
    Join,
    JoinOrCreate,
    Create,
    Random,
}
