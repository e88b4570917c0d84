namespace Skirmora;

/// <summary>Opens and closes the small windows above a screen. They are the children of its object.</summary>
public sealed class UIFeedbackController : Component
{
    public static Signal<FeedbackScreen> OnFeedbackScreenChanged { get; } = new();
    public static Signal OnFeedbackScreenOpened { get; } = new();
    public static Signal OnFeedbackScreenClosed { get; } = new();

    public static UIFeedbackController? Instance { get => field.OrNone(); private set; }

    public required SceneObject ExitScreen { get; init; }
    public required SceneObject ExitLiveGame { get; init; }
    public required SceneObject ConnectionLost { get; init; }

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
            foreach (var panel in Object.Children)
                if (panel.IsActive)
                    return true;
            return false;
        }
    }

    protected override void Created()
    {
        Instance = this;
        Object.KeepAcrossScenes();
    }

    public void OpenFeedbackScreen(FeedbackScreen feedbackScreen, object? param = null, object? param2 = null)
    {
        CurrentFeedbackScreen = feedbackScreen;
        if (Find(feedbackScreen) is not { } panel)
        {
            Log.Warning($"{feedbackScreen} not implemented!");
            return;
        }
        panel.IsActiveSelf = true;
        OnFeedbackScreenOpened.Raise();
    }

    SceneObject? Find(FeedbackScreen feedbackScreen) => feedbackScreen switch
    {
        FeedbackScreen.ExitGame => ExitScreen,
        FeedbackScreen.ExitLiveGame => ExitLiveGame,
        FeedbackScreen.ConnectionLost => ConnectionLost,
        _ => null,
    };

    public void CloseFeedbackScreen(SceneObject screen)
    {
        CurrentFeedbackScreen = FeedbackScreen.None;
        screen.IsActiveSelf = false;
        OnFeedbackScreenClosed.Raise();
    }

    public void CloseAllFeedbackScreens()
    {
        CurrentFeedbackScreen = FeedbackScreen.None;
        foreach (var panel in Object.Children)
            panel.IsActiveSelf = false;
        OnFeedbackScreenClosed.Raise();
    }

    /// <summary>Says that online play isn't offered here.</summary>
    public void OpenRegionLock() => Log.Warning("RegionLock not implemented!");

    /// <summary>Takes the question away whether to leave a battle that is over.</summary>
    public void CloseExitLiveGameFeedbackScreen()
    {
        ExitLiveGame.IsActiveSelf = false;
        // Otherwise the back key would close it once more, and do nothing else.
        if (CurrentFeedbackScreen == FeedbackScreen.ExitLiveGame)
            CurrentFeedbackScreen = FeedbackScreen.None;
    }
}
