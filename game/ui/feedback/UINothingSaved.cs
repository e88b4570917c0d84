namespace Skirmora.UI.Feedback;

/// <summary>Warns that this machine keeps nothing of what the player gains now.</summary>
public sealed class UINothingSaved : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.NothingSaved", "icon/machine");
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }
}
