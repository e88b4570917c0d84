namespace Skirmora;

/// <summary>Opens and closes the small windows above a screen.</summary>
public sealed class UIFeedbackController : Component
{
    public static UIFeedbackController? Instance => null;

    public FeedbackScreen CurrentFeedbackScreen => FeedbackScreen.None;

    public void OpenFeedbackScreen(FeedbackScreen screen)
    {
    }
}
