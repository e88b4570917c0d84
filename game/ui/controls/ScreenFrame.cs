namespace Skirmora.UI;

/// <summary>
/// The frame of a menu screen: the title, the page, tabs if there are several pages, and a close button, which does the same as Escape.
/// </summary>
/// <remarks>
/// With one page <c>Compose() => new ScreenFrame("Settings.Title", page)</c>,
/// with several <c>new ScreenFrame("Stats.Title", (new UITabButton(icon, key), page), …)</c>.
/// </remarks>
public sealed class ScreenFrame : Widget
{
    /// <summary>The frame's top and bottom margins, which leave room for the currency bar above it, and its maximum width.</summary>
    const float Top = UiCurrencyBar.Height + 62, Bottom = 24, Widest = 1560;

    const float TabHeight = 92;

    readonly Panel panel;
    readonly UITabButton[] tabs;
    readonly Element[] pages;
    readonly Grid bar = new() { Anchor = Spot.Top, Place = new(0, -62), Stretch = Vector2.UnitX, Size = new(-160, TabHeight), Align = Spot.BottomLeft };

    /// <param name="key">The key of the title.</param>
    public ScreenFrame(string key, Element page) : this(key, [], [page]) { }

    /// <inheritdoc cref="ScreenFrame(string, Element)"/>
    public ScreenFrame(string key, params (UITabButton Tab, Element Page)[] pages)
        : this(key, [.. pages.Select(page => page.Tab)], [.. pages.Select(page => page.Page)]) { }

    ScreenFrame(string key, UITabButton[] tabs, Element[] pages)
    {
        (this.tabs, this.pages) = (tabs, pages);
        panel = new() { Anchor = Spot.Bottom, Place = new(0, Bottom), Stretch = Vector2.UnitY, Size = new(Widest, -Top - Bottom) };
        panel.Title.Says(key);
        panel.Children.Add(new RoundButton("red", "mark/close")
        {
            Anchor = Spot.TopRight,
            Pivot = Spot.Middle,
            Place = new(-34, -30),
            OnClick = () => Close(),
        });
    }

    public Caption Title => panel.Title;

    /// <summary>The action of the close button. By default it leads to the main screen.</summary>
    public Action Close { get; set; } = static () => MainUIController.Instance?.OpenScreen(GameScreen.MainScreen);

    /// <summary>An element on the frame, to the left of the title.</summary>
    public Element Corner
    {
        init => panel.Children.Add(value);
    }

    /// <summary>Whether the pages are lists. The frame then always has the window's full height.</summary>
    public bool HasLists { get; init; }

    /// <summary>Called with the index of the page that the player opens.</summary>
    public Action<int>? OnTurn { get; set; }

    protected override Element Compose()
    {
        if (tabs.Length > 0)
        {
            panel.Sheet.Size -= new Vector2(0, TabHeight);
            panel.Sheet.Place -= new Vector2(0, TabHeight / 2);
            panel.Children.Add(bar);
        }
        for (var i = 0; i < tabs.Length; i++)
        {
            var number = i;
            tabs[i].OnSelect = () =>
            {
                Choose(number);
                OnTurn?.Invoke(number);
            };
            bar.Children.Add(tabs[i]);
        }
        foreach (var page in pages)
            panel.Sheet.Children.Add(new Element { Stretch = Vector2.One, Size = new(-60, -60), Children = { page } });
        Choose(0);
        return new Image { Stretch = Vector2.One, Color = Tone.Veil, TakesPresses = true, Children = { new FrameRoom(panel) { IsNeeded = HasLists } } };
    }

    /// <summary>Opens a page.</summary>
    public void Choose(int tab)
    {
        for (var i = 0; i < tabs.Length; i++)
            tabs[i].Select(i == tab);
        for (var i = 0; i < pages.Length; i++)
            panel.Sheet.Children[i].IsActiveSelf = i == tab;
    }

    protected override void Activated()
    {
        panel.StopTweens();
        (panel.Alpha, panel.Place) = (0, new(0, Bottom - 60));
        panel.FadeTo(1, 0.15f);
        panel.MoveTo(new Vector2(0, Bottom), 0.25f).Eased(Ease.OutBack);
    }
}
