namespace Skirmora.UI.Feedback;

/// <summary>Asks whether to remove a friend.</summary>
public sealed class UIDeleteFriend : UIFeedbackPanelBase
{
    readonly Question window = new("Panel.DeleteFriend", new Image("portrait/soldier/worried") { Size = new(190, 190) });
    PlayerData? friend;

    protected override Element ComposeWindow()
    {
        window.Offer("red", "Friends.Delete", ActionDelete);
        window.Offer("green", "Friends.Keep", ActionClose);
        return window;
    }

    public void Open(PlayerData player)
    {
        friend = player;
        window.Text.Text = Texts.Get("Panel.DeleteFriend.Text", player.PlayerName);
        IsShown = true;
    }

    void ActionDelete()
    {
        if (friend != null)
            FriendsController.Instance?.SendDeleteFriend(friend);
        FacebookController.OnFriendsLoaded.Raise();
        ActionClose();
    }
}
