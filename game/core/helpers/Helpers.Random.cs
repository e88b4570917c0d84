namespace Skirmora;

// Random choices.
public static partial class Helpers
{
    /// <summary>Chooses the index of a random member, by probabilities in per cent. Returns -1 if these are invalid.</summary>
    [Unused]
    public static int PickRandomMemberIndexWithProbability<T>(IReadOnlyList<T> members, IReadOnlyList<int> probabilities)
    {
        if (members.Count != probabilities.Count)
            Log.Warning("Length of members and probabilities has to be equal!");
        else if (probabilities.Sum() != 100)
            Log.Warning("Sum of probabilities has to be 100!");
        else
            return Dice.Rules.PlaceOf([.. probabilities]);
        return -1;
    }

    /// <summary>Random indices of a list without repeats, the same for every player with the same seed. Null if the list is too short.</summary>
    public static int[]? GetIndexOfNRandomMembers(int listSize, int amountToPick, int seed)
    {
        if (listSize < amountToPick)
            return null;
        var left = Enumerable.Range(0, listSize).ToList();
        var picks = new int[amountToPick];
        for (var i = 0; i < amountToPick; i++)
        {
            var place = new Dice((ulong)seed).Int(0, left.Count);
            picks[i] = left[place];
            left.RemoveAt(place);
        }
        return picks;
    }

    public static bool RollTwoFaceDiceWithChance(float chanceForSideA) => Dice.Rules.Chance(chanceForSideA);

    /// <summary>A random point in a ring, scaled so that the ring's outer radius is 1.</summary>
    public static Vector2 GetRandomPointInAnnulus(float rOut, float rIn)
    {
        var angle = MathF.Tau * Dice.Rules.Float();
        // In an evenly filled disc, larger distances are more common. The sum of two random numbers, folded back at 1, has this distribution.
        var distance = Dice.Rules.Float() + Dice.Rules.Float();
        if (distance > 1)
            distance = 2 - distance;
        if (distance < rIn / rOut)
            distance = rIn / rOut + distance * (rOut - rIn) / rIn;
        return PolarToCart(angle, distance);
    }

    [Unused] public static void Shuffle<T>(IList<T> list) => Dice.Rules.Shuffle(list);

    [Unused] public static T RandomEnumValue<T>() where T : struct, Enum => Dice.Rules.Pick(Enum.GetValues<T>());
}
