namespace Skirmora.UI;

/// <summary>A text that is curved into an arch. The arch is as wide as the element.</summary>
public sealed class SplineText : Caption
{
    /// <param name="rise">How far the middle is above the ends.</param>
    public SplineText(string text, float fontSize, Vector2 size, float rise) : base(text, fontSize) =>
        (Size, Curve) = (size, Bezier.Arch(size.X, rise));
}
