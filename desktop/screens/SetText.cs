using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>A typeset text: its letters, in pixels from the upper left corner of the label.</summary>
sealed record SetText(SetText.Order Made, List<SetText.Letter> Letters)
{
    /// <summary>The pixels per unit with which the text was last drawn.</summary>
    public float Shown { get; set; }

    /// <summary>The canvas's pixels per unit when the text was typeset, and when it was last drawn.</summary>
    public (float Set, float Last) Window { get; set; }

    /// <summary>Everything that determines how a text is typeset. Sizes are in pixels.</summary>
    public readonly record struct Order(
        string Text, bool IsPlain, Font Font, float FontSize, float PixelsPerUnit,
        Vector2 Room, Vector2 Align, bool Wraps, bool Fits, bool HasOutline);

    /// <summary>A letter or its outline. The colour is only set by markup.</summary>
    public readonly record struct Letter(
        Texture2D Texture, Vector2 Place, Vector2 End, Vector2 From, Vector2 To, bool IsOutline, Color? Color);
}
