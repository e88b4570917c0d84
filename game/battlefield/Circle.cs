namespace Skirmora;

/// <summary>A circle on the ground, such as the area that a blow strikes.</summary>
public readonly record struct Circle(Vector2 Center, float Radius)
{
    /// <summary>Whether the circles overlap or touch.</summary>
    public bool Intersects(Circle other) => IsWithin(other, Radius + other.Radius);

    /// <summary>Whether the other circle is completely inside this one; it may touch the rim.</summary>
    [Unused] public bool Contains(Circle other) => other.Radius <= Radius && IsWithin(other, Radius - other.Radius);

    bool IsWithin(Circle other, float distance) => Vector2.DistanceSquared(Center, other.Center) <= distance * distance;
}
