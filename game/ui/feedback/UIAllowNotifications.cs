namespace Skirmora.UI;

/// <summary>Asks whether the game may send notifications.</summary>
public sealed class UIAllowNotifications : UIFeedbackPanelBase
{
    const string Key = "Panel.Feedback.AllowNotifications";

    Question? window;

    protected override Element ComposeWindow()
    {
        window = new(Key, new Image("sign/bell") { Size = new(190, 190) });
        window.Offer("red", "Button.Later", ActionClose);
        window.Offer("green", "Button.Allow", ActionOnOk);
        return window;
    }

    protected override void Activated()
    {
        base.Activated();
        window!.Text.Text = Texts.Get(Key + (TutorialController.IsInTutorial ? ".TutorialDescription" : ".Description"));
    }

    public void ActionOnOk() => Answer(true);

    public override void ActionClose() => Answer(false);

    void Answer(bool isAllowed)
    {
        RemoteNotificationController.Instance?.ChangedNotificationSettings(isAllowed);
        base.ActionClose();
    }
}
