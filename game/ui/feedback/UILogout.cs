namespace Skirmora.UI.Feedback;

/// <summary>Asks whether to log out. Afterwards, this machine has its own separate player again, who keeps everything except the friends.</summary>
public sealed class UILogout : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.Logout", "portrait/soldier/worried");
        window.Offer("red", "Panel.Logout.Do", ActionLogout);
        window.Offer("green", "Button.Stay", ActionClose);
        return window;
    }

    void ActionLogout()
    {
        FacebookController.Instance?.Logout();
        ActionClose();
    }
}
