using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>The outlines of round bodies as seen on the screen.</summary>
static class Outlines
{
    const int ArcSteps = 32;

    /// <summary>A chain of balls with straight skin between neighbours: a limb, a horn, a tail.</summary>
    public static SKPath Chain(ReadOnlySpan<(SKPoint Centre, float Radius)> balls)
    {
        using var path = new SKPathBuilder();
        if (balls.Length == 1)
            AddHull(path, balls[0], balls[0]);
        for (var i = 1; i < balls.Length; i++)
            AddHull(path, balls[i - 1], balls[i]);
        return path.Detach();
    }

    public static SKPath Line(params SKPoint[] points)
    {
        using var path = new SKPathBuilder();
        path.AddPoly(points, false);
        return path.Detach();
    }

    /// <summary>
    /// The part of a ball's surface within an angle of an axis, or null if that is on the far side. In view coordinates:
    /// x right, y up, z towards the viewer.
    /// </summary>
    public static SKPath? Cap(SKPoint centre, float radius, Vector3 axis, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        var tilt = MathF.Sqrt(axis.X * axis.X + axis.Y * axis.Y);
        SKPoint At(Vector3 direction) => new(centre.X + direction.X * radius, centre.Y - direction.Y * radius);

        // The rim runs through 'near', its point closest to the viewer, and 'side', which is level with the centre.
        var near = tilt > .001f ? (Vector3.UnitZ - axis.Z * axis) / tilt : Vector3.UnitX;
        var side = Vector3.Cross(axis, near);
        IEnumerable<SKPoint> Rim(float from, float to) =>
            Steps(from, to).Select(a => At(cos * axis + sin * (MathF.Cos(a) * near + MathF.Sin(a) * side)));

        if (tilt <= MathF.Abs(cos))
        {
            if (axis.Z < 0)
                return null;
            return cos > 0 ? Shapes.Polygon(Rim(0, MathF.Tau)) : Chain([(centre, radius)]);
        }

        var middle = MathF.Atan2(axis.Y, axis.X);
        var reach = MathF.Acos(cos / tilt);
        var edge = Steps(middle - reach, middle + reach).Select(a => At(new(MathF.Cos(a), MathF.Sin(a), 0))).ToArray();
        var visible = MathF.Acos(Math.Clamp(-cos * axis.Z / (sin * tilt), -1, 1));
        var rim = Rim(-visible, visible).ToArray();
        if (SKPoint.Distance(edge[^1], rim[0]) > SKPoint.Distance(edge[^1], rim[^1]))
            Array.Reverse(rim);
        return Shapes.Polygon(edge.Concat(rim));
    }

    public static IEnumerable<float> Steps(float from, float to) =>
        Enumerable.Range(0, ArcSteps + 1).Select(i => from + (to - from) * i / ArcSteps);

    static void AddHull(SKPathBuilder path, (SKPoint Centre, float Radius) a, (SKPoint Centre, float Radius) b)
    {
        var distance = SKPoint.Distance(a.Centre, b.Centre);
        if (distance <= MathF.Abs(a.Radius - b.Radius) + .01f)
        {
            var big = a.Radius > b.Radius ? a : b;
            path.AddCircle(big.Centre.X, big.Centre.Y, big.Radius, SKPathDirection.Clockwise);
            return;
        }
        var along = MathF.Atan2(b.Centre.Y - a.Centre.Y, b.Centre.X - a.Centre.X) * 180 / MathF.PI;
        var tangent = MathF.Acos((a.Radius - b.Radius) / distance) * 180 / MathF.PI;
        path.ArcTo(Box(a), along + tangent, 360 - 2 * tangent, true);
        path.ArcTo(Box(b), along - tangent, 2 * tangent, false);
        path.Close();
    }

    static SKRect Box((SKPoint Centre, float Radius) ball) =>
        new(ball.Centre.X - ball.Radius, ball.Centre.Y - ball.Radius, ball.Centre.X + ball.Radius, ball.Centre.Y + ball.Radius);
}
