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
}
