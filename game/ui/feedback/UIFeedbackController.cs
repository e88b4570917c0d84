namespace Skirmora;

/// <summary>Opens and closes the small windows above a screen.</summary>
public sealed class UIFeedbackController : Widget
{
    readonly Dictionary<FeedbackScreen, UIFeedbackPanelBase> panels = [];

    public static Signal<FeedbackScreen> OnFeedbackScreenChanged { get; } = new();
    public static Signal OnFeedbackScreenOpened { get; } = new();
    public static Signal OnFeedbackScreenClosed { get; } = new();

    public static UIFeedbackController? Instance { get => field.OrNone(); private set; }

    /// <summary>The window that was asked for last, even if others are still open.</summary>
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
            foreach (var panel in panels.Values)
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
            var panel = panels[screen] = make();
            panel.IsShown = false;
            canvas.Children.Add(panel);
        }
        return canvas;
    }

    protected override void Created()
    {
        Instance = this;
        Object.KeepAcrossScenes();
    }

    public void OpenFeedbackScreen(FeedbackScreen feedbackScreen, object? param = null, object? param2 = null)
    {
        CurrentFeedbackScreen = feedbackScreen;
        if (!panels.TryGetValue(feedbackScreen, out var panel))
        {
            Log.Warning($"{feedbackScreen} not implemented!");
            return;
        }
        if (panel.InitScreen(param, param2))
            panel.IsShown = true;
        else
            CurrentFeedbackScreen = FeedbackScreen.None;
        OnFeedbackScreenOpened.Raise();
    }

    /// <summary>One of the windows, open or not.</summary>
    public T Find<T>() where T : UIFeedbackPanelBase => panels.Values.OfType<T>().First();

    public void CloseFeedbackScreen(UIFeedbackPanelBase screen)
    {
        CurrentFeedbackScreen = FeedbackScreen.None;
        screen.IsShown = false;
        OnFeedbackScreenClosed.Raise();
    }

    public void CloseAllFeedbackScreens()
    {
        CurrentFeedbackScreen = FeedbackScreen.None;
        foreach (var panel in panels.Values)
            panel.IsShown = false;
        OnFeedbackScreenClosed.Raise();
    }

    /// <summary>Says that online play isn't offered here.</summary>
    public void OpenRegionLock() => Log.Warning("RegionLock not implemented!");

    /// <summary>Takes the question away whether to leave a battle that is over.</summary>
    public void CloseExitLiveGameFeedbackScreen()
    {
        Find<UILeaveLiveGame>().IsShown = false;
        // Otherwise the back key would close it once more, and do nothing else.
        if (CurrentFeedbackScreen == FeedbackScreen.ExitLiveGame)
            CurrentFeedbackScreen = FeedbackScreen.None;
    }
}
