using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The line where an island's beach meets the water, seen from above.</summary>
public sealed class Coast(Vector2[] points)
{
    /// <summary>Reads the coast of a map.</summary>
    public static Coast Read(string file) =>
        new([.. (Content.ReadJson(file)?["coast"] as JsonArray ?? []).Select(point => new Vector2(point![0].AsFloat(), point[1].AsFloat()))]);

    /// <summary>How far a point lies out in the water; 0 on land. Right to the distance of the coast's corners.</summary>
    public float DepthAt(Vector2 point)
    {
        var isLand = false;
        var nearest = float.PositiveInfinity;
        for (var i = 0; i < points.Length; i++)
        {
            var (from, to) = (points[i], points[(i + 1) % points.Length]);
            nearest = Math.Min(nearest, Vector2.Distance(point, from));
            if (from.Y > point.Y != to.Y > point.Y && point.X < from.X + (to.X - from.X) * (point.Y - from.Y) / (to.Y - from.Y))
                isLand = !isLand;
        }
        return isLand ? 0 : nearest;
    }
}
