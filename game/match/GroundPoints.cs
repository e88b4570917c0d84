namespace Skirmora;

/// <summary>Points and vectors on the ground: the world's x and z, which are sent as two numbers.</summary>
static class GroundPoints
{
    public static bool IsFinite(this Vector2 point) => float.IsFinite(point.X) && float.IsFinite(point.Y);

    public static string ToText(this Vector2 point) => $"({point.X}, {point.Y})";

    /// <summary>The normalized vector; zero if its length is zero.</summary>
    public static Vector3 Direction(this Vector3 way) => way.LengthSquared() == 0 ? Vector3.Zero : Vector3.Normalize(way);

    /// <summary>The vector's angle in degrees, clockwise as seen from above; 0 points up the map.</summary>
    public static float Angle(this Vector3 way) => float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
}
