using System.Numerics;

namespace Skirmora.Engine;

/// <summary>A field of colour on a canvas whose corners lie all around its middle, the first one above it, each as far away as it likes.</summary>
public sealed class Polygon(int corners) : Element
{
    /// <summary>How far each corner lies from the middle, as a share of half the height.</summary>
    public float[] Distances { get; } = [.. Enumerable.Repeat(1f, corners)];

    public Color Color { get; set; } = Color.White;

    /// <summary>Where a corner lies, from the middle.</summary>
    public Vector2 CornerAt(int corner) => WayTo(corner, Distances.Length) * (Distances[corner] * Extent.Y / 2);

    /// <summary>The way from the middle to a corner, with a length of 1.</summary>
    public static Vector2 WayTo(int corner, int corners)
    {
        var (x, y) = MathF.SinCos(MathF.Tau * corner / corners);
        return new(x, y);
    }
}
