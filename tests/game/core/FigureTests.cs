namespace Skirmora.Tests;

public class FigureTests
{
    [Fact]
    public void AFigureFacesTheNearestOfEightWays()
    {
        for (var angle = -180; angle < 360; angle++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
            Assert.Equal((int)MathF.Round(angle / 45f) & 7, Figure.FacingOf(new Vector3(sin, 0, cos) * 3));
        }
        Assert.Equal(0, Figure.FacingOf(Vector3.Zero));
    }
}
