namespace Skirmora;

/// <summary>The number from which all peers of a room draw the same names and places.</summary>
static class RoomSeed
{
    /// <summary>Dice that fall alike for everybody in the room.</summary>
    public static Dice NewDice() =>
        new((uint)(long.TryParse(Multiplayer.Client.Room.Properties.Get("Seed", "0"), out var seed) ? seed : 0));
}
