namespace Skirmora.UI.Feedback;

/// <summary>Explains that a friend's battle couldn't be joined any more, and offers another one.</summary>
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
