namespace Skirmora.UI.Feedback;

/// <summary>Tells the player that a friend's battle can no longer be joined, and offers a different battle.</summary>
public sealed class UIFriendsBattleOver : UIFeedbackPanelBase
{
    protected override Element ComposeWindow()
    {
        var window = new Question("Panel.FriendsBattleOver", "icon/crossed-swords");
        window.Offer("blue", "Button.Ok", ActionClose);
        window.Offer("green", "Friends.OtherBattle", ActionPlay);
        return window;
    }

    void ActionPlay()
    {
        ActionClose();
        MainUIController.Instance?.CheckAndStartBattle();
    }
}
