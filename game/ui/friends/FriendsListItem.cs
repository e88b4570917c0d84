namespace Skirmora.UI;

/// <summary>A player on the friends' screen, with their status and the actions that are possible now.</summary>
sealed class FriendsListItem : Row
{
    const float Width = 740;

    static readonly Color There = Color.Of(0x68C71E), Away = Color.Of(0x808080);

    FriendsListItem(PlayerData player, string text, Color? light = null)
        : base(Avatars.OfStranger(player.PlayerID), player.PlayerName, Texts.Get("Level.Short", player.PlayerLevel) + (text == "" ? "" : " · " + text))
    {
        Size = new(Width, 92);
        (Title.Size, Text.Size) = (new(340, 44), new(340, 34));
        if (light is not { } color)
            return;
        Icon.Alpha = color == Away ? 0.5f : 1;
        Icon.Children.Add(new Image("dot") { Anchor = Spot.BottomRight, Size = new(34, 34), Color = color });
    }

    /// <summary>A player who has sent a friend request.</summary>
    public static FriendsListItem OfRequest(PlayerData player, Action changed)
    {
        var row = new FriendsListItem(player, Texts.Get("Friends.Asks")) { IsOwn = true };
        row.OfferPlace("Friends.Accept", friends => friends.SendAcceptFriend(player), changed);
        row.OfferEnd(() => FriendsController.Instance?.SendDeleteFriend(player), changed);
        return row;
    }

    /// <summary>A player who hasn't answered the local player's friend request yet.</summary>
    public static FriendsListItem OfQuestion(PlayerData player, Action changed)
    {
        var row = new FriendsListItem(player, Texts.Get("Friends.Asked"), Away);
        row.OfferEnd(() => FriendsController.Instance?.SendDeleteFriend(player), changed);
        return row;
    }

    public static FriendsListItem OfFriend(PlayerData player, PlayerStatus status)
    {
        var isBattleFull = status == PlayerStatus.Playing && NetworkController.IsBattleFull(player);
        // A server with another version doesn't say who is there.
        var light = NetworkController.Line == Line.Online && status != PlayerStatus.Offline ? There : Away;
        var row = new FriendsListItem(player, Texts.Get(isBattleFull ? "Friends.Full" : $"Caption.{status}"), light);
        if (status == PlayerStatus.Online)
            row.Offer("blue", "Friends.Invite", () => NetworkController.Instance?.JoinOrCreateRoomAndStartBattle(null, [player]));
        else if (status == PlayerStatus.Playing && !isBattleFull)
            row.Offer("green", "Button.Join", () => NetworkController.Instance?.JoinOrCreateRoomAndStartBattle(player.RoomName, [player]));
        else if (status == PlayerStatus.OtherVersion)
            row.MakeRoomToExplain();
        row.OfferEnd(() => UIFeedbackController.Instance?.Find<UIDeleteFriend>().Open(player), color: "grey");
        return row;
    }

    /// <summary>
    /// Makes room for a longer text: two lines of small print that extend into the space of the missing button. The row keeps its height, like all
    /// others.
    /// </summary>
    void MakeRoomToExplain()
    {
        (Title.Place, Text.Place) = (Title.Place + new Vector2(0, 10), Text.Place + new Vector2(0, 4));
        (Text.Size, Text.FontSize, Text.Wraps) = (new(530, 54), 22, true);
    }

    /// <summary>A player found by a search.</summary>
    public static FriendsListItem OfFound(PlayerData player, float width, Action changed)
    {
        var isKnown = FriendsController.Instance is { } friends && friends.IsKnown(player);
        var row = new FriendsListItem(player, isKnown ? Texts.Get("Friends.Known") : "") { Size = new(width, 92) };
        row.Title.Size = row.Text.Size = new(isKnown ? 400 : 250, 40);
        if (!isKnown)
            row.OfferPlace("Friends.Ask", friends => friends.SendAddFriendRequest(player), changed, width: 160);
        return row;
    }

    /// <summary>Offers the player a place on the friends list, or says that there is none left.</summary>
    void OfferPlace(string key, Action<FriendsController> deed, Action changed, float width = 200)
    {
        if (FriendsController.Instance is not { IsFull: false } friends)
            End.Add(new Label { Size = new(160, 74), FontSize = 27, Color = Tone.Ink, Wraps = true }.Says("Friends.ListFull"));
        else
            Offer("green", key, () => deed(friends), changed, width);
    }

    void Offer(string color, string key, Action deed, Action? changed = null, float width = 200)
    {
        var button = new TextButton(color) { Size = new(width, 74), OnClick = deed + changed };
        (button.Caption.FontSize, button.Caption.Size) = (34, new(-30, -22));
        button.Caption.Says(key);
        End.Add(button);
    }

    void OfferEnd(Action deed, Action? changed = null, string color = "red") =>
        End.Add(new RoundButton(color, "mark/close") { Size = new(52, 52), OnClick = deed + changed });
}
