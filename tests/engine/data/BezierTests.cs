/*
 * Checks that an arch 100 wide and 20 high runs from (-50, 0) over (0, 20) to (50, 0), and that
 * its direction has length 1, points up before the middle and down after it.
 */
using System.Numerics;

namespace Skirmora.Engine.Tests;

public sealed class BezierTests
{
    [Theory]
    [InlineData(0, -50, 0)]
    [InlineData(0.5f, 0, 20)]
    [InlineData(1, 50, 0)]
    public void AnArchRisesInItsMiddle(float share, float x, float y)
    {
        var point = Bezier.Arch(100, 20).At(share);
        Assert.True(Vector2.Distance(new(x, y), point) < 0.01f, $"{point}");
    }

    [Fact]
    public void AnArchLeadsUpAndDownAgain()
    {
        var arch = Bezier.Arch(100, 20);
        Assert.True(arch.Direction(0.1f).Y > 0.1f && arch.Direction(0.9f).Y < -0.1f);
        Assert.Equal(0, arch.Direction(0.5f).Y, 0.001f);
        Assert.Equal(1, arch.Direction(0.2f).Length(), 0.001f);
    }
}
