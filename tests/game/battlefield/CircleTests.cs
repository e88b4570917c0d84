namespace Skirmora.Tests;

public sealed class CircleTests
{
    /// <summary>The centres of the circles are 5 units apart.</summary>
    [Theory]
    [InlineData(2, 3, true, false)]
    [InlineData(2, 2.9f, false, false)]
    [InlineData(10, 5, true, true)]
    [InlineData(10, 5.1f, true, false)]
    [InlineData(5, 10, true, false)]
    [InlineData(5, 0, true, true)]
    public void TouchingCounts(float radius, float otherRadius, bool intersects, bool contains)
    {
        var (one, other) = (new Circle(default, radius), new Circle(new(3, 4), otherRadius));
        Assert.Equal((intersects, contains), (one.Intersects(other), one.Contains(other)));
    }
}
