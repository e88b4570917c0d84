using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>A typeset text: its letters, in pixels from the upper left corner of the label.</summary>
sealed record SetText(SetText.Order Made, List<SetText.Letter> Letters)
{
    /// <summary>The canvas's pixels per unit and the label's scale for which the text is typeset, and with which it was last drawn.</summary>
    public (float Window, float Label) Rest { get; set; }

    /// <inheritdoc cref="Rest"/>
    public (float Window, float Label) Shown { get; set; }

    /// <summary>Everything that determines how a text is typeset. Sizes are in pixels.</summary>
    public readonly record struct Order(
        string Text, bool IsPlain, Font Font, float FontSize, float PixelsPerUnit,
        Vector2 Room, Vector2 Align, bool Wraps, bool Fits, bool HasOutline);

    /// <summary>A letter or its outline. The colour is only set by markup.</summary>
    public readonly record struct Letter(
        Texture2D Texture, Vector2 Place, Vector2 End, Vector2 From, Vector2 To, bool IsOutline, Color? Color);
}
