namespace Skirmora;

/// <summary>Turns objects on the ground towards a point, or away from it.</summary>
public static class TransformExtensions
{
    /// <summary>Turns the object so that its right side points at the position.</summary>
    [Unused]
    public static void LookAt2D(this SceneObject item, Vector3 position)
    {
        var way = position - item.Position;
        item.Angle = -float.RadiansToDegrees(MathF.Atan2(way.Z, way.X));
    }

    /// <summary>Turns the object so that its left side points at the position.</summary>
    [Unused] public static void LookAwayFrom2D(this SceneObject item, Vector3 position) => item.LookAt2D(2 * item.Position - position);
}
