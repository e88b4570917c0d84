namespace Skirmora.UI.Feedback;

/// <summary>Tells that online play isn't offered where the player lives.</summary>
public sealed class UIRegionLock : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.RegionLock", "icon/desert-island");
        window.Offer("red", "Button.Exit", ActionOkay);
        return window;
    }

    /// <summary>There is nothing behind it.</summary>
    public override void ActionClose()
    {
    }

    public void ActionOkay()
    {
        WebPage.Open(Balancing.Instance.UrlNewsPage);
        ExitController.QuitGame();
    }
}
