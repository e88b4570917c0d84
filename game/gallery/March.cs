namespace Skirmora;

/// <summary>Leads a swarm of figures from point to point, over and over.</summary>
public sealed class March(Figure figure, int count, float speed, params Vector3[] way) : Component, IStep, IFrame
{
    /// <summary>The distance between neighbours, in units.</summary>
    const float Spacing = 2.5f;

    /// <summary>Degrees by which the swarm turns in a second.</summary>
    const float Turning = 70;

    struct Walker
    {
        public Sprite Sprite;
        public FlipBook Book;
    }

    readonly Walker[] walkers = new Walker[count];
    readonly Picture[][] run = figure.Frames("run");
    int next;

    /// <summary>The radius of the swarm, to the outer figures' feet.</summary>
    public float Radius { get; } = Spacing * 0.56f * MathF.Sqrt(count);

    protected override void Created()
    {
        var framesPerSecond = speed / Pictures.Stride("soldier/run") * run[0].Length;
        for (var i = 0; i < count; i++)
        {
            var sprite = new Sprite();
            Object.Children.Add(new SceneObject { LocalPosition = Slot(i), Components = { sprite } });
            walkers[i] = new() { Sprite = sprite, Book = new(0, 0, run[0].Length, framesPerSecond) };
            walkers[i].Book.SkipTo(Dice.Effects.Float(0, run[0].Length));
        }
    }

    /// <summary>Places like those of the seeds in a sunflower, shaken a little: evenly full and without rows.</summary>
    static Vector3 Slot(int index)
    {
        const float goldenAngle = 2.39996f;
        var (sin, cos) = MathF.SinCos(index * goldenAngle);
        var shake = Dice.Effects.InCircle(0.3f);
        return new Vector3(sin, 0, cos) * (Spacing * 0.56f * MathF.Sqrt(index + 0.5f)) + new Vector3(shake.X, 0, shake.Y);
    }

    public void Step()
    {
        var toNext = way[next] - Object.Position;
        if (toNext.Length() < Radius)
            next = (next + 1) % way.Length;
        var wanted = MathF.Atan2(toNext.X, toNext.Z) * (180 / MathF.PI);
        var turn = MathF.IEEERemainder(wanted - Object.Angle, 360);
        Object.LocalAngle += Math.Clamp(turn, -Turning * Time.Step, Turning * Time.Step);
        Object.LocalPosition += Object.Forward * (speed * Time.Step);
    }

    public void Frame()
    {
        var frames = run[Figure.FacingOf(Object.Angle)];
        for (var i = 0; i < walkers.Length; i++)
        {
            ref var walker = ref walkers[i];
            walker.Book.Advance(Time.Delta);
            walker.Sprite.Picture = frames[walker.Book.Frame];
        }
    }
}
