namespace Skirmora.SwarmLogic;

/// <summary>Keeps a swarm inside the field, and near the player's other swarms.</summary>
public sealed class SwarmBounds(SwarmController swarm)
{
    public Vector3 KeepInField(Vector3 point)
    {
        if (EnvironmentController.Instance is not { } field)
            return point;
        var normal = field.GetEnvironemtBorderCollisionNormal(point);
        if (normal == Vector3.Zero)
            return point;
        swarm.ParentGroup?.HandleBorderCollision(normal);
        return NearestInField(point);
    }

    public static Vector3 NearestInField(Vector3 point) =>
        EnvironmentController.Instance is { } field ? Clamp(point, Vector3.Zero, field.GetEnvironmentDimension() / 2) : point;

    /// <summary>Limits how far the local player's swarms can be from each other, so that all stay in view.</summary>
    public Vector3 KeepNearArmy(Vector3 point) => swarm is { IsOwnPlayerSwarm: true, ParentGroup: { } army }
        ? Clamp(point, army.GetGroupCenter(), new(Balancing.Instance.MaxDistanceFromCenter[army.GetGroupStrength()]))
        : point;

    static Vector3 Clamp(Vector3 point, Vector3 center, Vector2 reach) => new(
        Math.Clamp(point.X, center.X - reach.X, center.X + reach.X), 0, Math.Clamp(point.Z, center.Z - reach.Y, center.Z + reach.Y));

    /// <summary>
    /// Turns a direction that leads out of the field, so that it follows the border. If it leads straight out, it turns to the side with more room.
    /// Without this, both halves of a split swarm would end up in the same place.
    /// </summary>
    public Vector3 TurnAlongBorder(Vector3 way, Vector3 from)
    {
        var normal = EnvironmentController.Instance?.GetEnvironemtBorderCollisionNormal(from + way * (2 * swarm.GetRadius())) ?? default;
        var along = way - normal * Vector3.Dot(way, normal);
        if (along.Length() > 0.3f)
            return along;
        var aside = Vector3.Cross(normal, Vector3.UnitY);
        return Vector3.Dot(from, aside) > 0 ? -aside : aside;
    }
}
