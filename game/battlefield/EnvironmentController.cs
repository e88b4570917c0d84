namespace Skirmora.Environments;

/// <summary>Holds the battlefield's size and its obstacles. The middle of the field is the world's origin.</summary>
/// <param name="environmentDimension">The width and depth of the field.</param>
public sealed class EnvironmentController(Vector2 environmentDimension) : Component
{
    /// <summary>The seed for placing things on a map. It is fixed, so that every player sees them in the same places.</summary>
    const int LayoutSeed = 111;

    /// <summary>Raised once the map is complete, with the size of the field and the seed.</summary>
    public static Signal<Vector2, int> OnInitEnvironment { get; } = new();

    public static EnvironmentController? Instance { get => field.OrNone(); private set; }

    // The corners of the area in which players can aim. It is twice as wide and deep as the field.
    public Vector3 TopRightEdge => new(environmentDimension.X, 0, environmentDimension.Y);
    public Vector3 BottomRightEdge => new(environmentDimension.X, 0, -environmentDimension.Y);
    [Unused] public Vector3 BottomLeftEdge => new(-environmentDimension.X, 0, -environmentDimension.Y);
    public Vector3 TopLeftEdge => new(-environmentDimension.X, 0, environmentDimension.Y);

    /// <summary>The island's coastline; null for a field that isn't surrounded by sea.</summary>
    public Coast? Coast { get; init; }

    /// <summary>The obstacles that came with the map.</summary>
    public IReadOnlyList<Obstacle> Obstacles { get; private set; } = [];

    protected override void Created() => Instance = this;

    protected override void Started()
    {
        Obstacles = [.. SceneObject.AllWithTag(Obstacle.Tag).Select(item => item.Get<Obstacle>()!)];
        OnInitEnvironment.Raise(environmentDimension, LayoutSeed);
    }

    /// <summary>Width and depth of the battlefield.</summary>
    public Vector2 GetEnvironmentDimension() => environmentDimension;

    /// <summary>For a point at or beyond the field's border, the direction back into the field; zero for a point inside.</summary>
    public Vector3 GetEnvironemtBorderCollisionNormal(Vector3 point)
    {
        var half = environmentDimension / 2;
        return point.X >= half.X ? -Vector3.UnitX
            : point.X <= -half.X ? Vector3.UnitX
            : point.Z >= half.Y ? -Vector3.UnitZ
            : point.Z <= -half.Y ? Vector3.UnitZ
            : Vector3.Zero;
    }

    /// <summary>The two end points of the border that has this normal. Normals point into the field.</summary>
    public (Vector2 From, Vector2 To) GetBorderLine(Vector3 borderNormal)
    {
        var half = environmentDimension / 2;
        if (borderNormal == -Vector3.UnitX)
            return (half, new(half.X, -half.Y));
        if (borderNormal == Vector3.UnitX)
            return (new(-half.X, half.Y), -half);
        return borderNormal == -Vector3.UnitZ ? (new(-half.X, half.Y), half) : (-half, new(half.X, -half.Y));
    }

    /// <summary>The nearest point inside the field.</summary>
    public Vector3 KeepInField(Vector3 point)
    {
        var half = environmentDimension / 2 - Vector2.One;
        return new(Math.Clamp(point.X, -half.X, half.X), point.Y, Math.Clamp(point.Z, -half.Y, half.Y));
    }

    /// <summary>Whether a circle around the point touches no obstacle.</summary>
    public bool HasRoom(Vector3 point, float radius)
    {
        for (var i = 0; i < Obstacles.Count; i++)
            if (Helpers.In2dCircle(point, Obstacles[i].GetPosition(), Obstacles[i].GetRadius() + radius))
                return false;
        return true;
    }

    /// <summary>Whether a soldier can stand at the point: on the island, and outside all obstacles.</summary>
    public bool IsWalkable(Vector3 point) => HasRoom(point, 0) && Coast?.Surrounds(Helpers.Vector3ToVector2(point)) != false;

    /// <summary>Moves a point into the area in which players can aim.</summary>
    public Vector3 ClampPointToEnvironment(Vector3 point) => new(
        Math.Clamp(point.X, TopLeftEdge.X, TopRightEdge.X), point.Y, Math.Clamp(point.Z, BottomRightEdge.Z, TopRightEdge.Z));
}
