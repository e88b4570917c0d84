namespace Skirmora.UI.Feedback;

/// <summary>Warns the player that new progress can't be saved on this machine.</summary>
public sealed class UINothingSaved : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.NothingSaved", "icon/machine");
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }
}
