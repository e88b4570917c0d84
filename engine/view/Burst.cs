namespace Skirmora.Engine;

/// <summary>How a kind of particle appears, flies and vanishes. Lengths are in units, times in seconds.</summary>
/// <param name="Pictures">The animation that each particle plays once in its life, or a single picture.</param>
public sealed record Burst(string Pictures)
{
    /// <summary>The number of particles that appear at once.</summary>
    public int Count { get; init; }

    /// <summary>The number of particles that appear each second for as long as the burst lasts.</summary>
    public float Rate { get; init; }

    /// <summary>How long particles keep appearing.</summary>
    public float Duration { get; init; }

    /// <summary>Whether it starts over after its duration, until it is stopped.</summary>
    public bool Loops { get; init; }

    /// <summary>How long each particle lives.</summary>
    public Between Life { get; init; } = 0.6f;

    /// <summary>The radius of the circle on the ground in which particles appear.</summary>
    public float Radius { get; init; }

    /// <summary>How far above the object they appear.</summary>
    public Between Height { get; init; }

    /// <summary>Their speed over the ground, away from the middle.</summary>
    public Between Speed { get; init; }

    /// <summary>How far they spread to each side of the direction that the object faces, in degrees: 180 covers all directions.</summary>
    public float Width { get; init; } = 180;

    /// <summary>Their upward speed.</summary>
    public Between Rise { get; init; }

    /// <summary>How much the upward speed drops each second. Particles that reach the ground stay there.</summary>
    public float Gravity { get; init; }

    /// <summary>The share of its speed that a particle loses each second.</summary>
    public float Drag { get; init; }

    /// <summary>A factor for the pictures' natural size.</summary>
    public Between Size { get; init; } = 1;

    /// <summary>Whether their size ignores the object's scale. The distance they fly always depends on it.</summary>
    public bool KeepsSize { get; init; }

    /// <summary>The factor by which each particle has grown or shrunk at the end of its life.</summary>
    public float EndSize { get; init; } = 1;

    public Color Color { get; init; } = Color.White;

    /// <summary>The colour that they change to during their life; if not set, they fade.</summary>
    public Color? EndColor { get; init; }

    /// <summary>Their rotation at the start, in degrees.</summary>
    public Between Roll { get; init; }

    /// <summary>How many degrees they turn each second.</summary>
    public Between Spin { get; init; }

    /// <summary>The most particles that can be in flight at the same time.</summary>
    internal int Most => (int)MathF.Ceiling(Rate * Life.To) + 1 + Count * (Loops && Duration > 0 ? (int)(Life.To / Duration) + 1 : 1);

    /// <summary>Whether they add their light to whatever is behind them instead of covering it.</summary>
    public bool Glows { get; init; }
}
