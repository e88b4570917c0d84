namespace Skirmora.UI;

/// <summary>Shows a friend's invitation to join a room. It appears on the main screen and on the tabs of the upgrade screen until it expires.</summary>
public sealed class GuiInvitation : Widget, IFrame
{
    const float Height = 84, Margin = 34;

    /// <summary>The width of the purses in the upper right corner, and of what appears beside them.</summary>
    const float WidthOfPurses = 880;

    readonly Caption title = new("", 27) { Stretch = Vector2.One, Size = new(-416, -14), Place = new(-126, 2), Wraps = true, IsPlain = true };

    /// <summary>The number of players in the room. The room's name isn't shown, because it would mean nothing to the player.</summary>
    readonly Caption textRoom = new("", 32) { Anchor = Spot.Right, Place = new(-212, 0), Size = new(64, 44), Align = Spot.Left };
    readonly Image panel = new("panel/night") { TakesPresses = true, IsActiveSelf = false };
    readonly FreePlace place;
    (RoomListing? Room, bool IsOnTab) shown;

    public GuiInvitation() => place = new(panel);

    protected override Element Compose()
    {
        var accept = new TextButton("green") { Anchor = Spot.Right, Place = new(-10, 0), Size = new(190, 64), OnClick = ActionAccept };
        (accept.Caption.FontSize, accept.Caption.Size) = (34, new(-30, -20));
        accept.Caption.Says("Button.Join");
        panel.Children.Add(new RoundButton("red", "mark/close") { Anchor = Spot.Left, Place = new(10, 0), Size = new(58, 58), OnClick = ActionClose });
        panel.Children.Add(title);
        panel.Children.Add(new Image("icon/viking-helmet") { Anchor = Spot.Right, Place = new(-284, 0), Size = new(42, 42) });
        panel.Children.Add(textRoom);
        panel.Children.Add(accept);
        return place;
    }

    void IFrame.Frame()
    {
        var screen = MainUIController.Instance?.CurrentGameScreen ?? GameScreen.Loading;
        var isOnTab = UpgradeTabs.Have(screen);
        var waiting = isOnTab || screen == GameScreen.MainScreen ? NetworkController.Instance?.GetCurrentRoomInvitation() : null;
        if ((waiting, isOnTab) == shown)
            return;
        shown = (waiting, isOnTab);
        panel.IsActiveSelf = waiting != null;
        if (waiting != null)
            Show(waiting, NetworkController.Instance?.Inviter ?? "", isOnTab);
    }

    internal void Show(RoomListing waiting, string inviter, bool isOnTab)
    {
        place.IsOnTab = isOnTab;
        title.Text = Texts.Get("Invitation.Title", inviter);
        panel.IsActiveSelf = true;
        textRoom.Text = Phrase.Of($"{waiting.Players}/{waiting.MaxPlayers}");
        panel.PopUp();
    }

    public void ActionAccept() => NetworkController.Instance?.AcceptInvitation();

    public void ActionClose() => NetworkController.Instance?.DeclineInvitation();

    /// <summary>Puts the invitation below the game's name or, on a tall screen, above it, because the quest is below.</summary>
    sealed class FreePlace : MainScreenPart
    {
        static readonly Vector2 Below = new(0, -350), Above = new(60, -UiCurrencyBar.Height - 4);

        readonly Element panel;

        public FreePlace(Element panel)
        {
            this.panel = panel;
            Children.Add(panel);
        }

        /// <summary>On the tabs, only the place beside the purses is free.</summary>
        public bool IsOnTab { get; set; }

        public override void Arrange()
        {
            if (IsOnTab)
                (panel.Anchor, panel.Place, panel.Stretch, panel.Size) = (Spot.TopLeft, new(Margin, -2), Vector2.UnitX, new(-Margin - WidthOfPurses, Height));
            else
                (panel.Anchor, panel.Place, panel.Stretch, panel.Size) = (Spot.Top, IsTall ? Above : Below, Vector2.Zero, new(720, Height));
        }
    }
}
