using System.Numerics;
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>
/// A figure in space (x right, y up, z forwards, standing at the origin) whose parts are drawn as outlined shapes, the farthest first.
/// Facing is clockwise from "up the screen", in radians.
/// </summary>
sealed class Puppet(Brush brush, float facing)
{
    // Figures are seen from a lower angle than the ground; otherwise only helmets would show.
    const float Pitch = .62f;

    // Feet move with the ground, whose circles are drawn .85 high; from the figures' angle they would be sin(Pitch) high.
    static readonly float GroundStretch = .85f / MathF.Sin(Pitch);

    /// <summary>Left and right, as factors of x.</summary>
    public static readonly int[] Sides = [-1, 1];

    readonly Matrix4x4 view = Matrix4x4.CreateRotationY(facing) * Matrix4x4.CreateScale(1, 1, -1) * Matrix4x4.CreateRotationX(Pitch);
    readonly List<(float Depth, Action Draw)> parts = [];

    public Brush Brush => brush;
    public float Facing => facing;

    /// <summary>A direction or place as the viewer sees it: x right, y up, z towards the viewer.</summary>
    public Vector3 Seen(Vector3 point) => Vector3.Transform(point, view);

    public SKPoint OnScreen(Vector3 point)
    {
        var seen = Seen(point);
        return new(seen.X, -seen.Y);
    }

    /// <summary>The place in figure space that moves as fast as the ground does on the screen.</summary>
    public Vector3 OnGround(Vector3 point)
    {
        var turn = Matrix4x4.CreateRotationY(facing);
        var world = Vector3.Transform(point, turn);
        world.Z *= GroundStretch;
        return Vector3.Transform(world, Matrix4x4.Transpose(turn));
    }

    /// <summary>Adds a part that is drawn in the order of its place; <paramref name="closer"/> moves it towards the viewer.</summary>
    public void Add(Vector3 place, float closer, Action draw) => parts.Add((Seen(place).Z + closer, draw));

    public void Ball(Vector3 centre, float radius, SKColor colour, float closer = 0) => Chain([(centre, radius)], colour, closer);

    public void Limb(Vector3 from, float fromRadius, Vector3 to, float toRadius, SKColor colour, float closer = 0) =>
        Chain([(from, fromRadius), (to, toRadius)], colour, closer);

    /// <summary>A chain of balls with straight skin between neighbours: a limb, a horn, a tail.</summary>
    public void Chain((Vector3 Centre, float Radius)[] balls, SKColor colour, float closer = 0) =>
        Add(Middle(balls.Select(ball => ball.Centre)), closer, () => DrawChain(balls, colour));

    /// <summary>A flat piece with rounded corners: cloth, a wing.</summary>
    public void Plate(Vector3[] corners, SKColor colour, float closer = 0, Action? pattern = null) =>
        Add(Middle(corners), closer, () =>
        {
            using var path = Shapes.Rounded(corners.Select(OnScreen).ToArray());
            brush.Shape(path, colour);
            if (pattern != null)
                brush.Inside(path, pattern);
        });

    public void Draw()
    {
        foreach (var part in parts.OrderBy(part => part.Depth))
            part.Draw();
    }

    public void DrawChain((Vector3 Centre, float Radius)[] balls, SKColor colour)
    {
        using var path = ChainPath(balls);
        brush.Shape(path, colour);
    }

    /// <summary>The part of a ball's surface around an axis: a helmet, a face.</summary>
    public void DrawCap(Vector3 centre, float radius, Vector3 axis, float angle, SKColor colour, float? shade = null)
    {
        using var path = Outlines.Cap(OnScreen(centre), radius, Vector3.Normalize(Seen(axis)), angle);
        if (path != null)
            brush.Shape(path, colour, shade);
    }

    /// <summary>A spot on a ball's surface, if it is on the viewer's side: an eye, a nose.</summary>
    public void DrawSpot(Vector3 centre, float radius, Vector3 direction, float width, float height, SKColor colour)
    {
        var seen = Vector3.Normalize(Seen(direction));
        if (seen.Z > .1f)
        {
            var foreshortened = width * MathF.Max(.55f, MathF.Sqrt(1 - seen.X * seen.X));
            brush.Oval(OnScreen(centre + radius * Vector3.Normalize(direction)), foreshortened, height, colour);
        }
    }

    public void DrawLine(SKColor colour, float width, params Vector3[] points)
    {
        using var line = Outlines.Line([.. points.Select(OnScreen)]);
        brush.Line(line, colour, width);
    }

    /// <summary>A light without an outline.</summary>
    public void DrawStar(Vector3 centre, int points, float reach, float inner, SKColor colour)
    {
        var place = OnScreen(centre);
        using var star = Shapes.Star(points, reach, inner);
        brush.Canvas.Save();
        brush.Canvas.Translate(place);
        brush.Fill(star, colour);
        brush.Canvas.Restore();
    }

    public SKPath ChainPath((Vector3 Centre, float Radius)[] balls) =>
        Outlines.Chain(balls.Select(ball => (OnScreen(ball.Centre), ball.Radius)).ToArray());

    /// <summary>The visible half of a ring around an axis: a belt, a rim.</summary>
    public SKPath RingPath(Vector3 centre, float radius, Vector3 axis)
    {
        var seen = Vector3.Normalize(Seen(axis));
        var near = Vector3.Normalize(Vector3.UnitZ - seen.Z * seen);
        var side = Vector3.Cross(seen, near);
        var middle = OnScreen(centre);
        return Outlines.Line([.. Outlines.Steps(-MathF.PI / 2, MathF.PI / 2).Select(angle =>
        {
            var point = radius * (MathF.Cos(angle) * near + MathF.Sin(angle) * side);
            return new SKPoint(middle.X + point.X, middle.Y - point.Y);
        })]);
    }

    /// <summary>A flat disc that faces along an axis: a shield, a wheel, the brim of a hat.</summary>
    public SKPath DiscPath(Vector3 centre, Vector3 axis, float radius)
    {
        var across = Vector3.Normalize(Vector3.Cross(axis, MathF.Abs(axis.Y) < .9f ? Vector3.UnitY : Vector3.UnitX));
        var up = Vector3.Cross(across, axis);
        return Shapes.Polygon(Outlines.Steps(0, MathF.Tau)
            .Select(angle => OnScreen(centre + radius * (MathF.Cos(angle) * across + MathF.Sin(angle) * up))));
    }

    static Vector3 Middle(IEnumerable<Vector3> points) => points.Aggregate(Vector3.Add) / points.Count();
}
