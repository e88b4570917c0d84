namespace Skirmora;

/// <summary>The pictures of one kind of figure, such as "soldier/red", by animation and facing.</summary>
public sealed class Figure
{
    /// <summary>The speed of all animations that don't move the figure.</summary>
    public const float FramesPerSecond = 1 / 0.0762f;

    const string Idle = "idle";

    /// <summary>How far sideways a direction may point and still count as straight on: the tangent of 22.5 degrees.</summary>
    const float Narrow = 0.41421356f;

    /// <summary>The names of the eight facings, clockwise from up.</summary>
    static readonly string[] Facings = ["up", "up-right", "right", "down-right", "down", "down-left", "left", "up-left"];

    static readonly Dictionary<string, Figure> Known = [];

    readonly string name;
    readonly Dictionary<string, Picture[][]> animations = [];

    Figure(string name) => (this.name, RunStride) = (name, Pictures.Stride($"{name.Split('/')[0]}/run"));

    /// <summary>How many units the figure covers in one cycle of its run.</summary>
    public float RunStride { get; }

    /// <summary>A still picture of the figure, for panels and tables.</summary>
    public Picture Portrait => Frames(Idle)[FacingOf(new(1, 0, -1))][0];

    public static Figure Find(string name) => Known.TryGetValue(name, out var figure) ? figure : Known[name] = new(name);

    /// <summary>The frames of an animation, for each facing. If the figure doesn't have this animation, returns the idle one.</summary>
    public Picture[][] Frames(string animation)
    {
        if (!animations.TryGetValue(animation, out var frames))
            animations.Add(animation, frames = FindFrames(animation));
        return frames;
    }

    Picture[][] FindFrames(string animation) => animation != Idle && Pictures.TryFind($"{name}/{animation}/{Facings[0]}/0") == null
        ? Frames(Idle)
        : [.. Facings.Select(facing => Pictures.Frames($"{name}/{animation}/{facing}"))];

    /// <summary>The index of a random facing in which the player can see the face.</summary>
    public static int AnyFrontFacing() => Dice.Effects.Int(2, 7);

    /// <summary>The index of the facing nearest to a direction on the ground. Must be fast, because every soldier needs it in every frame.</summary>
    public static int FacingOf(Vector3 way)
    {
        var (across, along) = (MathF.Abs(way.X), MathF.Abs(way.Z));
        if (across <= along * Narrow)
            return way.Z >= 0 ? 0 : 4;
        if (along <= across * Narrow)
            return way.X > 0 ? 2 : 6;
        return (way.X > 0, way.Z > 0) switch
        {
            (true, true) => 1,
            (true, false) => 3,
            (false, false) => 5,
            (false, true) => 7,
        };
    }
}
