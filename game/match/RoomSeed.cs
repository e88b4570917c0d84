namespace Skirmora;

/// <summary>The number from which all peers of a room draw the same names and places.</summary>
public static class RoomSeed
{
    public const string Key = "Seed";

    /// <summary>Draws the number of a new room, in which no bot has the name of the player who opens it.</summary>
    public static string Draw()
    {
        var own = Player.Instance?.PlayerName ?? "";
        while (true)
        {
            var seed = Dice.Rules.Int(0, int.MaxValue);
            if (!SwarmGroupAIController.DrawNames(new((uint)seed)).Contains(own, StringComparer.OrdinalIgnoreCase))
                return $"{seed}";
        }
    }

    /// <summary>Dice that roll the same for everybody in the room.</summary>
    public static Dice NewDice() =>
        new((uint)(long.TryParse(Multiplayer.Client.Room.Properties.Get(Key, "0"), out var seed) ? seed : 0));
}
