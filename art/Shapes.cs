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
        path.AddPoly(corners.ToArray(), true);
        return path.Detach();
    }

    /// <summary>A closed curve that rounds the corners of a polygon.</summary>
    public static SKPath Rounded(ReadOnlySpan<SKPoint> corners)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(Middle(corners[^1], corners[0]));
        for (var i = 0; i < corners.Length; i++)
            path.QuadTo(corners[i], Middle(corners[i], corners[(i + 1) % corners.Length]));
        path.Close();
        return path.Detach();
    }

    static SKPoint Middle(SKPoint a, SKPoint b) => new((a.X + b.X) / 2, (a.Y + b.Y) / 2);
}
