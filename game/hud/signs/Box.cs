namespace Skirmora.UI;

/// <summary>A rectangle between its upper left and lower right corners, with y pointing down, as in pixels.</summary>
readonly record struct Box(Vector2 From, Vector2 To)
{
    /// <summary>An empty rectangle, which touches nothing. Points can be added to it.</summary>
    public static readonly Box None = new(new(float.PositiveInfinity), new(float.NegativeInfinity));

    public bool IsNone => From.X >= To.X || From.Y >= To.Y;
    public Vector2 Size => To - From;
    public Vector2 Middle => (From + To) / 2;

    public Box With(Vector2 point) => new(Vector2.Min(From, point), Vector2.Max(To, point));

    public Box Moved(Vector2 way) => new(From + way, To + way);

    public Box Grown(float margin) => new(From - new Vector2(margin), To + new Vector2(margin));

    public Box Scaled(float scale) => new(From * scale, To * scale);

    /// <summary>Extends the rectangle to infinity on each side that lies beyond these limits.</summary>
    public Box Beyond(Vector2 least, Vector2 most) => new(
        new(From.X < least.X ? float.NegativeInfinity : From.X, From.Y < least.Y ? float.NegativeInfinity : From.Y),
        new(To.X > most.X ? float.PositiveInfinity : To.X, To.Y > most.Y ? float.PositiveInfinity : To.Y));

    public bool Touches(Box other) =>
        From.X < other.To.X && other.From.X < To.X && From.Y < other.To.Y && other.From.Y < To.Y;

    /// <summary>The offset that moves this rectangle out of the other one through the given side: 0 is left, 1 right, 2 top, 3 bottom.</summary>
    public Vector2 WayOutOf(Box other, int side) => side switch
    {
        0 => new(other.From.X - To.X, 0),
        1 => new(other.To.X - From.X, 0),
        2 => new(0, other.From.Y - To.Y),
        _ => new(0, other.To.Y - From.Y),
    };

    /// <summary>The shortest offset that moves this rectangle inside the other one.</summary>
    public Vector2 WayInto(Box other) => Vector2.Max(other.From - From, Vector2.Zero) + Vector2.Min(other.To - To, Vector2.Zero);
}
