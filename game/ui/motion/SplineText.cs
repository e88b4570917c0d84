namespace Skirmora.UI;

/// <summary>A text on an arch that is as wide as its element.</summary>
public sealed class SplineText : Caption
{
    /// <param name="rise">How far the middle is above the ends.</param>
    public SplineText(string text, float fontSize, Vector2 size, float rise) : base(text, fontSize) =>
        (Size, Curve) = (size, Bezier.Arch(size.X, rise));
}
