/*
 * Checks that a curve sorts its keys, runs straight between them and stays level outside: time 3
 * lies halfway between (2, 10) and (4, 20) and gives 15.
 */
namespace Skirmora.Engine.Tests;

public class CurveTests
{
    [Theory]
    [InlineData(-1, 10)]
    [InlineData(2, 10)]
    [InlineData(3, 15)]
    [InlineData(4, 20)]
    [InlineData(7, 5)]
    [InlineData(99, 5)]
    public void ItIsStraightBetweenItsKeysAndLevelBeyondThem(float time, float value)
    {
        var curve = new Curve((4, 20), (2, 10), (7, 5));
        Assert.Equal(value, curve.At(time));
        Assert.Equal(7, curve.End);
    }

    [Fact]
    public void WithoutKeysItIsZero() => Assert.Equal((0, 0), (new Curve().At(3), new Curve().End));
}
