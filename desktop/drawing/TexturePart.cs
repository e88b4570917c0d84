using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>Where a picture is in its texture.</summary>
sealed class TexturePart
{
    /// <param name="shift">How far the picture has moved from its place in the sheet.</param>
    public TexturePart(Picture picture, Texture2D texture, Vector2 shift = default)
    {
        Texture = texture;
        var size = new Vector2(texture.Width, texture.Height);
        From = (new Vector2(picture.Source.Left, picture.Source.Top) + shift) / size;
        To = (new Vector2(picture.Source.Right, picture.Source.Bottom) + shift) / size;
        if (picture.IsMirrored)
            (From.X, To.X) = (To.X, From.X);
    }

    /// <summary>For the double-size version of a picture. It was trimmed separately, so its edges are slightly off.</summary>
    public TexturePart(Picture twin, Texture2D texture, Picture plain, Vector2 shift) : this(twin, texture, shift)
    {
        var pixels = twin.PixelsPerUnit / plain.PixelsPerUnit;
        var size = new Vector2(plain.Source.Width, plain.Source.Height);
        Start = (plain.Pivot - twin.Pivot / pixels) / size;
        Extent = new Vector2(twin.Source.Width, twin.Source.Height) / pixels / size;
    }

    public Texture2D Texture { get; }

    /// <summary>Whether the picture fills its texture.</summary>
    public bool IsWhole => Vector2.Abs(To - From) == Vector2.One;

    /// <summary>Set whenever the picture is drawn, and reset by each search for unused textures.</summary>
    public bool IsUsed { get; set; }

    /// <summary>The corners in the texture, from 0 to 1.</summary>
    public readonly Vector2 From, To;

    /// <summary>Where this picture begins in the area of its normal-size version, and how much of that area it covers.</summary>
    public readonly Vector2 Start = Vector2.Zero, Extent = Vector2.One;
}
