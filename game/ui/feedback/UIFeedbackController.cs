namespace Skirmora;

/// <summary>Opens and closes the small windows above a screen.</summary>
public sealed class UIFeedbackController : Widget
{
    /// <summary>The version of the news in the change log. A higher number shows it to everybody again.</summary>
    public const int ChangeLogVersion = 2000;

    /// <summary>Requests from before the windows were loaded.</summary>
    static readonly List<Action<UIFeedbackController>> Awaited = [];

    readonly List<(FeedbackScreen Screen, UIFeedbackPanelBase Panel)> panels = [];

    static UIFeedbackController() => App.OnRestart(Awaited.Clear);

    public static Signal<FeedbackScreen> OnFeedbackScreenChanged { get; } = new();
    public static Signal OnFeedbackScreenOpened { get; } = new();
    public static Signal OnFeedbackScreenClosed { get; } = new();

    public static UIFeedbackController? Instance { get => field.OrNone(); private set; }

    /// <summary>The window that was last requested, even if others are still open.</summary>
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

    public FeedbackScreen PreviousActiveFeedbackScreen { get; private set; }

    public bool IsAnyFeedbackScreenOpen
    {
        get
        {
            foreach (var (_, panel) in panels)
                if (panel.IsOn)
                    return true;
            return false;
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
        Object.KeepAcrossScenes();
        Hear(WebPage.OnNoBrowser, HandleOnNoBrowser);
    }

    /// <summary>Without a browser, the player gets the page's address.</summary>
    void HandleOnNoBrowser(string address)
    {
        Clipboard.Write(address);
        Show<UINoBrowser>();
    }

    protected override void Started()
    {
        foreach (var open in Awaited)
            open(this);
        Awaited.Clear();
    }

    /// <summary>Opens something now or, while the program is starting, as soon as the windows are loaded.</summary>
    public static void WhenLoaded(Action<UIFeedbackController> open)
    {
        if (Instance is { } panels)
            open(panels);
        else
            Awaited.Add(open);
    }

    /// <summary>Returns whether the window has opened: it doesn't without the parameters that it needs, or if it doesn't exist.</summary>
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
            // It may already be open, for something else.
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

    /// <summary>The most recently opened window that is still open.</summary>
    public UIFeedbackPanelBase? Topmost => panels.Select(static entry => entry.Panel).Where(static panel => panel.IsOn).MaxBy(static panel => panel.Element.SiblingIndex);

    /// <summary>One of the windows, open or not.</summary>
    public T Find<T>() where T : UIFeedbackPanelBase => panels.Select(entry => entry.Panel).OfType<T>().First();

    /// <summary>Shows a window that has no value of its own.</summary>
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

    /// <summary>Says that online play isn't offered here.</summary>
    public void OpenRegionLock() => Show<UIRegionLock>();

    /// <summary>Locks out players whose version is too old, and returns whether it does.</summary>
    public bool CheckForOpenForceUpdate() => Balancing.Instance.ForceUpdate && OpenFeedbackScreen(FeedbackScreen.ForceUpdate);

    /// <summary>Closes the question whether to leave, because the battle is over.</summary>
    public void CloseExitLiveGameFeedbackScreen()
    {
        Find<UILeaveLiveGame>().IsShown = false;
        // Otherwise the next back key would try to close it again, and do nothing else.
        if (CurrentFeedbackScreen == FeedbackScreen.ExitLiveGame)
            CurrentFeedbackScreen = FeedbackScreen.None;
    }
}
