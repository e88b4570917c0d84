namespace Skirmora.UI;

/// <summary>A text on an arch as wide as its room.</summary>
public sealed class SplineText : Caption
{
    /// <param name="rise">How far the middle stands above the ends.</param>
    public SplineText(string text, float fontSize, Vector2 size, float rise) : base(text, fontSize) =>
        (Size, Curve) = (size, Bezier.Arch(size.X, rise));
}
