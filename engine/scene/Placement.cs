/*
 * Maps points from local to world space by scale, turn around Y and shift, and back; Place chains
 * two such mappings.
 */
using System.Numerics;

namespace Skirmora.Engine;

/// <summary>A position, a rotation around the vertical axis and a scale. Rotated parents with unequal scales don't skew their children.</summary>
readonly struct Placement
{
    /// <summary>
    /// Unlike default, whose zero scale and cosine would collapse every point to zero.
    /// </summary>
    public static readonly Placement Origin = new(Vector3.Zero, 0, Vector3.One);

    public readonly Vector3 Position;
    public readonly Vector3 Scale;
    public readonly float Angle;
    readonly float sin;
    readonly float cos;

    public Placement(Vector3 position, float angle, Vector3 scale)
    {
        Position = position;
        Scale = scale;
        Angle = angle;
        (sin, cos) = angle == 0 ? (0, 1) : MathF.SinCos(float.DegreesToRadians(angle));
    }

    public Vector3 Forward => new(sin, 0, cos);

    public Placement Place(in Placement child) => new(ToWorld(child.Position), Angle + child.Angle, Scale * child.Scale);

    public Vector3 ToWorld(Vector3 local)
    {
        local *= Scale;
        // At angle 90 and scale 2, local (0, 0, 1) becomes Position + (2, 0, 0).
        return Position + new Vector3(local.X * cos + local.Z * sin, local.Y, local.Z * cos - local.X * sin);
    }

    public Vector3 ToLocal(Vector3 point)
    {
        var away = point - Position;
        // Turns back first and divides last, since ToWorld scales before it turns; a zero scale
        // gives infinity or NaN.
        return new Vector3(away.X * cos - away.Z * sin, away.Y, away.Z * cos + away.X * sin) / Scale;
    }
}
