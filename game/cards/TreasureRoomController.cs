namespace Skirmora;

/// <summary>Sells and opens the chests of the treasure room.</summary>
/// <remarks>To come.</remarks>
public sealed class TreasureRoomController : Component
{
    /// <summary>A battle lies between two visits.</summary>
    public static void ResetOnGameStart()
    {
    }
}
