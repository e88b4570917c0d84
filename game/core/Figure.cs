namespace Skirmora;

/// <summary>The pictures of one kind of figure, such as "soldier/red", by animation and facing.</summary>
public sealed class Figure
{
    const string Idle = "idle";

    /// <summary>Clockwise from above, so that an angle leads to its facing.</summary>
    static readonly string[] Facings = ["up", "up-right", "right", "down-right", "down", "down-left", "left", "up-left"];

    static readonly Dictionary<string, Figure> Known = [];

    readonly string name;
    readonly Dictionary<string, Picture[][]> animations = [];

    Figure(string name) => (this.name, RunStride) = (name, Pictures.Stride($"{name.Split('/')[0]}/run"));

    /// <summary>Units that the figure covers in one cycle of its run.</summary>
    public float RunStride { get; }

    /// <summary>The figure as it stands beside a number on a screen.</summary>
    public Picture Portrait => Frames(Idle)[FacingOf(135)][0];

    public static Figure Find(string name) => Known.TryGetValue(name, out var figure) ? figure : Known[name] = new(name);

    /// <summary>The frames of an animation, for each facing. Who doesn't have that one stands idle.</summary>
    public Picture[][] Frames(string animation)
    {
        if (!animations.TryGetValue(animation, out var frames))
            animations.Add(animation, frames = FindFrames(animation));
        return frames;
    }

    Picture[][] FindFrames(string animation) => animation != Idle && Pictures.TryFind($"{name}/{animation}/{Facings[0]}/0") == null
        ? Frames(Idle)
        : [.. Facings.Select(facing => Pictures.Frames($"{name}/{animation}/{facing}"))];

    /// <summary>The number of the facing that is nearest to an angle.</summary>
    public static int FacingOf(float angle) => (int)MathF.Round(angle / 45) & 7;
}
