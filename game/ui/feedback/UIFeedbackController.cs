namespace Skirmora;

/// <summary>Opens and closes the pop-up windows.</summary>
public sealed class UIFeedbackController : Widget
{
    /// <summary>The version of the change log that its window marks as seen. Nothing opens that window yet, so a new number shows nobody anything.</summary>
    public const int ChangeLogVersion = 2000;

    readonly List<(FeedbackScreen Screen, UIFeedbackPanelBase Panel)> panels = [];

    public static Signal<FeedbackScreen> OnFeedbackScreenChanged { get; } = new();
    public static Signal OnFeedbackScreenOpened { get; } = new();
    public static Signal OnFeedbackScreenClosed { get; } = new();

    public static UIFeedbackController? Instance { get => field.OrNone(); private set; }

    /// <summary>The window that was last requested. None as soon as any window is closed, even if others are still open.</summary>
    public FeedbackScreen CurrentFeedbackScreen
    {
        get;
        private set
        {
            if (field != FeedbackScreen.None)
                PreviousActiveFeedbackScreen = field;
            field = value;
            OnFeedbackScreenChanged.Raise(value);
        }
    }

    [Unused] public FeedbackScreen PreviousActiveFeedbackScreen { get; private set; }

    public bool IsAnyFeedbackScreenOpen => Topmost != null;

    /// <summary>The most recently opened window that is still open.</summary>
    public UIFeedbackPanelBase? Topmost
    {
        get
        {
            UIFeedbackPanelBase? topmost = null;
            foreach (var (_, panel) in panels)
                if (panel.IsOn && (topmost == null || panel.Element.SiblingIndex > topmost.Element.SiblingIndex))
                    topmost = panel;
            return topmost;
        }
    }

    protected override Element Compose()
    {
        var canvas = new Canvas("Feedback") { Order = 50 };
        foreach (var (screen, make) in FeedbackPanels.All)
        {
            var panel = make();
            panel.IsShown = false;
            panels.Add((screen, panel));
            canvas.Children.Add(panel);
        }
        return canvas;
    }

    protected override void Created()
    {
        Instance = this;
        Hear(WebPage.OnNoBrowser, HandleOnNoBrowser);
    }

    /// <summary>Copies the page's address to the clipboard, and tells the player so.</summary>
    void HandleOnNoBrowser(string address)
    {
        Clipboard.Write(address);
        Show<UINoBrowser>();
    }

    /// <summary>
    /// Opens a window. Returns false if there is no such window, or if it refuses to open, for example because its parameters are missing.
    /// </summary>
    public bool OpenFeedbackScreen(FeedbackScreen feedbackScreen, object? param = null, object? param2 = null)
    {
        CurrentFeedbackScreen = feedbackScreen;
        if (Find(feedbackScreen) is not { } panel)
        {
            Log.Warning($"{feedbackScreen} not implemented!");
            CurrentFeedbackScreen = FeedbackScreen.None;
            return false;
        }
        var opens = panel.InitScreen(param, param2);
        if (!opens)
            CurrentFeedbackScreen = FeedbackScreen.None;
        else
        {
            // If the window is already open with other parameters, this reopens it.
            panel.IsShown = false;
            panel.IsShown = true;
        }
        OnFeedbackScreenOpened.Raise();
        return opens;
    }

    UIFeedbackPanelBase? Find(FeedbackScreen screen)
    {
        foreach (var (opener, panel) in panels)
            if (opener == screen && screen != FeedbackScreen.None)
                return panel;
        return null;
    }

    /// <summary>The window of this type, whether open or not.</summary>
    public T Find<T>() where T : UIFeedbackPanelBase => panels.Select(entry => entry.Panel).OfType<T>().First();

    /// <summary>Shows a window by its type, for those without a <see cref="FeedbackScreen"/>.</summary>
    public void Show<T>() where T : UIFeedbackPanelBase => Find<T>().IsShown = true;

    public void CloseFeedbackScreen(UIFeedbackPanelBase screen)
    {
        CurrentFeedbackScreen = FeedbackScreen.None;
        screen.IsShown = false;
        OnFeedbackScreenClosed.Raise();
    }

    public void CloseAllFeedbackScreens()
    {
        CurrentFeedbackScreen = FeedbackScreen.None;
        foreach (var (_, panel) in panels)
            panel.IsShown = false;
        OnFeedbackScreenClosed.Raise();
    }

    /// <summary>Tells the player that online play isn't available in their region.</summary>
    public void OpenRegionLock() => Show<UIRegionLock>();

    /// <summary>If the player's version is too old, asks for an update and returns true.</summary>
    public bool CheckForOpenForceUpdate() => UIForceUpdate.IsDue && OpenFeedbackScreen(FeedbackScreen.ForceUpdate);

    /// <summary>Closes the window that asks whether to leave the battle.</summary>
    public void CloseExitLiveGameFeedbackScreen()
    {
        Find<UILeaveLiveGame>().IsShown = false;
        // Without this, the closed window would still count as the current one.
        if (CurrentFeedbackScreen == FeedbackScreen.ExitLiveGame)
            CurrentFeedbackScreen = FeedbackScreen.None;
    }
}
