namespace Skirmora.UI;

/// <summary>A button with a text on it, in one of the colours of the pictures "button/…".</summary>
public class TextButton : Button
{
    public TextButton(string color, string text = "") : base("button/" + color)
    {
        Size = new(320, 102);
        Children.Add(Caption = new(text, 52) { Stretch = Vector2.One, Size = new(-48, -44), Place = new(0, 5) });
    }

    public Caption Caption { get; }
}
