namespace Skirmora.Tests;

public sealed class WeightedRandomTests : GameTest
{
    static WeightedRandom<AiStrength> Make(params (AiStrength Strength, int Weight)[] items) =>
        new([.. items.Select(item => new WeightedRandomItem<AiStrength>(item.Strength, item.Weight))]);

    [Fact]
    public void EachIsDrawnAsOftenAsItsWeightSays()
    {
        var draw = Make((AiStrength.Easy, 30), (AiStrength.Medium, 70), (AiStrength.Hard, 0));
        var counts = Enumerable.Range(0, 10000).CountBy(_ => draw.Next()).ToDictionary();
        Assert.InRange(counts[AiStrength.Easy], 2800, 3200);
        Assert.Equal(2, counts.Count);
    }

    [Fact]
    public void EqualSeedsGiveEqualDraws()
    {
        var (one, other) = (Make((AiStrength.Easy, 50), (AiStrength.Hard, 50)), Make((AiStrength.Easy, 50), (AiStrength.Hard, 50)));
        one.SetRandomSeed(4);
        other.SetRandomSeed(4);
        Assert.Equal(Enumerable.Range(0, 50).Select(_ => one.Next()), Enumerable.Range(0, 50).Select(_ => other.Next()));

        // Without seeds of their own, the draws depend on the game's seed.
        Dice.SeedAll(1);
        var first = Make((AiStrength.Easy, 50), (AiStrength.Hard, 50));
        Dice.SeedAll(1);
        var second = Make((AiStrength.Easy, 50), (AiStrength.Hard, 50));
        Assert.Equal(Enumerable.Range(0, 50).Select(_ => first.Next()), Enumerable.Range(0, 50).Select(_ => second.Next()));
    }

    [Theory]
    [InlineData(new[] { 50, 40 }, "The weights of each item must add up to 100.  They currently add up to 90")]
    [InlineData(new[] { 150, -50 }, "The weight distribution list should only have a size of 100 items.  It currently contains 150")]
    public void WeightsMustFit(int[] weights, string message)
    {
        var error = Assert.Throws<InvalidOperationException>(() => Make((AiStrength.Easy, weights[0]), (AiStrength.Hard, weights[1])));
        Assert.Equal(message, error.Message);
    }

    [Theory]
    [InlineData(new[] { 33, 33, 0 }, 2)]
    [InlineData(new[] { 90, 30, 0 }, 2)]
    [InlineData(new[] { 100, 30, 0 }, 1)]
    public void PercentagesThatDontFitAreCorrected(int[] percentages, int drawn)
    {
        var random = WeightedRandom<AiStrength>.OfPercentages([.. percentages.Select((share, place) => new WeightedRandomItem<AiStrength>((AiStrength)place, share))]);
        Assert.Equal(drawn, Enumerable.Range(0, 500).Select(_ => random.Next()).Distinct().Count());
        Assert.Contains("miss 100", Assert.Single(Lines));
    }

    [Fact]
    public void ItemsMustBeThereOnce()
    {
        var error = Assert.Throws<InvalidOperationException>(() => Make((AiStrength.Easy, 50), (AiStrength.Easy, 50)));
        Assert.Equal("Duplicate identifier detected: Easy", error.Message);
        Assert.Throws<ArgumentException>(() => Make());
        Assert.Throws<ArgumentNullException>(() => new WeightedRandom<int>(null!));
    }
}
