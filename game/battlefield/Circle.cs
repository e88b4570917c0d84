namespace Skirmora;

/// <summary>A circle on the ground, such as the area that a blow strikes.</summary>
public readonly record struct Circle(Vector2 Center, float Radius)
{
    /// <summary>They overlap or touch.</summary>
    public bool Intersects(Circle other) => IsWithin(other, Radius + other.Radius);

    /// <summary>The other one lies wholly inside; it may touch the rim.</summary>
    public bool Contains(Circle other) => other.Radius <= Radius && IsWithin(other, Radius - other.Radius);

    bool IsWithin(Circle other, float distance) => Vector2.DistanceSquared(Center, other.Center) <= distance * distance;
}
