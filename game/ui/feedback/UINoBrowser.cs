namespace Skirmora.UI.Feedback;

/// <summary>Tells who has asked for a page that nothing here can show it, and where its address is.</summary>
public sealed class UINoBrowser : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.NoBrowser", "icon/machine");
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }
}
