namespace Skirmora.UI;

/// <summary>The small windows above a screen. A value of <see cref="FeedbackScreen"/> that isn't here has none yet.</summary>
public static class FeedbackPanels
{
    public static readonly (FeedbackScreen Screen, Func<UIFeedbackPanelBase> Make)[] All =
    [
        (FeedbackScreen.PlayerName, () => new GuiPlayerName()),
        (FeedbackScreen.ExitGame, () => new UIExitGame()),
        (FeedbackScreen.ExitLiveGame, () => new UILeaveLiveGame()),
        (FeedbackScreen.ConnectionLost, () => new UIConnectionLost()),
    ];
}
