namespace Skirmora.UI;

/// <summary>A caption for parchment backgrounds: dark text without an outline, which would make small letters hard to read.</summary>
public sealed class InkCaption : Label
{
    public InkCaption(string text, float size) : base(text) => (Font, FontSize, Color) = (Font.Title, size, Tone.Ink);
}
