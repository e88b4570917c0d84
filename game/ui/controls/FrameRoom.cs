namespace Skirmora.UI;

/// <summary>Holds the frame of a screen, and limits the frame's height where the page would otherwise be half empty.</summary>
sealed class FrameRoom : Element
{
    /// <summary>The maximum height of the frame. In a taller one, a page whose parts are side by side would look empty.</summary>
    const float MostHeight = 860;

    readonly Panel panel;
    readonly Element middle = new() { Stretch = Vector2.One };
    readonly float height;

    public FrameRoom(Panel panel)
    {
        (this.panel, height, Stretch) = (panel, panel.Size.Y, Vector2.One);
        middle.Children.Add(panel);
        Children.Add(middle);
    }

    /// <summary>Whether the pages can make use of more space. If so, the frame's height isn't limited.</summary>
    public bool IsNeeded { get; init; }

    public override void Arrange()
    {
        // In a window that is taller than it is wide, the parts of a page are stacked, and fill the full height.
        var isUpright = Extent.Y > Extent.X;
        var spare = isUpright || IsNeeded ? 0 : Math.Max(0, Extent.Y + height - MostHeight);
        middle.Place = new(0, spare / 2);
        panel.Size = panel.Size with { Y = height - spare };
    }
}
