namespace Skirmora.UI;

/// <summary>Holds the frame of a screen. On a window that is a little higher than usual the frame leaves room, as its page would be half empty.</summary>
sealed class FrameRoom : Element
{
    /// <summary>Of the frame, so that what stands side by side on its page fills it.</summary>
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

    /// <summary>The pages show more where there is more room.</summary>
    public bool IsNeeded { get; init; }

    public override void Arrange()
    {
        // On an upright window the parts of a page stand above each other, and fill it.
        var isUpright = Extent.Y > Extent.X;
        var spare = isUpright || IsNeeded ? 0 : Math.Max(0, Extent.Y + height - MostHeight);
        middle.Place = new(0, spare / 2);
        panel.Size = panel.Size with { Y = height - spare };
    }
}
