using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The line where an island's beach meets the water, seen from above.</summary>
public sealed class Coast(Vector2[] points)
{
    /// <summary>Reads the coast of an island.</summary>
    public static Coast Read(string island) =>
        new([.. (Content.ReadJson($"maps/coasts/{island}.json")?["coast"] as JsonArray ?? []).Select(point => new Vector2(point![0].AsFloat(), point[1].AsFloat()))]);

    /// <summary>Whether a point lies on the island.</summary>
    public bool Surrounds(Vector2 point)
    {
        var isInside = false;
        for (var i = 0; i < points.Length; i++)
        {
            var (from, to) = (points[i], points[(i + 1) % points.Length]);
            if (from.Y > point.Y != to.Y > point.Y && point.X < from.X + (to.X - from.X) * (point.Y - from.Y) / (to.Y - from.Y))
                isInside = !isInside;
        }
        return isInside;
    }

    /// <summary>The corner of the line that is nearest to a point.</summary>
    public Vector2 NearestTo(Vector2 point)
    {
        var nearest = new Vector2(float.PositiveInfinity);
        foreach (var corner in points)
            if (Vector2.DistanceSquared(point, corner) < Vector2.DistanceSquared(point, nearest))
                nearest = corner;
        return nearest;
    }
}
