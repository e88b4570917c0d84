using System.Numerics;

namespace Skirmora.Engine;

/// <summary>A circle on the ground around its object.</summary>
public sealed class Ring : Visual
{
    public override bool Lies => true;

    /// <summary>The distance to the outer edge, in units, if the object's scale is 1.</summary>
    public float Radius { get; set; } = 1;

    /// <summary>The width of the line, in units.</summary>
    public float Width { get; set; } = 0.4f;

    /// <summary>How much wider the line is in front of the object, and how much narrower behind it, as a share of its width.</summary>
    public float Front { get; set; }

    /// <summary>The colour of the line.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>The colour of the disc inside the line, usually translucent.</summary>
    public Color Fill { get; set; } = Color.Clear;

    private protected override ViewArea Measure(Vector2 point) =>
        ViewArea.Around(point, new Vector2(1, Camera.GroundRise) * (2 * Radius * Object.Scale.X));
}
