namespace Skirmora;

/// <summary>The random seed from which all peers in a room draw the same names for bots and the same places for free soldiers.</summary>
public static class RoomSeed
{
    public const string Key = "Seed";

    /// <summary>Chooses a new room's seed, and makes sure that no bot gets the name of the player who opens the room.</summary>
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
