namespace Skirmora.UI.Shop;

/// <summary>Something that earns rubies: what it is, how many rubies it earns, and below them what the player can do.</summary>
sealed class RubyRow : Row
{
    public const float Width = 690, Height = 148;

    const float EndWidth = 240;

    /// <param name="state">The button that begins it, or what takes the button's place later.</param>
    public RubyRow(Picture picture, string title, string text, int rubies, Element state) : base(picture, title, text)
    {
        Size = new(Width, Height);
        (Title.Place, Title.Size, Title.Wraps) = (Title.Place with { Y = 40 }, new(410, 48), true);
        (Text.Place, Text.Size, Text.Align, Text.FontSize, Text.Wraps) = (Text.Place with { Y = -24 }, new(Width - EndWidth - 136, 80), Spot.TopLeft, 27, true);
        state.Place = new(0, -28);
        End.Add(new Element
        {
            Size = new(EndWidth, Height),
            Children =
            {
                new Grid
                {
                    Anchor = Spot.Right,
                    Align = Spot.Right,
                    Place = new(0, 42),
                    Spacing = new(10, 0),
                    Children = { new Image(Signs.Rubies) { Size = new(50, 50) }, new Caption(Phrase.Of($"{rubies}"), 44) { Size = new(76, 54) } },
                },
                state,
            },
        });
    }
}
