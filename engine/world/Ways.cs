using System.Numerics;
using System.Runtime.Intrinsics;

namespace Skirmora.Engine;

/// <summary>Four directions on the ground, for which everything is computed at once.</summary>
readonly record struct Ways(Vector128<float> X, Vector128<float> Y)
{
    public static Ways operator -(Ways ways) => new(-ways.X, -ways.Y);

    public Vector128<float> Dot(Vector2 way) => X * way.X + Y * way.Y;

    /// <summary>From where these end to a place, each with the length 1.</summary>
    public Ways To(Vector2 place)
    {
        // The tiny step aside gives a direction to equal places too.
        var x = Vector128.Create(place.X) - X + Vector128.Create(1e-12f);
        var y = Vector128.Create(place.Y) - Y;
        var length = Vector128.Sqrt(x * x + y * y);
        return new(x / length, y / length);
    }
}
