namespace Skirmora.UI;

/// <summary>The player's friends: who has sent a request, who is available to play, and how to find others.</summary>
public sealed class GuiFriends : Widget
{
    const float SecondsBetweenLooks = 5, ListWidth = 776;

    readonly ScrollList list = new() { Stretch = Vector2.One, Spacing = new(0, 8) };
    readonly Notice none = Notice.Empty("Friends.None");
    readonly FriendSearch search = new();

    /// <summary>The contents of the rows. As long as they don't change, no row is replaced under the player's finger.</summary>
    string shown = "";

    static FriendsController? Friends => FriendsController.Instance;

    protected override Element Compose() =>
        new Halves(new Element("friends") { Size = new(ListWidth, Halves.Height), Children = { list, none } }, search.Element);

    protected override void Activated()
    {
        Hear(FacebookController.OnFriendsLoaded, TakeNewList);
        Hear(NetworkController.OnFriendListUpdate, Refresh);
        Hear(NetworkController.OnPlayerIsOffline, _ => Refresh());
        Hear(Texts.OnLanguageChanged, RenewRows);
        NetworkController.LookForFriends();
        Every(SecondsBetweenLooks, NetworkController.LookForFriends, firstAfter: SecondsBetweenLooks);
        RenewRows();
    }

    protected override void Deactivated() => CancelAll();

    /// <summary>A new list doesn't say yet where the friends are.</summary>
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

    /// <summary>Requests come first, then friends who are playing or online, then players who were asked.</summary>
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
        var told = string.Join('\n', rows.Select(row => $"{row.Title.Text} {row.Text.Text}"));
        none.IsActiveSelf = rows.Count == 0;
        if (told == shown)
            return;
        shown = told;
        Helpers.ClearSlot(list.Content);
        foreach (var row in rows)
            list.Content.Children.Add(row);
    }

    /// <summary>Nobody is available while the player is offline.</summary>
    static PlayerStatus StatusOf(PlayerData friend) =>
        NetworkController.Instance is { UseOfflineMode: false } ? friend.PlayerStatus : PlayerStatus.Offline;
}
