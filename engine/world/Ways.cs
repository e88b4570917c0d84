using System.Numerics;
using System.Runtime.Intrinsics;

namespace Skirmora.Engine;

/// <summary>Four directions on the ground, so that calculations handle all of them at once.</summary>
readonly record struct Ways(Vector128<float> X, Vector128<float> Y)
{
    public static Ways operator -(Ways ways) => new(-ways.X, -ways.Y);

    public Vector128<float> Dot(Vector2 way) => X * way.X + Y * way.Y;

    /// <summary>Treats these vectors as positions and returns the unit direction from each one to the given point.</summary>
    public Ways To(Vector2 place)
    {
        // The tiny offset avoids a division by zero if a tip is exactly at the place.
        var x = Vector128.Create(place.X) - X + Vector128.Create(1e-12f);
        var y = Vector128.Create(place.Y) - Y;
        var length = Vector128.Sqrt(x * x + y * y);
        return new(x / length, y / length);
    }
}
