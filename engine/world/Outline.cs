using System.Numerics;
using System.Runtime.Intrinsics;

namespace Skirmora.Engine;

/// <summary>The shape of a volume at its place on the ground, seen from above: x to the right, z up.</summary>
/// <remarks>
/// Every shape is a rectangle and an arc around the same centre: a box has no arc, a half circle has a rectangle as thin as a line,
/// and a circle has one as small as a point.
/// </remarks>
readonly struct Outline
{
    /// <summary>
    /// Smaller differences are ignored as rounding errors, so that the two halves of a circle don't touch, and equal overlaps compare as equal.
    /// </summary>
    const float Grain = 0.001f;

    readonly Vector2 right;
    readonly Vector2 forward;
    readonly Vector2 half;
    readonly float radius;

    /// <summary>The arc covers every direction whose forward component is at least this: 0 for a half circle, minus infinity for a full one.</summary>
    readonly float arcStart;

    public Outline(Volume volume, in Placement place)
    {
        var scale = Vector2.Abs(Flat(place.Scale));
        var scaledRadius = volume.Radius * Math.Max(scale.X, scale.Y);
        forward = volume.Shape == VolumeShape.BackHalf ? -Flat(place.Forward) : Flat(place.Forward);
        right = new(forward.Y, -forward.X);
        (half, radius, arcStart) = volume.Shape switch
        {
            VolumeShape.Circle => (Vector2.Zero, scaledRadius, float.NegativeInfinity),
            VolumeShape.Box => (volume.Size / 2 * scale, 0, 0),
            _ => (new Vector2(scaledRadius, 0), scaledRadius, 0f),
        };
        Center = Flat(place.Position);
        Reach = Math.Max(radius, half.Length());
    }

    /// <summary>A circle.</summary>
    public Outline(Vector2 center, float radius) =>
        (Center, Reach, this.radius, arcStart) = (center, radius, radius, float.NegativeInfinity);

    Vector2 Center { get; }

    /// <summary>No point of the shape is farther from the centre than this.</summary>
    float Reach { get; }

    bool IsCircle => half == Vector2.Zero;

    /// <summary>Two corners of the smallest upright rectangle around the shape.</summary>
    public (Vector2 Low, Vector2 High) Bounds
    {
        get
        {
            var reach = Extent(new(Vector128.Create(-1f, 0, 1, 0), Vector128.Create(0f, -1, 0, 1)));
            return (Center - new Vector2(reach[0], reach[1]), Center + new Vector2(reach[2], reach[3]));
        }
    }

    public static Vector2 Flat(Vector3 place) => new(place.X, place.Z);

    /// <summary>
    /// How deeply two shapes overlap, in thousandths of a unit: the shortest distance that one has to move to get clear of the other.
    /// Zero or less if they are apart.
    /// </summary>
    public static int Overlap(in Outline one, in Outline other)
    {
        var away = other.Center - one.Center;
        var wayOut = one.Reach + other.Reach - away.Length();
        if (wayOut > 0 && !one.IsCircle)
            wayOut = Math.Min(wayOut, one.WayOut(other, away));
        if (wayOut > 0 && !other.IsCircle)
            wayOut = Math.Min(wayOut, other.WayOut(one, -away));
        return (int)MathF.Round(wayOut / Grain);
    }

    /// <summary>The shortest distance that another shape has to move to get clear of this one's sides and corners.</summary>
    float WayOut(in Outline other, Vector2 away)
    {
        // The shortest way is perpendicular to a side, or leads from a corner through the centre of the other's arc.
        var least = Vector128.Min(WayOut(other, away, Axes), WayOut(other, away, Corners.To(away)));
        least = Vector128.Min(least, Vector128.Shuffle(least, Vector128.Create(2, 3, 0, 1)));
        return Math.Min(least[0], least[1]);
    }

    Vector128<float> WayOut(in Outline other, Vector2 away, Ways ways) => Extent(ways) + other.Extent(-ways) - ways.Dot(away);

    /// <summary>How far the shape extends from its centre in each direction.</summary>
    Vector128<float> Extent(Ways ways)
    {
        var along = ways.Dot(forward);
        var straight = Vector128.Abs(ways.Dot(right)) * half.X + Vector128.Abs(along) * half.Y;
        return Vector128.Max(straight, Vector128.GreaterThanOrEqual(along, Vector128.Create(arcStart)) & Vector128.Create(radius));
    }

    Ways Axes => FromHere(Vector128.Create(1f, -1, 0, 0), Vector128.Create(0f, 0, 1, -1));
    Ways Corners => FromHere(Vector128.Create(1f, -1, 1, -1) * half.X, Vector128.Create(1f, 1, -1, -1) * half.Y);

    Ways FromHere(Vector128<float> across, Vector128<float> along) =>
        new(across * right.X + along * forward.X, across * right.Y + along * forward.Y);
}
