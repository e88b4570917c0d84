namespace Skirmora.UI;

/// <summary>Shows a friend's invitation to join a room. It appears on the main screen until it expires.</summary>
public sealed class GuiInvitation : Widget, IFrame
{
    readonly Caption title = new("", 36) { Place = new(-90, 24), Size = new(440, 46), IsPlain = true };

    /// <summary>The number of players in the room. The room's name isn't shown, because it would mean nothing to the player.</summary>
    readonly Caption textRoom = new("", 34) { Place = new(-64, -26), Size = new(160, 44), Align = Spot.Left };
    readonly Image panel = new("panel/night") { Anchor = Spot.Top, Place = new(0, -UiCurrencyBar.Height - 20), Size = new(760, 140), TakesPresses = true, IsActiveSelf = false };
    RoomListing? roomInfo;

    protected override Element Compose()
    {
        var accept = new TextButton("green") { Anchor = Spot.Right, Place = new(-20, 0), Size = new(200, 96), OnClick = ActionAccept };
        accept.Caption.Says("Button.Join");
        panel.Children.Add(title);
        panel.Children.Add(new Image("icon/viking-helmet") { Place = new(-172, -26), Size = new(46, 46) });
        panel.Children.Add(textRoom);
        panel.Children.Add(accept);
        panel.Children.Add(new RoundButton("red", "mark/close") { Anchor = Spot.TopLeft, Pivot = Spot.Middle, Size = new(72, 72), OnClick = ActionClose });
        return new("invitation") { Stretch = Vector2.One, Children = { panel } };
    }

    void IFrame.Frame()
    {
        var waiting = MainUIController.Instance is { CurrentGameScreen: GameScreen.MainScreen }
            ? NetworkController.Instance?.GetCurrentRoomInvitation()
            : null;
        if (waiting == roomInfo)
            return;
        roomInfo = waiting;
        panel.IsActiveSelf = waiting != null;
        if (waiting != null)
            Show(waiting, NetworkController.Instance?.Inviter ?? "");
    }

    internal void Show(RoomListing waiting, string inviter)
    {
        title.Text = Texts.Get("Invitation.Title", inviter);
        panel.IsActiveSelf = true;
        textRoom.Text = Phrase.Of($"{waiting.Players}/{waiting.MaxPlayers}");
        panel.PopUp();
    }

    public void ActionAccept() => NetworkController.Instance?.AcceptInvitation();

    public void ActionClose() => NetworkController.Instance?.DeclineInvitation();
}
