namespace Skirmora.Tests;

public sealed class InterceptTargetTests
{
    /// <summary>The shot starts at the origin; the target starts 10 units to the right and moves with the given velocity.</summary>
    [Theory]
    [InlineData(5, 0, 0, 0)]
    [InlineData(5, 0, 3, 2.5f)] // moving sideways: a right triangle with sides of 10, 7.5 and 12.5
    [InlineData(5, -5, 0, 1)] // equally fast, and coming closer
    [InlineData(5, 5, 0, 0)] // equally fast, and moving away
    [InlineData(5, 0, 5, 0)] // equally fast, and moving sideways
    [InlineData(5, 3, 0, 5)]
    [InlineData(2, -4, 0, 10f / 6)] // the shot could hit at two moments, and this is the earlier one
    [InlineData(2, 0, 4, 0)] // out of reach
    public void TheShotMeetsTheTarget(float shotSpeed, float x, float z, float seconds)
    {
        var velocity = new Vector3(x, 0, z);
        Assert.Equal(seconds, InterceptTarget.FirstOrderInterceptTime(shotSpeed, new(10, 0, 0), velocity), 0.001f);
        var aim = InterceptTarget.FirstOrderIntercept(Vector3.Zero, Vector3.Zero, shotSpeed, new(10, 0, 0), velocity);
        Assert.Equal(0, Vector3.Distance(new Vector3(10, 0, 0) + velocity * seconds, aim), 0.001f);
    }
}
