using System.Numerics;

namespace Skirmora.Engine.Tests;

/// <summary>A volume's shape as a plain polygon, whose arcs are cut into short sides.</summary>
sealed class Polygon
{
    readonly List<Vector2> corners = [];

    public Polygon(Volume volume)
    {
        var (width, depth) = (volume.Size.X / 2, volume.Size.Y / 2);
        switch (volume.Shape)
        {
            case VolumeShape.Box:
                Add(volume, -width, -depth);
                Add(volume, -width, depth);
                Add(volume, width, depth);
                Add(volume, width, -depth);
                break;
            case VolumeShape.Circle: AddArc(volume, 0, 360); break;
            case VolumeShape.FrontHalf: AddArc(volume, -90, 90); break;
            case VolumeShape.BackHalf: AddArc(volume, 90, 270); break;
        }
    }

    void AddArc(Volume volume, int from, int to)
    {
        for (var angle = from; angle <= to; angle += 10)
        {
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            Add(volume, volume.Radius * sin, volume.Radius * cos);
        }
    }

    void Add(Volume volume, float x, float z)
    {
        var corner = volume.Object.ToWorld(new(x, 0, z));
        corners.Add(new(corner.X, corner.Z));
    }

    /// <summary>The widest gap between two polygons along the normal of any side; if negative, how deep they overlap.</summary>
    public static float Gap(Polygon one, Polygon other) => Math.Max(one.GapTo(other), other.GapTo(one));

    float GapTo(Polygon other)
    {
        var widest = float.MinValue;
        for (var i = 0; i < corners.Count; i++)
        {
            var side = corners[(i + 1) % corners.Count] - corners[i];
            if (side.LengthSquared() < 1e-8f)
                continue;
            // The corners run clockwise, so this points out of the polygon.
            var outward = Vector2.Normalize(new(-side.Y, side.X));
            var gap = float.MaxValue;
            foreach (var corner in other.corners)
                gap = Math.Min(gap, Vector2.Dot(corner - corners[i], outward));
            widest = Math.Max(widest, gap);
        }
        return widest;
    }
}
