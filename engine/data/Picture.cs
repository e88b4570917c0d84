using System.Drawing;
using System.Numerics;

namespace Skirmora.Engine;

/// <summary>One picture of a sprite sheet. Positions and sizes are in pixels of that sheet. On a canvas, one pixel is one unit.</summary>
/// <param name="Sheet">The sheet's path in the content folder, without its extension, or the full path of a file from elsewhere.</param>
/// <param name="Source">The part of the sheet to draw.</param>
/// <param name="IsMirrored">Whether the part is drawn with left and right swapped.</param>
/// <param name="Pivot">The point that is placed on the object's position, measured from the top left corner of the picture as it appears.</param>
/// <param name="Borders">Set if the picture can be stretched: its corners keep their size.</param>
/// <param name="Double">The same picture drawn at twice the size, for large screens; its pixels are half a unit.</param>
public sealed record Picture(
    string Name, string Sheet, Rectangle Source, bool IsMirrored, Vector2 Pivot, Borders? Borders, float PixelsPerUnit, Picture? Double)
{
    /// <summary>The natural size in world units.</summary>
    public Vector2 Size => new Vector2(Source.Width, Source.Height) / PixelsPerUnit;

    /// <summary>Where the window keeps the picture's texture.</summary>
    public object? Texture { get; set; }
}
