namespace Skirmora;

/// <summary>Leads a swarm of figures around an oval, clockwise and at a constant speed.</summary>
public sealed class March(Figure figure, int count, float speed, Vector3 middle, Vector2 radii) : Component, IStep, IFrame
{
    /// <summary>The distance between neighbours, in units.</summary>
    const float Spacing = 2.9f;

    /// <summary>The maximum delay, in steps, with which figures follow a turn. Must be a power of two.</summary>
    const int LongestLag = 8;

    struct Walker
    {
        public Sprite Sprite;
        public FlipBook Book;
        public int Lag;
    }

    readonly Walker[] walkers = new Walker[count];
    readonly int[] facings = new int[LongestLag];
    readonly Picture[][] run = figure.Frames("run");
    float way;
    int steps;

    /// <summary>The radius of the swarm.</summary>
    public float Radius { get; } = DistanceOf(count);

    /// <summary>How far the near side of the oval bends back in the middle, to leave room for something in front.</summary>
    public float Bend { get; init; }

    /// <summary>Makes the swarm start as if it had already marched for this many seconds.</summary>
    public March Ahead(float seconds)
    {
        for (var time = 0f; time < seconds; time += Time.Step)
            Advance();
        return this;
    }

    protected override void Created()
    {
        var framesPerSecond = speed / figure.RunStride * run[0].Length;
        for (var i = 0; i < count; i++)
        {
            var sprite = new Sprite();
            Object.Children.Add(new SceneObject { LocalPosition = Slot(i), Components = { sprite } });
            walkers[i] = new() { Sprite = sprite, Book = new(0, 0, run[0].Length, framesPerSecond), Lag = Dice.Effects.Int(0, LongestLag) };
            walkers[i].Book.SkipTo(Dice.Effects.Float(0, run[0].Length));
        }
        for (var i = 0; i < LongestLag; i++)
            Step();
        Object.Get<Glider>()!.Jump();
    }

    /// <summary>
    /// The place of a figure in the swarm. The pattern of sunflower seeds, with small random offsets, spreads them evenly but not in rows.
    /// </summary>
    static Vector3 Slot(int index)
    {
        const float goldenAngle = 2.39996f;
        var (sin, cos) = MathF.SinCos(index * goldenAngle);
        return Helpers.Vector2ToVector3(new Vector2(sin, cos) * DistanceOf(index + 0.5f) + Dice.Effects.InCircle(0.3f));
    }

    static float DistanceOf(float index) => Spacing * 0.56f * MathF.Sqrt(index);

    public void Step()
    {
        facings[steps++ % LongestLag] = Figure.FacingOf(Advance());
        Object.LocalPosition = middle + PlaceAt(way);
    }

    Vector3 PlaceAt(float angle)
    {
        const float bent = 0.24f, straight = 0.62f;
        var (sin, cos) = MathF.SinCos(angle);
        var share = cos < 0 ? Ease.InOutSine(Math.Clamp((straight - Math.Abs(sin)) / (straight - bent), 0, 1)) : 0;
        return new(radii.X * sin, 0, radii.Y * cos + Bend * share);
    }

    /// <summary>Moves the swarm by one step, and returns its direction.</summary>
    Vector3 Advance()
    {
        const float ahead = 0.001f;
        var direction = (PlaceAt(way + ahead) - PlaceAt(way)) / ahead;
        way = (way + speed * Time.Step / direction.Length()) % MathF.Tau;
        return direction;
    }

    void IFrame.Frame()
    {
        for (var i = 0; i < walkers.Length; i++)
        {
            ref var walker = ref walkers[i];
            walker.Book.Advance(Time.Delta);
            walker.Sprite.Picture = run[facings[(steps + walker.Lag) % LongestLag]][walker.Book.Frame];
        }
    }
}
