namespace Skirmora;

/// <summary>The number from which all peers of a room draw the same names and places.</summary>
static class RoomSeed
{
    public const string Key = "Seed";

    /// <summary>Draws the number of a new room.</summary>
    public static string Draw() => Dice.Rules.Int(0, int.MaxValue).ToString();

    /// <summary>Dice that fall alike for everybody in the room.</summary>
    public static Dice NewDice() =>
        new((uint)(long.TryParse(Multiplayer.Client.Room.Properties.Get(Key, "0"), out var seed) ? seed : 0));
}
