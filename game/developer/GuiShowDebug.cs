namespace Skirmora.UI;

/// <summary>The developers' panel, on top of everything else. F1 opens and closes it.</summary>
public sealed class GuiShowDebug : Widget, IFrame
{
    internal const float ColumnWidth = 330;

    readonly Image debugPanel = new("panel/night")
    {
        Size = new(1780, 960),
        LocalScale = new(0.85f),
        Color = Color.White.WithAlpha(0.9f),
        IsActiveSelf = false,
        TakesPresses = true,
    };

    protected override Element Compose() => new Canvas("developer") { Order = 199, Children = { debugPanel } };

    void IFrame.Frame()
    {
        if (Input.WentDown(Key.F1))
            Toggle();
    }

    public void Toggle()
    {
        // The panel's parts are created on first use, because they need things that only exist once the game has started.
        if (debugPanel.Children.Count == 0)
            debugPanel.Children.Add(new Grid { Stretch = Vector2.One, Spacing = new(20, 0), Children = { new PlayTest(), new NetworkStats(), new NetworkSimUI(), new UILiveMissionWheel(), new CloudTest() } });
        debugPanel.IsActiveSelf = !debugPanel.IsActiveSelf;
    }

    internal static Grid Column(string title, params SceneObject[] parts)
    {
        var column = new Grid { Columns = 1, Spacing = new(0, 12), Size = new(ColumnWidth, 900), Align = Spot.Top, Children = { new Caption(title, 40) { Size = new(ColumnWidth, 60) } } };
        foreach (var part in parts)
            column.Children.Add(part);
        return column;
    }

    internal static TextButton Act(string text, Action action, string color = "blue") => new(color, text) { Size = new(ColumnWidth, 70), OnClick = action };
}
