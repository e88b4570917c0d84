namespace Skirmora.ConquerObjects;

/// <summary>Decides which power-up a shrine gives.</summary>
public static class PowerUpDraw
{
    /// <summary>The weight of a power-up that isn't in the table.</summary>
    const int EqualWeight = 33;

    static readonly PowerUpType[] ForGoats = [.. PowerUpKind.All.Where(static kind => kind.IsForGoats).Select(static kind => kind.Type)];
    static readonly Dice Dice = new(0);

    /// <param name="seed">The same seed gives the same power-up.</param>
    public static PowerUpType Next(PowerUp.ScoreSegment segment, int seed)
    {
        var tuning = Balancing.Instance;
        var rows = segment switch
        {
            PowerUp.ScoreSegment.First => tuning.PowerUpWeightFirstScoreThird,
            PowerUp.ScoreSegment.Second => tuning.PowerUpWeightSecondScoreThird,
            PowerUp.ScoreSegment.Last => tuning.PowerUpWeightLastScoreThird,
            _ => null,
        };
        var sum = 0;
        Span<int> weights = stackalloc int[PowerUpKind.All.Length];
        for (var i = 0; i < weights.Length; i++)
            sum += weights[i] = WeightOf(PowerUpKind.All[i].Type, rows);
        if (rows is { Count: > 0 } && sum != 100)
            Log.Warning($"The weights of power-ups for {segment} make {sum} per cent, not 100.");
        if (sum == 0)
            weights.Fill(EqualWeight);
        Dice.Seed((uint)seed);
        return PowerUpKind.All[Dice.PlaceOf(weights)].Type;
    }

    /// <summary>Chooses the second power-up, which an army's goat carries.</summary>
    public static PowerUpType NextForGoat(int seed)
    {
        Dice.Seed((uint)~seed);
        return Dice.Pick(ForGoats);
    }

    /// <summary>The power-up's weight. If several rows list it, the last one counts. A negative weight counts as 0.</summary>
    static int WeightOf(PowerUpType type, List<PowerUp.PowerUpWeights>? rows)
    {
        for (var i = rows?.Count - 1 ?? -1; i >= 0; i--)
            if (rows![i].PowerUpType == type)
                return Math.Max(0, rows[i].Weight);
        return EqualWeight;
    }
}
