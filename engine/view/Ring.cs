using System.Numerics;

namespace Skirmora.Engine;

/// <summary>A circle on the ground around its object.</summary>
public sealed class Ring : Visual
{
    public override bool Lies => true;

    /// <summary>To the outer edge, in units, times the object's scale.</summary>
    public float Radius { get; set; } = 1;

    /// <summary>The width of the line, in units.</summary>
    public float Width { get; set; } = 0.4f;

    /// <summary>By this share the line is wider where the object faces, and narrower behind it.</summary>
    public float Front { get; set; }

    /// <summary>The colour of the line.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>The colour of the disc inside the line; seldom opaque.</summary>
    public Color Fill { get; set; } = Color.Clear;

    private protected override ViewArea Measure(Vector2 point) =>
        ViewArea.Around(point, new Vector2(1, Camera.GroundRise) * (2 * Radius * Object.Scale.X));
}
