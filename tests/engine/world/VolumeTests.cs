/*
 * Checks where the edges of the shapes are, by contacts and by a search around a point. The theory
 * places two shapes just outside and then just inside the distance at which they should touch, and
 * counts the contacts that begin. The search needs no frame: CollectAround is asked directly after
 * the shapes are added.
 */
using System.Numerics;
using static Skirmora.Engine.VolumeShape;

namespace Skirmora.Engine.Tests;

public class VolumeTests : EngineTest
{
    static readonly int Bodies = Layers.Add("Body");
    static readonly uint Layer = Layers.Mask(Bodies);

    public VolumeTests() => Layers.Meet(Bodies, Bodies);

    /// <summary>Circles and half circles have the radius 1, boxes are 4 wide and 2 deep.</summary>
    static Volume Add(VolumeShape shape, float turn, Vector3 place = default)
    {
        var volume = new Volume { Shape = shape, Size = new(4, 2) };
        var item = new SceneObject { Layer = Bodies, LocalPosition = place, LocalAngle = turn, Components = { volume } };
        Scenes.Current.Add(item);
        return volume;
    }

    /// <summary>
    /// The object is never added to a scene; it only turns the angle into a direction, by the same
    /// convention as the shapes' own angles.
    /// </summary>
    static Vector3 Toward(float angle, float distance) => new SceneObject { LocalAngle = angle }.Forward * distance;

    // Two shapes, each with its angle; the direction from the first to the second; and the distance at which they touch.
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
        // The distances follow from geometry. A box turned by 45 degrees reaches (2 + 1) / √2 =
        // 2.12132 sideways, which with the other box's 2 makes 4.12132. The scale multiplies
        // shapes and distance, but not the margin of 0.01.
        foreach (var scale in new[] { 1f, 5f })
        {
            var (begins, lines) = (0, new List<string>());
            var first = Add(one, turn);
            var second = Add(other, otherTurn);
            first.Object.Add(new Toucher(lines) { OnBegin = _ => begins++ });
            first.Object.LocalScale = second.Object.LocalScale = new(scale);

            // Both shapes are still at the origin, so this has to come before the first frame, or
            // a contact would begin there.
            second.Object.LocalPosition = Toward(direction, distance * scale + 0.01f);
            App.Frame();
            Assert.Equal(0, begins);
            second.Object.LocalPosition = Toward(direction, distance * scale - 0.01f);
            App.Frame();
            // At distance 0, the two halves form a full circle and share only their flat edge,
            // which doesn't count as touching.
            Assert.Equal(distance > 0 ? 1 : 0, begins);
            first.Object.Destroy();
            second.Object.Destroy();
            // Destroyed objects can touch others until the frame ends, so this one keeps them away
            // from the next pair.
            App.Frame();
        }
    }

    [Fact]
    public void AShapeMayLieWithItsMiddleOnACorner()
    {
        Add(FrontHalf, 0);
        // The box covers x from -4 to 0 and z from -2 to 0, so its corner lies on the middle of
        // the half circle's flat edge.
        Add(Box, 0, new(-2, 0, -1));
        var found = new List<Volume>();
        Volumes.CollectAround(new(1, 0, 0), 0.1f, Layer, found);
        Assert.Single(found);
        Volumes.CollectAround(Vector3.Zero, 0.1f, Layer, found);
        // The list isn't cleared: one from the first search plus both shapes from the second.
        Assert.Equal(3, found.Count);
    }
}
