namespace Skirmora.UI;

/// <summary>Searches for players by name, and shows the player's own full name for others to search for.</summary>
sealed class FriendSearch : Widget
{
    const float Width = 600;

    /// <summary>How many seconds to wait for the server's answer.</summary>
    const float Patience = 15;

    readonly TextField field = new() { Anchor = Spot.Top, Place = new(-50, -116), Size = new(Width - 140, 80), Limit = 24, Rewrite = NameRule.WithoutAccents, Filter = letter => char.IsAsciiLetterOrDigit(letter) || letter == '_' };
    readonly RoundButton find = new("green", "mark/find") { Anchor = Spot.TopRight, Place = new(-18, -112), Size = new(88, 88) };
    readonly Caption ownName = new("", 44) { Anchor = Spot.Top, Place = new(0, -50), Size = new(Width - 40, 54), IsPlain = true };
    readonly Label hint = new() { Anchor = Spot.Top, Place = new(0, -212), Size = new(Width - 50, 120), FontSize = 30, Color = Tone.Ink, Align = Spot.Top, Wraps = true };
    readonly ScrollList found = new() { Anchor = Spot.Bottom, Place = new(0, 14), Size = new(Width - 28, 280), Spacing = new(0, 8) };
    readonly TextButton login = new("blue") { Anchor = Spot.Right, Size = new(240, 84) };
    readonly TextButton share = new("yellow") { Anchor = Spot.Bottom, Place = new(0, 138), Size = new(440, 80) };
    readonly Element loginOffer = new("login") { Anchor = Spot.Bottom, Place = new(0, 22), Size = new(Width - 40, 84) };
    readonly Notice offline = Notice.Offline();
    readonly Element here;

    /// <summary>The name that was last searched for.</summary>
    string wanted = "";

    /// <summary>Which of the players found were on the friends list when their rows were built, and whether that was full.</summary>
    string shown = "";

    public FriendSearch() => here = new Element("here")
    {
        Stretch = Vector2.One,
        Children =
        {
            new Label { Anchor = Spot.Top, Place = new(0, -14), Size = new(Width - 40, 38), FontSize = 28, Color = Tone.Ink }.Says("Friends.YourName"),
            ownName, field, find, hint, found, share, loginOffer,
        },
    };

    protected override Element Compose()
    {
        (field.OnSubmit, find.OnClick, login.OnClick) = (Search, () => Search(field.Text), ActionOnConnectToFacebook);
        (share.OnClick, share.Caption.FontSize) = (ActionShare, 36);
        login.Caption.FontSize = 38;
        login.Caption.Says("Button.LogIn");
        loginOffer.Children.Add(new Label { Anchor = Spot.Left, Size = new(Width - 300, 84), FontSize = 28, Color = Tone.Ink, Align = Spot.Left, Wraps = true }.Says("Friends.Login"));
        loginOffer.Children.Add(login);
        return new Image("panel/slot") { Size = new(Width, Parts.Height), Children = { here, offline } };
    }

    protected override void Activated()
    {
        Hear(FriendsController.OnSearched, ShowFound);
        Hear(FacebookController.OnFriendsLoaded, RenewRows);
        Hear(ServerCommunicationController.OnServerReached, ShowState);
        Hear(ServerCommunicationController.OnPlayerRegistered, ShowState);
        Hear(Multiplayer.OnLineChanged, ShowState);
        (field.Text, hint.Text) = ("", Texts.Get("Friends.Hint"));
        Helpers.ClearSlot(found.Content);
        ShowState();
    }

    protected override void Deactivated() => CancelAll();

    void ShowState()
    {
        here.IsActiveSelf = ServerCommunicationController.Instance is { IsRegisteredOnServer: true };
        offline.IsActiveSelf = !here.IsActiveSelf;
        ownName.Text = Player.Instance?.PlayerNameComplete ?? "";
        field.Placeholder = Texts.Get("Friends.Name");
        share.Caption.Text = Texts.Get("Friends.Share");
        ShowOtherWays();
    }

    /// <summary>Whoever has found nobody can still invite friends, or log in.</summary>
    void ShowOtherWays()
    {
        share.IsActiveSelf = found.Content.Children.Count == 0;
        loginOffer.IsActiveSelf = share.IsActiveSelf && FacebookController.Instance is { IsLoggedInFacebook: false };
    }

    /// <summary>If the league currently rewards invitations, opens its page about them. Otherwise, copies an invitation to the clipboard.</summary>
    void ActionShare()
    {
        if (LeagueController.AreInvitesRewarded)
        {
            MainUIController.Instance?.OpenScreen(GameScreen.LeagueInvite);
            return;
        }
        if (!ShareController.Invite())
            return;
        share.Caption.Text = Texts.Get("Social.Copied");
        hint.Text = Texts.Get("Friends.Share.Hint");
    }

    /// <summary>Logs in. If the player has never logged in, opens a window that explains the login and its reward instead.</summary>
    static void ActionOnConnectToFacebook()
    {
        if (FacebookController.HasReceiveLoginReward)
            FacebookController.Instance?.Login();
        else
            UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.FacebookLogin);
    }

    void Search(string name)
    {
        if (name == "" || IsPending(GiveUp))
            return;
        Helpers.ClearSlot(found.Content);
        (wanted, hint.Text) = (name, Texts.Get("Notice.Loading"));
        After(Patience, GiveUp);
        FriendsController.Instance?.SearchFriend(name);
    }

    void GiveUp() => ShowFound(hasAnswered: false);

    void ShowFound(bool hasAnswered)
    {
        Cancel(GiveUp);
        Helpers.ClearSlot(found.Content);
        var players = hasAnswered && FriendsController.Instance is { } friends ? friends.Search : [];
        hint.Text = players.Count > 0 ? "" : Texts.Get(!hasAnswered ? "Notice.Failed" : IsOwnName(wanted) ? "Friends.You" : "Friends.Nobody");
        foreach (var player in players)
            found.Content.Children.Add(FriendsListItem.OfFound(player, Width - 56, () => ShowFound(hasAnswered: true)));
        shown = TellStates();
        ShowOtherWays();
    }

    /// <summary>Corrects the rows if the server has decided otherwise. Nothing else rebuilds them, because the player may be pressing a button.</summary>
    void RenewRows()
    {
        if (found.Content.Children.Count > 0 && TellStates() != shown)
            ShowFound(hasAnswered: true);
    }

    static string TellStates() =>
        FriendsController.Instance is { } friends ? string.Join(' ', friends.Search.Select(friends.IsKnown).Append(friends.IsFull)) : "";

    /// <summary>The server leaves out the player who asks.</summary>
    static bool IsOwnName(string name) => Player.Instance is { } player && (name == player.PlayerName || name == player.PlayerNameComplete);
}
