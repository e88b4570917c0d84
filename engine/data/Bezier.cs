using System.Numerics;

namespace Skirmora.Engine;

/// <summary>A smooth curve from one point to another, pulled towards the two points in between.</summary>
public readonly record struct Bezier(Vector2 From, Vector2 First, Vector2 Second, Vector2 To)
{
    /// <summary>An arch over the origin with this width, rising by this much in its middle.</summary>
    public static Bezier Arch(float width, float rise) =>
        new(new(-width / 2, 0), new(-width / 4, rise * 4 / 3), new(width / 4, rise * 4 / 3), new(width / 2, 0));

    /// <summary>The point this far along the curve, from 0 to 1.</summary>
    public Vector2 At(float share)
    {
        var (t, left) = (share, 1 - share);
        return left * left * left * From + 3 * left * left * t * First + 3 * left * t * t * Second + t * t * t * To;
    }

    /// <summary>The direction of the curve this far along, as a unit vector.</summary>
    public Vector2 Direction(float share)
    {
        var (t, left) = (share, 1 - share);
        return Vector2.Normalize(left * left * (First - From) + 2 * left * t * (Second - First) + t * t * (To - Second));
    }
}
