namespace Skirmora.ConquerObjects;

/// <summary>Which power-up a shrine gives.</summary>
public static class PowerUpDraw
{
    /// <summary>Of a power-up without a weight.</summary>
    const int EqualWeight = 33;

    static readonly PowerUpType[] Types = [PowerUpType.Bomb, PowerUpType.BoidMagnet, PowerUpType.PowerStar];

    /// <param name="seed">Equal seeds give equal power-ups.</param>
    public static PowerUpType Next(PowerUp.ScoreSegment segment, int seed)
    {
        var weights = GetWeights(segment);
        return new Dice((uint)seed).Pick(Types, type => weights[Array.IndexOf(Types, type)]);
    }

    /// <summary>What an army's goat carries besides: never a star.</summary>
    public static PowerUpType NextForGoat(int seed) => new Dice((uint)~seed).Pick([PowerUpType.Bomb, PowerUpType.BoidMagnet]);

    /// <summary>Of bomb, magnet and star. What somebody wrote below 0 is 0; if nothing is left, all are alike.</summary>
    static int[] GetWeights(PowerUp.ScoreSegment segment)
    {
        var tuning = Balancing.Instance;
        List<PowerUp.PowerUpWeights> rows = segment switch
        {
            PowerUp.ScoreSegment.First => tuning.PowerUpWeightFirstScoreThird,
            PowerUp.ScoreSegment.Second => tuning.PowerUpWeightSecondScoreThird,
            PowerUp.ScoreSegment.Last => tuning.PowerUpWeightLastScoreThird,
            _ => [],
        };
        int[] weights = [.. Types.Select(type => Math.Max(0, rows.LastOrDefault(row => row.PowerUpType == type)?.Weight ?? EqualWeight))];
        if (rows.Count > 0 && weights.Sum() is not 100 and var sum)
            Log.Warning($"The weights of power-ups for {segment} make {sum} per cent, not 100.");
        return weights.Sum() > 0 ? weights : [.. Types.Select(_ => EqualWeight)];
    }
}
