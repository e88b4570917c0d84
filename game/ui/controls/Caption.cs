namespace Skirmora.UI;

/// <summary>A text that is readable on any background: white letters with a dark outline.</summary>
public class Caption : Label
{
    public Caption(string text, float size) : base(text) => (Font, FontSize, Outline) = (Font.Title, size, Tone.Ink);

    /// <summary>Shows a text and makes the caption as wide as that, so that it stands right beside its neighbour.</summary>
    public void Fit(string text) => (Text, Size) = (text, new(Measure(this, text) + 6, Size.Y));
}
