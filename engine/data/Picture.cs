using System.Drawing;
using System.Numerics;

namespace Skirmora.Engine;

/// <summary>One picture of a sprite sheet. Its numbers are pixels of that sheet, which are units of a screen too.</summary>
/// <param name="Sheet">The sheet's path among the content, without its ending; the full path of a file from elsewhere.</param>
/// <param name="Source">The part of the sheet to draw.</param>
/// <param name="IsMirrored">The part is drawn with left and right exchanged.</param>
/// <param name="Pivot">The point that stands on the object's place, from the top left corner of the picture as it is seen.</param>
/// <param name="Borders">Set when the picture stretches: its corners keep their size.</param>
/// <param name="Double">The same picture drawn at twice the size, for large screens; its pixels are half a unit.</param>
public sealed record Picture(
    string Name, string Sheet, Rectangle Source, bool IsMirrored, Vector2 Pivot, Borders? Borders, float PixelsPerUnit, Picture? Double)
{
    /// <summary>The natural size in units of the world.</summary>
    public Vector2 Size => new Vector2(Source.Width, Source.Height) / PixelsPerUnit;

    /// <summary>Whoever draws the picture keeps here where its texture is.</summary>
    public object? Texture { get; set; }
}
