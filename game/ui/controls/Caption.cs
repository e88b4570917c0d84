namespace Skirmora.UI;

/// <summary>A text that is readable on any background: white letters with a dark outline.</summary>
public class Caption : Label
{
    public Caption(string text, float size) : base(text) => (Font, FontSize, Outline) = (Font.Title, size, Tone.Ink);
}
