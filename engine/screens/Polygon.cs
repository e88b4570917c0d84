using System.Numerics;

namespace Skirmora.Engine;

/// <summary>A coloured shape on a canvas. Its corners are spread evenly around its middle, starting at the top, each at its own distance.</summary>
public sealed class Polygon(int corners) : Element
{
    /// <summary>How far each corner is from the middle, as a share of half the height.</summary>
    public float[] Distances { get; } = [.. Enumerable.Repeat(1f, corners)];

    public Color Color { get; set; } = Color.White;

    /// <summary>The position of a corner, relative to the middle.</summary>
    public Vector2 CornerAt(int corner) => WayTo(corner, Distances.Length) * (Distances[corner] * Extent.Y / 2);

    /// <summary>The direction from the middle to a corner, as a unit vector.</summary>
    public static Vector2 WayTo(int corner, int corners)
    {
        var (x, y) = MathF.SinCos(MathF.Tau * corner / corners);
        return new(x, y);
    }
}
