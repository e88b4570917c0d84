using System.Numerics;

namespace Skirmora.Engine;

/// <summary>Random numbers that depend only on the seed, so every machine gets the same ones.</summary>
public sealed class Dice
{
    // The state of the random number generator xoshiro256**. At least one of the four must not be zero.
    ulong a, b, c, d;

    static Dice()
    {
        SeedAll(0);
        App.OnRestart(() => SeedAll(0));
    }

    /// <summary>Starts from a seed. Even consecutive seeds give unrelated sequences.</summary>
    public Dice(ulong seed) => Seed(seed);

    /// <summary>For random choices that must be the same for all players of a room.</summary>
    public static Dice Shared { get; } = new(0);

    /// <summary>For random outcomes that affect the match, but are decided by this client alone.</summary>
    public static Dice Rules { get; } = new(0);

    /// <summary>For looks and sounds, which never affect the game.</summary>
    public static Dice Effects { get; } = new(0);

    /// <summary>Seeds the three shared instances above. The program does this when it starts; otherwise every run would be the same.</summary>
    public static void SeedAll(int seed)
    {
        var seeds = new Dice((ulong)seed);
        Shared.Seed(seeds.Next());
        Rules.Seed(seeds.Next());
        Effects.Seed(seeds.Next());
    }

    /// <summary>Restarts the sequence from a seed.</summary>
    public void Seed(ulong seed)
    {
        a = Mix(ref seed);
        b = Mix(ref seed);
        c = Mix(ref seed);
        d = Mix(ref seed);
    }

    /// <summary>A random integer from the first number up to, but not including, the second; the first if the range is empty.</summary>
    public int Int(int from, int below)
    {
        var count = Math.Max(1, (long)below - from);
        return (int)(from + (long)Math.BigMul(Next(), (ulong)count, out _));
    }

    /// <summary>A random number from 0 up to, but not including, 1.</summary>
    public float Float() => (Next() >> 40) * (1f / (1 << 24));

    /// <summary>A random number in a range.</summary>
    public float Float(float from, float to) => from + (to - from) * Float();

    /// <summary>True with this probability: 0 is never, 1 always.</summary>
    public bool Chance(float chance) => Float() < chance;

    /// <summary>One of the items, all equally likely.</summary>
    public T Pick<T>(IReadOnlyList<T> items) => items[Int(0, items.Count)];

    /// <summary>The index of one of the weights, chosen at random. An index with twice the weight is twice as likely.</summary>
    public int PlaceOf(params ReadOnlySpan<int> weights)
    {
        var total = 0f;
        foreach (var weight in weights)
            total += weight;
        var left = total * Float();
        var picked = 0;
        for (var i = 0; i < weights.Length && left >= 0; i++)
        {
            if (weights[i] <= 0)
                continue;
            picked = i;
            left -= weights[i];
        }
        return picked;
    }

    /// <summary>Puts the items into a random order.</summary>
    public void Shuffle<T>(IList<T> items)
    {
        for (var i = items.Count - 1; i > 0; i--)
        {
            var other = Int(0, i + 1);
            (items[i], items[other]) = (items[other], items[i]);
        }
    }

    /// <summary>A random point in a circle around zero, evenly distributed.</summary>
    public Vector2 InCircle(float radius)
    {
        // Tries points in a square until one is in the circle. An angle won't do: the last digit of sine and cosine differs between machines.
        while (true)
        {
            var point = new Vector2(Float(-1, 1), Float(-1, 1));
            if (point.LengthSquared() <= 1)
                return point * radius;
        }
    }

    ulong Next()
    {
        var result = BitOperations.RotateLeft(b * 5, 7) * 9;
        var shifted = b << 17;
        c ^= a;
        d ^= b;
        b ^= c;
        a ^= d;
        c ^= shifted;
        d = BitOperations.RotateLeft(d, 45);
        return result;
    }

    // The splitmix64 algorithm, which makes unrelated numbers even from consecutive seeds.
    static ulong Mix(ref ulong seed)
    {
        seed += 0x9E3779B97F4A7C15;
        var mixed = (seed ^ (seed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return mixed ^ (mixed >> 31);
    }
}
