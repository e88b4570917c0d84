namespace Skirmora.UI;

/// <summary>A row of a list: a picture, a name with a text below it, and further elements at its end.</summary>
/// <remarks>Rows that can be pressed set <see cref="Element.TakesPresses"/>.</remarks>
public class Row : Button
{
    const float Margin = 18, PictureSize = 68;

    readonly Grid end = new() { Anchor = Spot.Right, Align = Spot.Right, Place = new(-Margin, 0), Spacing = new(12, 0) };

    /// <param name="title">The text itself, not a key, because it may be a player's name.</param>
    public Row(Picture picture, string title, string text = "")
    {
        const float start = Margin + PictureSize + Margin;
        (Picture, Size, TakesPresses) = (Pictures.Find("panel/row"), new(900, 92), false);
        var isAlone = text == "";
        Children.Add(Icon = new() { Picture = picture, Anchor = Spot.Left, Place = new(Margin, 2), Size = new(PictureSize) });
        Children.Add(Title = new InkCaption(title, 36)
        {
            Anchor = Spot.Left,
            Align = Spot.Left,
            Place = new(start, isAlone ? 2 : 18),
            Size = new(480, 44),
            IsPlain = true,
        });
        Children.Add(Text = new(text)
        {
            Anchor = Spot.Left,
            Align = Spot.Left,
            Place = new(start, -20),
            Size = new(480, 34),
            Color = Tone.Ink.WithAlpha(0.75f),
        });
        Children.Add(end);
    }

    public Image Icon { get; }
    public Label Title { get; }
    public Label Text { get; }

    /// <summary>The elements at the end, from left to right.</summary>
    public ChildList End => end.Children;

    /// <summary>Whether to highlight the row as the player's own.</summary>
    public bool IsOwn { set => Picture = Pictures.Find(value ? "panel/row-own" : "panel/row"); }
}
