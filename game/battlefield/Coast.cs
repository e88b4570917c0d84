using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>An island's coastline, seen from above.</summary>
/// <param name="drop">How far the rocks of a steep shore reach down the map from the coastline; 0 for a beach.</param>
public sealed class Coast(Vector2[] points, float drop)
{
    /// <summary>Reads the coast of an island.</summary>
    public static Coast Read(string island)
    {
        var file = Content.ReadJson($"maps/coasts/{island}.json");
        var line = file?["coast"] as JsonArray ?? [];
        return new([.. line.Select(point => new Vector2(point![0].AsFloat(), point[1].AsFloat()))], file.Float("drop"));
    }

    /// <summary>Whether the island has rocks instead of a beach, so that waves don't roll ashore.</summary>
    public bool IsSteep => drop > 0;

    /// <summary>Whether there is nothing but water within this distance of a point.</summary>
    public bool IsWater(Vector2 point, float around) => IsBeyond(point, around) && IsBeyond(point + drop * Vector2.UnitY, around);

    bool IsBeyond(Vector2 point, float around) => !Surrounds(point) && Vector2.Distance(NearestTo(point), point) >= around;

    /// <summary>Whether a point is on the island.</summary>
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

    /// <summary>Whether the camera sees any of the coastline of this island.</summary>
    public bool IsSeenBy(Camera camera, SceneObject island)
    {
        foreach (var point in points)
            if (camera.Sees(island.ToWorld(Helpers.Vector2ToVector3(point))))
                return true;
        return false;
    }

    /// <summary>The corner of the coastline that is nearest to a point.</summary>
    public Vector2 NearestTo(Vector2 point) => points[IndexNearTo(point)];

    /// <summary>Treats the coast near a point as a straight line. Returns the direction of the sea, and the distance to the line.</summary>
    public (Vector2 Seaward, float Distance) LineNear(Vector2 point)
    {
        var nearest = IndexNearTo(point);
        var along = points[(nearest + 1) % points.Length] - points[(nearest + points.Length - 1) % points.Length];
        // The coastline runs clockwise around the island.
        var seaward = Vector2.Normalize(new(-along.Y, along.X));
        return (seaward, Vector2.Dot(points[nearest] - point, seaward));
    }

    int IndexNearTo(Vector2 point)
    {
        var nearest = 0;
        for (var i = 1; i < points.Length; i++)
            if (Vector2.DistanceSquared(point, points[i]) < Vector2.DistanceSquared(point, points[nearest]))
                nearest = i;
        return nearest;
    }
}
