namespace Skirmora.UI.Feedback;

/// <summary>Tells the player that nothing here can open a page, and where its address is.</summary>
public sealed class UINoBrowser : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.NoBrowser", "icon/machine");
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }
}
