namespace Skirmora.UI.Feedback;

/// <summary>Tells the player why a friend's battle can't be joined, and offers a different battle.</summary>
public sealed class UIFriendsBattleOver : UIFeedbackPanelBase
{
    const string TooLate = "Panel.FriendsBattleOver", NoConnection = "Panel.NoConnection";

    readonly Question window = new(TooLate, Signs.Large(Signs.Battle));

    protected override Element ComposeWindow()
    {
        window.Offer("blue", "Button.Ok", ActionClose);
        window.Offer("green", "Friends.OtherBattle", ActionPlay);
        return window;
    }

    /// <param name="isOver">Whether the battle is full or over. Otherwise, no server answers.</param>
    public void Open(bool isOver)
    {
        var reason = isOver ? TooLate : NoConnection;
        window.Title.Says(reason);
        window.Text.Says(reason + ".Text");
        IsShown = true;
    }

    void ActionPlay()
    {
        ActionClose();
        MainUIController.Instance?.CheckAndStartBattle();
    }
}
