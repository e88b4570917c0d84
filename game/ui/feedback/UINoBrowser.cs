namespace Skirmora.UI.Feedback;

/// <summary>Tells the player that no browser was found, and that the page's address is in the clipboard.</summary>
public sealed class UINoBrowser : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.NoBrowser", "icon/machine");
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }
}
