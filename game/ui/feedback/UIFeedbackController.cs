namespace Skirmora;

/// <summary>Opens and closes the pop-up windows.</summary>
public sealed class UIFeedbackController : Widget
{
    /// <summary>The version of the change log. Raise it to show the change log to everybody again.</summary>
    public const int ChangeLogVersion = 2000;

    /// <summary>The actions to call once the windows are loaded.</summary>
    static readonly List<Action<UIFeedbackController>> Awaited = [];

    /// <summary>What to open for the player once the windows are loaded. Only the last request counts.</summary>
    static Action<UIFeedbackController>? requested;

    readonly List<(FeedbackScreen Screen, UIFeedbackPanelBase Panel)> panels = [];

    static UIFeedbackController() => App.OnRestart(static () =>
    {
        Awaited.Clear();
        requested = null;
    });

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

    /// <summary>Copies the page's address to the clipboard, and tells the player so.</summary>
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
        requested?.Invoke(this);
        requested = null;
    }

    /// <summary>Calls the action as soon as the windows are loaded, which is usually at once.</summary>
    public static void WhenLoaded(Action<UIFeedbackController> open)
    {
        if (Instance is { } panels)
            open(panels);
        else
            Awaited.Add(open);
    }

    /// <summary>Opens a window that the player has asked for, as soon as the windows are loaded.</summary>
    public static void Request(FeedbackScreen screen, object? param = null, object? param2 = null) =>
        Request(panels => panels.OpenFeedbackScreen(screen, param, param2));

    /// <summary>
    /// Calls an action that opens what the player has asked for. If the windows aren't loaded yet, shows the waiting spinner until they are. Nothing opens if the
    /// player is on another screen by then, or on the way into battle.
    /// </summary>
    public static void Request(Action<UIFeedbackController> open)
    {
        if (Instance is { } loaded)
        {
            open(loaded);
            return;
        }
        var menu = MainUIController.Instance;
        var place = menu?.CurrentGameScreen;
        menu?.SetWaitingSpinner(true);
        requested = panels =>
        {
            menu?.SetWaitingSpinner(false);
            if (menu is { IsMenuFree: true } && menu.CurrentGameScreen == place)
                open(panels);
        };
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

    /// <summary>The most recently opened window that is still open.</summary>
    public UIFeedbackPanelBase? Topmost => panels.Select(static entry => entry.Panel).Where(static panel => panel.IsOn).MaxBy(static panel => panel.Element.SiblingIndex);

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
