namespace Skirmora.UI;

/// <summary>The list of friends and friend requests, beside the search for players.</summary>
public sealed class GuiFriends : Widget
{
    const float SecondsBetweenLooks = 5, ListWidth = 776;

    readonly ScrollList list = new() { Stretch = Vector2.One, Spacing = new(0, 8) };
    readonly Notice none = Notice.Empty("Friends.None"), offline = Notice.Offline();
    readonly FriendSearch search = new();
    readonly Parts parts;

    /// <summary>The text of all rows. The rows are only rebuilt if it changes, so that no button disappears while the player is pressing it.</summary>
    string shown = "";

    static FriendsController? Friends => FriendsController.Instance;

    public GuiFriends() => parts = new(new Element("friends") { Size = new(ListWidth, Parts.Height), Children = { list, none } }, search.Element);

    protected override Element Compose() => new("friends and search") { Stretch = Vector2.One, Children = { parts, offline } };

    protected override void Activated()
    {
        Hear(FacebookController.OnFriendsLoaded, TakeNewList);
        Hear(NetworkController.OnFriendListUpdate, Refresh);
        Hear(Multiplayer.OnLineChanged, Refresh);
        Hear(ServerCommunicationController.OnPlayerRegistered, Refresh);
        Hear(Texts.OnLanguageChanged, RenewRows);
        NetworkController.LookForFriends();
        Every(SecondsBetweenLooks, NetworkController.LookForFriends, firstAfter: SecondsBetweenLooks);
        RenewRows();
    }

    protected override void Deactivated() => CancelAll();

    /// <summary>Shows the new list of friends, and then requests their status from the server, because the list doesn't contain it.</summary>
    void TakeNewList()
    {
        Refresh();
        NetworkController.LookForFriends();
    }

    void RenewRows()
    {
        shown = "";
        Refresh();
    }

    /// <summary>Lists the requests from others first, then friends by status, and the player's own requests last.</summary>
    void Refresh()
    {
        if (Friends is not { } friends)
            return;
        List<FriendsListItem> rows =
        [
            .. friends.Pending.Select(player => FriendsListItem.OfRequest(player, RenewRows)),
            .. friends.GetFriends().OrderByDescending(StatusOf).Select(player => FriendsListItem.OfFriend(player, StatusOf(player))),
            .. friends.Requested.Select(player => FriendsListItem.OfQuestion(player, RenewRows)),
        ];
        var told = string.Join('\n', rows.Select(row => $"{row.Title.Text} {row.Text.Text}").Prepend($"{friends.IsFull}"));
        none.IsActiveSelf = rows.Count == 0;
        // Without a server, nobody can be found either.
        offline.IsActiveSelf = rows.Count == 0 && ServerCommunicationController.Instance is not { IsRegisteredOnServer: true };
        parts.IsActiveSelf = !offline.IsActiveSelf;
        if (told == shown)
            return;
        shown = told;
        Helpers.ClearSlot(list.Content);
        foreach (var row in rows)
            list.Content.Children.Add(row);
    }

    /// <summary>The friend's status. While the player is offline, all friends count as offline, unless the player only has to update the game.</summary>
    static PlayerStatus StatusOf(PlayerData friend) =>
        NetworkController.Line == Line.Online ? friend.PlayerStatus : Multiplayer.IsOtherVersion ? PlayerStatus.OtherVersion : PlayerStatus.Offline;
}
