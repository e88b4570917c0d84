/*
 * Builds closed paths for brushes to fill, outline or clip to. Circle and Cloud rest on Oval, Star
 * on Polygon, and Patch on Rounded, with Polar supplying corners by angle. The methods that return
 * a path make a new one, which the caller has to dispose.
 */
using SkiaSharp;

namespace Skirmora.Art;

/// <summary>Simple closed paths.</summary>
static class Shapes
{
    public static SKPath Circle(float x, float y, float radius) => Oval(x, y, radius, radius);

    public static SKPath Oval(float x, float y, float radiusX, float radiusY)
    {
        using var path = new SKPathBuilder();
        path.AddOval(new(x - radiusX, y - radiusY, x + radiusX, y + radiusY), SKPathDirection.Clockwise);
        return path.Detach();
    }

    public static SKPath RoundBox(SKRect area, float radius)
    {
        using var path = new SKPathBuilder();
        path.AddRoundRect(area, radius, radius, SKPathDirection.Clockwise);
        return path.Detach();
    }

    public static SKPath Polygon(IEnumerable<SKPoint> corners)
    {
        using var path = new SKPathBuilder();
        // The true closes the path, so the first corner needn't be repeated at the end.
        path.AddPoly(corners.ToArray(), true);
        return path.Detach();
    }

    /// <summary>A star with one point to the right.</summary>
    public static SKPath Star(int points, float reach, float inner) => Polygon(Enumerable.Range(0, 2 * points)
        .Select(corner => Polar(corner * 180f / points, corner % 2 == 0 ? reach : inner)));

    /// <summary>The joint outline of several circles, for clouds, treetops and blossoms.</summary>
    public static SKPath Cloud(IEnumerable<(float X, float Y, float Radius)> circles)
    {
        // Starts empty, and each round replaces it with its union with one circle. The previous
        // path is disposed at the end of the round, the last one goes to the caller. Without
        // circles the path stays empty.
        var cloud = new SKPath();
        foreach (var (x, y, radius) in circles)
        {
            using var circle = Circle(x, y, radius);
            using var before = cloud;
            cloud = before.Op(circle, SKPathOp.Union);
        }
        return cloud;
    }

    /// <summary>A round patch, irregular enough not to look like a circle.</summary>
    public static SKPath Patch(Random random, SKPoint centre, float radiusX, float radiusY)
    {
        const int corners = 9;
        return Rounded([.. Enumerable.Range(0, corners).Select(corner =>
        {
            // Nine corners, 40 degrees apart, at .87 to 1.13 of the radius. Each takes one number
            // from the random source, so another count of corners also shifts whatever is drawn
            // from that source afterwards.
            var point = Polar(corner * 360f / corners, .87f + .26f * random.NextSingle());
            return new SKPoint(centre.X + point.X * radiusX, centre.Y + point.Y * radiusY);
        })]);
    }

    /// <summary>
    /// Degrees count from the right, and as y grows downwards on the canvas, they turn clockwise:
    /// 90 degrees at length 10 is (0, 10), below the centre.
    /// </summary>
    public static SKPoint Polar(float degrees, float length)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(cos * length, sin * length);
    }

    /// <summary>The point at that distance in a direction of length 1.</summary>
    public static SKPoint Along(this SKPoint point, SKPoint direction, float length) =>
        new(point.X + direction.X * length, point.Y + direction.Y * length);

    /// <summary>A closed curve that rounds the corners of a polygon.</summary>
    public static SKPath Rounded(ReadOnlySpan<SKPoint> corners)
    {
        using var path = new SKPathBuilder();
        // The curve runs from the middle of one edge to the middle of the next and is only pulled
        // towards the corner between them. With corners (0, 0), (10, 0), (10, 10) and (0, 10) it
        // starts at (0, 5) and bends past (0, 0) to (5, 0). The shape is therefore smaller than
        // its polygon. There must be at least one corner.
        path.MoveTo(Middle(corners[^1], corners[0]));
        for (var i = 0; i < corners.Length; i++)
            path.QuadTo(corners[i], Middle(corners[i], corners[(i + 1) % corners.Length]));
        path.Close();
        return path.Detach();
    }

    static SKPoint Middle(SKPoint a, SKPoint b) => new((a.X + b.X) / 2, (a.Y + b.Y) / 2);
}
