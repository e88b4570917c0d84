namespace Skirmora.Tests;

public sealed class IabResultTests
{
    [Theory]
    [InlineData("1500 Gold, 20 Rubies, 30 XP", 1500, 20, 30, "", "", "")]
    [InlineData("500 Gold 20 Gold", 500, 0, 0, "", "", "")]
    [InlineData("Gold 500", 0, 0, 0, "", "", "")]
    [InlineData("many Gold", 0, 0, 0, "", "", "")]
    [InlineData("7 Potion, x Potion, 9 Potion, 101 Hero, a.b.c Pack", 0, 0, 0, "7,9", "101", "a.b.c")]
    [InlineData("", 0, 0, 0, "", "", "")]
    public void ADescriptionTellsTheContents(string description, int gold, int rubies, int xp, string potions, string heroes, string packs)
    {
        var result = new IabResult(description);
        Assert.Equal((gold, rubies, xp), (result.Gold, result.Rubies, result.XP));
        Assert.Equal((potions, heroes, packs), (Join(result.Potions), Join(result.HeroIds), Join(result.Packs)));
    }

    static string Join<T>(IEnumerable<T> items) => string.Join(',', items);
}
