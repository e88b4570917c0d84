namespace Skirmora.UI.Feedback;

/// <summary>Tells that nothing answers from outside.</summary>
public sealed class UINoInternetConnection : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.NoInternet", "icon/cloud-with-lightning");
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }
}
