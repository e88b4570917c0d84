using System.Numerics;
using static Skirmora.Engine.VolumeShape;

namespace Skirmora.Engine.Tests;

public class VolumeTests : EngineTest
{
    static readonly uint Layer = Layers.Mask("Body");

    public VolumeTests() => Layers.Meet("Body", "Body");

    /// <summary>Circles and half circles have the radius 1, boxes are 4 wide and 2 deep.</summary>
    static Volume Add(VolumeShape shape, float turn, Vector3 place = default)
    {
        var volume = new Volume { Shape = shape, Size = new(4, 2) };
        var item = new SceneObject { Layer = Layers.Number("Body"), LocalPosition = place, LocalAngle = turn, Components = { volume } };
        Scenes.Current.Add(item);
        return volume;
    }

    static Vector3 Toward(float angle, float distance) => new SceneObject { LocalAngle = angle }.Forward * distance;

    // Two shapes, each with its turn; then how far apart they touch when the second one lies in that direction from the first.
    [Theory]
    [InlineData(Circle, 0, Circle, 0, 30, 2)]
    [InlineData(FrontHalf, 0, Circle, 0, 0, 2)]
    [InlineData(FrontHalf, 0, Circle, 0, 90, 2)]
    [InlineData(FrontHalf, 0, Circle, 0, 135, 1.41421f)]
    [InlineData(FrontHalf, 0, Circle, 0, 180, 1)]
    [InlineData(FrontHalf, 90, Circle, 0, 270, 1)]
    [InlineData(BackHalf, 0, Circle, 0, 0, 1)]
    [InlineData(BackHalf, 90, Circle, 0, 270, 2)]
    [InlineData(FrontHalf, 0, FrontHalf, 180, 0, 2)]
    [InlineData(FrontHalf, 0, BackHalf, 180, 0, 1)]
    [InlineData(FrontHalf, 0, FrontHalf, 0, 90, 2)]
    [InlineData(FrontHalf, 0, BackHalf, 0, 90, 0)]
    [InlineData(FrontHalf, 77, BackHalf, 77, 167, 0)]
    [InlineData(Box, 0, Circle, 0, 90, 3)]
    [InlineData(Box, 90, Circle, 0, 90, 2)]
    [InlineData(Box, 0, Circle, 0, 60, 3.22304f)]
    [InlineData(Box, 0, Box, 90, 90, 3)]
    [InlineData(Box, 0, Box, 45, 90, 4.12132f)]
    [InlineData(Box, 0, FrontHalf, 90, 90, 2)]
    [InlineData(Box, 0, BackHalf, 90, 90, 3)]
    public void ShapesTouchUpToTheirEdges(VolumeShape one, float turn, VolumeShape other, float otherTurn, float direction, float distance)
    {
        foreach (var scale in new[] { 1f, 5f })
        {
            var (begins, lines) = (0, new List<string>());
            var first = Add(one, turn);
            var second = Add(other, otherTurn);
            first.Object.Add(new Toucher(lines) { OnBegin = _ => begins++ });
            first.Object.LocalScale = second.Object.LocalScale = new(scale);

            second.Object.LocalPosition = Toward(direction, distance * scale + 0.01f);
            App.Frame();
            Assert.Equal(0, begins);
            second.Object.LocalPosition = Toward(direction, distance * scale - 0.01f);
            App.Frame();
            Assert.Equal(distance > 0 ? 1 : 0, begins);
            first.Object.Destroy();
            second.Object.Destroy();
            App.Frame();
        }
    }

    [Fact]
    public void AShapeMayLieWithItsMiddleOnACorner()
    {
        Add(FrontHalf, 0);
        Add(Box, 0, new(-2, 0, -1));
        var found = new List<Volume>();
        Volumes.CollectAround(new(1, 0, 0), 0.1f, Layer, found);
        Assert.Single(found);
        Volumes.CollectAround(Vector3.Zero, 0.1f, Layer, found);
        Assert.Equal(3, found.Count);
    }

    // A shape with its turn; then the x at which a ray along z = 0.5 enters it, going right from x = -10.
    [Theory]
    [InlineData(Circle, 0, -0.86603f)]
    [InlineData(FrontHalf, 0, -0.86603f)]
    [InlineData(FrontHalf, 90, 0f)]
    [InlineData(BackHalf, 90, -0.86603f)]
    [InlineData(BackHalf, 0, null)]
    [InlineData(Box, 0, -2f)]
    [InlineData(Box, 90, -1f)]
    [InlineData(Box, 45, -1.91421f)]
    public void RaysEnterShapesAtTheirEdges(VolumeShape shape, float turn, float? x)
    {
        Add(shape, turn, new(100, 0, 100));
        var (from, to) = (new Vector3(90, 3, 100.5f), new Vector3(110, 3, 100.5f));
        var hit = Volumes.CastRay(from, to, Layer);
        Assert.Equal(x != null, hit != null);
        Assert.Equal(x ?? 0, hit?.Point.X - 100 ?? 0, 1e-3f);
        Assert.Null(Volumes.CastRay(from, new(97, 3, 100.5f), Layer));
    }

    [Fact]
    public void ARayHitsTheNearestOfItsLayersThatItDoesNotStartIn()
    {
        Add(Circle, 0);
        Add(Circle, 0, new(20, 0, 0));
        var near = Add(Circle, 0, new(10, 0, 0));
        Add(Circle, 0, new(5, 0, 0)).Object.Layer = Layers.Number("Ghost");
        App.Frame();
        Assert.Equal(new RayHit(near, new(9, 0, 0)), Volumes.CastRay(default, new(100, 0, 0), Layer));
        near.IsEnabled = false;
        Assert.Equal(19, Volumes.CastRay(default, new(100, 0, 0), Layer)?.Point.X);
        Assert.Null(Volumes.CastRay(default, default, Layer));
    }
}
