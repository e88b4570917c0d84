namespace Skirmora.Engine;

/// <summary>How a kind of particles comes, flies and goes. Lengths are units, times seconds.</summary>
/// <param name="Pictures">The animation that each particle plays once in its life; a single picture stays.</param>
public sealed record Burst(string Pictures)
{
    /// <summary>Particles that come at once.</summary>
    public int Count { get; init; }

    /// <summary>Particles that come each second for as long as the burst lasts.</summary>
    public float Rate { get; init; }

    /// <summary>For how long particles come.</summary>
    public float Duration { get; init; }

    /// <summary>Begins again when its duration is over, until it is stopped.</summary>
    public bool Loops { get; init; }

    /// <summary>How long each particle lives.</summary>
    public Between Life { get; init; } = 0.6f;

    /// <summary>The radius of the circle on the ground in which particles come.</summary>
    public float Radius { get; init; }

    /// <summary>How far above the object's place they come.</summary>
    public Between Height { get; init; }

    /// <summary>The speed over the ground, away from the middle.</summary>
    public Between Speed { get; init; }

    /// <summary>The angle that they leave free to both sides of the object's facing: 180 for all directions.</summary>
    public float Width { get; init; } = 180;

    /// <summary>The speed upwards.</summary>
    public Between Rise { get; init; }

    /// <summary>By how much the speed upwards falls each second. What reaches the ground stays there.</summary>
    public float Gravity { get; init; }

    /// <summary>The share of its speed that a particle loses each second.</summary>
    public float Drag { get; init; }

    /// <summary>The factor of the pictures' natural size.</summary>
    public Between Size { get; init; } = 1;

    /// <summary>An object of another scale lets them fly as much farther, but makes them no larger.</summary>
    public bool KeepsSize { get; init; }

    /// <summary>The factor to which each particle grows or shrinks until its end.</summary>
    public float EndSize { get; init; } = 1;

    public Color Color { get; init; } = Color.White;

    /// <summary>The colour to which they change on the way; if not set, they fade.</summary>
    public Color? EndColor { get; init; }

    /// <summary>Degrees by which they are turned at first.</summary>
    public Between Roll { get; init; }

    /// <summary>Degrees by which they turn each second.</summary>
    public Between Spin { get; init; }

    /// <summary>As many as can fly at the same time.</summary>
    internal int Most => (int)MathF.Ceiling(Rate * Life.To) + 1 + Count * (Loops && Duration > 0 ? (int)(Life.To / Duration) + 1 : 1);

    /// <summary>They add their light to what is behind them and cover nothing.</summary>
    public bool Glows { get; init; }
}
