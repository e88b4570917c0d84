namespace Skirmora;

/// <summary>Chooses random identifiers, in proportion to their weights. Any thread may use it.</summary>
public sealed class WeightedRandom<TIdentifier>
{
    const int DefaultDistributionSize = 100;

    readonly TIdentifier[] distribution;
    readonly Lock randomLock = new();
    Dice dice = new((ulong)Dice.Rules.Int(0, int.MaxValue));

    /// <param name="distributionSize">The sum of the weights.</param>
    public WeightedRandom(WeightedRandomItem<TIdentifier>[] items, int distributionSize = DefaultDistributionSize)
    {
        Check(items, distributionSize);
        distribution = [.. items.SelectMany(item => Enumerable.Repeat(item.Identifier, Math.Max(0, item.Weight)))];
        if (distribution.Length != distributionSize)
            throw new InvalidOperationException(
                $"The weight distribution list should only have a size of {distributionSize} items.  "
                + $"It currently contains {distribution.Length}");
    }

    /// <summary>Creates one from percentages that were written by hand. If they don't add up to 100, the last ones are adjusted.</summary>
    public static WeightedRandom<TIdentifier> OfPercentages(WeightedRandomItem<TIdentifier>[] items)
    {
        var (fitting, left) = (items.ToArray(), DefaultDistributionSize);
        for (var i = 0; i < items.Length; i++)
        {
            fitting[i] = items[i] with { Weight = Math.Clamp(items[i].Weight, 0, left) };
            left -= fitting[i].Weight;
        }
        if (left > 0 && items.Length > 0)
        {
            var last = Math.Max(0, Array.FindLastIndex(fitting, item => item.Weight > 0));
            fitting[last] = fitting[last] with { Weight = fitting[last].Weight + left };
        }
        if (!fitting.SequenceEqual(items))
            Log.Warning($"The percentages of {items[0].Identifier} and others miss 100 by {DefaultDistributionSize - items.Sum(item => (long)item.Weight)}.");
        return new(fitting);
    }

    static void Check(WeightedRandomItem<TIdentifier>[] items, int distributionSize)
    {
        if (items == null)
            throw new ArgumentNullException(nameof(items), "The array of WeightedRandomItem<TIdentifer> items cannot be null");
        if (items.Length == 0)
            throw new ArgumentException("The array of WeightedRandomItem<TIdentifer> items cannot be empty", nameof(items));
        var known = new HashSet<TIdentifier>();
        foreach (var item in items)
            if (!known.Add(item.Identifier))
                throw new InvalidOperationException($"Duplicate identifier detected: {item.Identifier}");
        var sum = items.Sum(item => item.Weight);
        if (sum != distributionSize)
            throw new InvalidOperationException(
                $"The weights of each item must add up to {distributionSize}.  They currently add up to {sum}");
    }

    public TIdentifier Next()
    {
        lock (randomLock)
            return distribution[dice.Int(0, distribution.Length)];
    }

    /// <summary>Starts a new random sequence. The same seed gives the same sequence.</summary>
    [Unused] public void SetRandomSeed(int seed) => dice = new((ulong)seed);
}
