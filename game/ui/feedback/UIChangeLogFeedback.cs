namespace Skirmora.UI.Feedback;

/// <summary>Shows what is new in this version.</summary>
public sealed class UIChangeLogFeedback : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.ChangeLog", "sign/scroll");
        window.Offer("green", "Button.Ok", ActionClose);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        Settings.SetInt("ChangeLogSeen", UIFeedbackController.ChangeLogVersion);
    }
}
