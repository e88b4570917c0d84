namespace Skirmora.UI.Feedback;

/// <summary>Asks whether to open a new room and wait for friends there.</summary>
public sealed class UICreateOwnRoom : UIFeedbackPanelBase
{
    /// <summary>Raised with true if the player wants to open a room, and with false if not.</summary>
    public static Signal<bool> OnCreateOnRoomClicked { get; } = new();

    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.OwnRoom", Signs.Friends);
        window.Offer("blue", "Button.JoinOthers", ActionCancel);
        window.Offer("green", "Button.OwnRoom", ActionCreateNewRoom);
        return window;
    }

    public void ActionCreateNewRoom() => SendEvent(true);

    public void ActionCancel() => SendEvent(false);

    [Unused] public void OnValueChanged(bool toggle) => Settings.SetInt("ShowCreateOwnRoomAgain", toggle ? 1 : 0);

    static void SendEvent(bool newRoom)
    {
        OnCreateOnRoomClicked.Raise(newRoom);
        UIFeedbackController.Instance?.CloseAllFeedbackScreens();
    }
}
