namespace Skirmora.UI;

/// <summary>A caption on parchment: dark letters, because an outline would blot small ones.</summary>
public sealed class InkCaption : Label
{
    public InkCaption(string text, float size) : base(text) => (Font, FontSize, Color) = (Font.Title, size, Tone.Ink);
}
