/*
 * Checks the random numbers: that a seed leads to fixed results, that the shared generators do not
 * disturb each other, and that the draws are fairly spread. The generators behind Rules, Shared
 * and Effects are static, so the class runs in the collection of the engine tests.
 */
namespace Skirmora.Engine.Tests;

[Collection("Engine")]
public class DiceTests
{
    [Fact]
    public void TheSequenceIsTheSameOnEveryMachine()
    {
        var dice = new Dice(7);
        // These results pin down the generator and how much each call draws from it; a change to
        // either shows here.
        Assert.Equal((700, 278, 3), (dice.Int(0, 1000), dice.Int(0, 1000), dice.Int(-5, 5)));
        Assert.Equal(2066298994, dice.Int(int.MinValue, int.MaxValue));
        Assert.Equal((0.99086022f, 2.3638697f, -1.9258702f), (dice.Float(), dice.Float(-2, 3), dice.InCircle(10).X));
    }

    [Fact]
    public void DrawingForLooksLeavesTheRulesAlone()
    {
        Dice.SeedAll(5);
        var (rules, shared) = (Dice.Rules.Int(0, 1000000), Dice.Shared.Int(0, 1000000));
        Assert.NotEqual(rules, shared);

        Dice.SeedAll(5);
        // If Effects shared its sequence with one of the others, this draw would shift the numbers
        // that follow.
        Dice.Effects.Float();
        Assert.Equal((rules, shared), (Dice.Rules.Int(0, 1000000), Dice.Shared.Int(0, 1000000)));
    }

    [Fact]
    public void EverythingIsAsLikelyAsItShouldBe()
    {
        const int Draws = 100000;
        var dice = new Dice(1);
        var counts = new Dictionary<string, int>();
        void Count(string what) => counts[what] = counts.GetValueOrDefault(what) + 1;
        // The zeros at both ends must not be drawn even once: a single "weight 0" would add an
        // entry that the expected table lacks.
        int[] weights = [0, 1, 3, 0], order = [0, 1, 2];
        for (var i = 0; i < Draws; i++)
        {
            Count($"int {dice.Int(3, 6)}");
            Count($"weight {weights[dice.PlaceOf(weights)]}");
            Count($"chance {dice.Chance(0.25f)}");
            // A circle with radius √2 has half the area of one with radius 2, so points spread
            // evenly over the area fall into it half of the time.
            Count($"inner half {dice.InCircle(2).Length() < MathF.Sqrt(2)}");
            dice.Shuffle(order);
            Count($"order {string.Join("", order)}");
        }

        // Rounding to two digits allows for chance, and the fixed seed keeps the counts the same
        // in each run.
        var shares = counts.ToDictionary(count => count.Key, count => Math.Round((double)count.Value / Draws, 2));
        Assert.Equal(new()
        {
            ["int 3"] = 0.33,
            ["int 4"] = 0.33,
            ["int 5"] = 0.33,
            ["weight 1"] = 0.25,
            ["weight 3"] = 0.75,
            ["chance True"] = 0.25,
            ["chance False"] = 0.75,
            ["inner half True"] = 0.5,
            ["inner half False"] = 0.5,
            ["order 012"] = 0.17,
            ["order 021"] = 0.17,
            ["order 102"] = 0.17,
            ["order 120"] = 0.17,
            ["order 201"] = 0.17,
            ["order 210"] = 0.17,
        }, shares);
    }
}
