namespace Skirmora;

// Geometry of the ground, where a point (x, y) stands for (x, 0, y) of the world.
public static partial class Helpers
{
    public static Vector3 Vector2ToVector3(Vector2 point) => new(point.X, 0, point.Y);
    public static Vector2 Vector3ToVector2(Vector3 point) => new(point.X, point.Z);

    /// <summary>Maps a number from one range to another. Unless clamped, the result may be outside the second range.</summary>
    public static float FXLinear(float x, float xMin, float xMax, float yMin, float yMax, bool clampBetweenAreaOfY)
    {
        var y = (x - xMin) * (yMax - yMin) / (xMax - xMin) + yMin;
        return clampBetweenAreaOfY ? Math.Clamp(y, Math.Min(yMin, yMax), Math.Max(yMin, yMax)) : y;
    }

    public static Vector2 PolarToCart(float radians, float length) => new Vector2(MathF.Cos(radians), MathF.Sin(radians)) * length;

    public static Vector3 PolarToCartVec3(float degrees, float length) =>
        Vector2ToVector3(PolarToCart(float.DegreesToRadians(degrees), length));

    /// <summary>Whether a point is in a circle on the ground, regardless of its height.</summary>
    public static bool In2dCircle(Vector3 point, Vector3 circleCenter, float radius) =>
        Vector3ToVector2(circleCenter - point).LengthSquared() < radius * radius;

    public static bool IsVectorNaN(Vector3 vector) => float.IsNaN(vector.X) || float.IsNaN(vector.Y) || float.IsNaN(vector.Z);

    /// <summary>
    /// Where the line through p1 and p2 crosses the line through p3 and p4, and the point nearest to the crossing on each of the two segments.
    /// Parallel lines don't cross.
    /// </summary>
    public static (bool LinesIntersect, bool SegmentsIntersect, Vector2 Intersection, Vector2 CloseP1, Vector2 CloseP2) FindIntersection(
        Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4)
    {
        var (along12, along34) = (p2 - p1, p4 - p3);
        var denominator = Cross(along34, along12);
        var t1 = Cross(along34, p3 - p1) / denominator;
        var t2 = Cross(along12, p3 - p1) / denominator;
        if (!float.IsFinite(t1) || !float.IsFinite(t2))
            return (false, false, new(float.NaN), new(float.NaN), new(float.NaN));
        var (near1, near2) = (Math.Clamp(t1, 0, 1), Math.Clamp(t2, 0, 1));
        return (true, t1 == near1 && t2 == near2, p1 + along12 * t1, p1 + along12 * near1, p3 + along34 * near2);
    }

    static float Cross(Vector2 one, Vector2 other) => one.X * other.Y - one.Y * other.X;

    /// <summary>The nearest of the eight directions, for an angle from 0 to 360.</summary>
    [Unused]
    public static Enums.Direction GetEightDirectionFromAngle(float angle) =>
        angle is >= 22.5f and < 337.5f ? (Enums.Direction)((int)((angle + 22.5f) / 45) * 45) : Enums.Direction.Up;

    /// <summary>Up, down, left or right, for an angle from 0 to 360. The sectors of left and right are wider.</summary>
    public static Enums.Direction GetFourDirectionFromAngle(float angle) => angle switch
    {
        >= 40 and < 140 => Enums.Direction.Right,
        >= 140 and < 220 => Enums.Direction.Down,
        >= 220 and < 320 => Enums.Direction.Left,
        _ => Enums.Direction.Up,
    };

    /// <summary>The middle of all the objects; null if there are none.</summary>
    [Unused]
    public static Vector3? GetCenterPoint(IReadOnlyCollection<SceneObject>? objects) =>
        objects is { Count: > 0 } ? objects.Aggregate(Vector3.Zero, (sum, item) => sum + item.Position) / objects.Count : null;

    /// <summary>Whether the battle's camera shows this point.</summary>
    public static bool EventOnScreen(Vector3 origin) => UI.SwarmIndicatorController.Instance?.IsWithingCameraBounds(origin) ?? false;
}
