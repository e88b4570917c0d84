namespace Skirmora;

/// <summary>Ground points and directions as they travel: the world's x and z.</summary>
static class GroundPoints
{
    public static bool IsFinite(this Vector2 point) => float.IsFinite(point.X) && float.IsFinite(point.Y);

    public static string ToText(this Vector2 point) => $"({point.X}, {point.Y})";
}
