namespace Skirmora.UI.Feedback;

/// <summary>Tells the player that online play isn't offered where they live.</summary>
public sealed class UIRegionLock : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.RegionLock", "sign/desert-island");
        window.Offer("red", "Button.Exit", ActionOkay);
        return window;
    }

    /// <summary>Does nothing: the window can't be closed.</summary>
    public override void ActionClose()
    {
    }

    public void ActionOkay()
    {
        WebPage.Open(Balancing.Instance.UrlNewsPage);
        ExitController.QuitGame();
    }
}
