namespace Skirmora.UI;

/// <summary>A wooden frame around parchment, with its title on a ribbon. Children are put on the parchment.</summary>
public class Panel : Image
{
    /// <summary>The distance from the panel's lower edge to its buttons, so that the frame is visible below them.</summary>
    public const float Foot = 30;

    public Panel(string title = "") : base("panel/wood")
    {
        TakesPresses = true;
        Title = new(title, 66) { Stretch = Vector2.One, Size = new(-180, -40), Place = new(0, 12) };
        Children.Add(Sheet = new("panel/parchment") { Stretch = Vector2.One, Size = new(-90, -100), Place = new(0, 4) });
        Children.Add(Ribbon = new("ribbon/red") { Anchor = Spot.Top, Pivot = Spot.Middle, Size = new(700, 124), Children = { Title } });
    }

    /// <summary>The parchment.</summary>
    public Image Sheet { get; }
    public Image Ribbon { get; }
    public Caption Title { get; }

    /// <summary>Adds a close button, for windows that have no other button that closes them.</summary>
    public void AddClose(Action close) =>
        Children.Add(new RoundButton("red", "mark/close")
        {
            Anchor = Spot.TopRight,
            Pivot = Spot.Middle,
            Place = new(-30, -26),
            OnClick = close,
        });
}
