namespace Skirmora.UI;

/// <summary>A rectangle between two corners; the first one has the smaller numbers. Here y points down, as in pixels.</summary>
readonly record struct Box(Vector2 From, Vector2 To)
{
    /// <summary>Touches nothing, and becomes a rectangle once points are added.</summary>
    public static readonly Box None = new(new(float.PositiveInfinity), new(float.NegativeInfinity));

    public bool IsNone => From.X >= To.X || From.Y >= To.Y;
    public Vector2 Size => To - From;
    public Vector2 Middle => (From + To) / 2;

    public Box With(Vector2 point) => new(Vector2.Min(From, point), Vector2.Max(To, point));

    public Box Moved(Vector2 way) => new(From + way, To + way);

    public Box Grown(float margin) => new(From - new Vector2(margin), To + new Vector2(margin));

    public Box Scaled(float scale) => new(From * scale, To * scale);

    /// <summary>Extends to infinity on every side that lies beyond these corners.</summary>
    public Box Beyond(Vector2 least, Vector2 most) => new(
        new(From.X < least.X ? float.NegativeInfinity : From.X, From.Y < least.Y ? float.NegativeInfinity : From.Y),
        new(To.X > most.X ? float.PositiveInfinity : To.X, To.Y > most.Y ? float.PositiveInfinity : To.Y));

    public bool Touches(Box other) =>
        From.X < other.To.X && other.From.X < To.X && From.Y < other.To.Y && other.From.Y < To.Y;

    /// <summary>The way out of the other rectangle: to the left, to the right, up or down.</summary>
    public Vector2 WayOutOf(Box other, int side) => side switch
    {
        0 => new(other.From.X - To.X, 0),
        1 => new(other.To.X - From.X, 0),
        2 => new(0, other.From.Y - To.Y),
        _ => new(0, other.To.Y - From.Y),
    };

    /// <summary>The way into the other rectangle, as far as this one fits.</summary>
    public Vector2 WayInto(Box other) => Vector2.Max(other.From - From, Vector2.Zero) + Vector2.Min(other.To - To, Vector2.Zero);
}
