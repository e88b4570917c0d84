namespace Skirmora;

// Battles with friends: finding friends, inviting them, and joining their battles.
public sealed partial class NetworkController
{
    /// <summary>If the lobby still doesn't list a room after this many seconds, the room is assumed to be gone or hidden.</summary>
    const float PatienceWithList = 10;

    /// <summary>
    /// Seconds until one of two friends who have invited each other goes to the other's room. If that friend doesn't come, the other one goes after the
    /// longer time, still before the battle begins.
    /// </summary>
    const float SecondsUntilFollowing = 0.3f, PatienceWithFriend = 2.5f;

    /// <summary>The friends who are invited to the room as soon as the player is in it.</summary>
    IReadOnlyList<PlayerData> invitedPlayers = [];

    /// <summary>Whether the player wants to join a friend's battle, and no other.</summary>
    bool isFollowing;

    News? invitation;
    double invitedAt;

    /// <summary>
    /// Whether the player has been told that the game continues on another machine. Reset when they go online here, or leave the main screen.
    /// </summary>
    bool knowsOfOtherMachine;

    /// <summary>Raised when there is news about where the friends are.</summary>
    public static Signal OnFriendListUpdate { get; } = new();

    /// <summary>The name of the friend who invited the player; empty without an invitation.</summary>
    public string Inviter => Player.Filter(Helpers.GetPlayerNameWithoutId(invitation?.From ?? ""));

    /// <summary>Asks where the friends are. The answer comes with <see cref="OnFriendListUpdate"/>.</summary>
    public static void LookForFriends()
    {
        if (FriendsController.Instance?.GetFriends() is { Count: > 0 } friends)
            Client.FindFriends([.. friends.Select(friend => friend.PlayerID)]);
    }

    static void FilterFriends(IReadOnlyList<Friend> found)
    {
        foreach (var now in found.Select(friend => new PlayerData(friend)))
            foreach (var friend in FriendsController.Instance?.GetFriends() ?? [])
                if (friend.Equals(now))
                    friend.RoomName = now.RoomName;
        OnFriendListUpdate.Raise();
    }

    /// <summary>Whether a friend's battle has no free seat, as far as the lobby knows.</summary>
    public static bool IsBattleFull(PlayerData friend) => GetRoomInfoByName(friend.RoomName) is { } room && room.Players >= room.MaxPlayers;

    /// <summary>
    /// Starts a battle in the room with this name, or in a new one to which friends are invited. If one of them has invited the player in the meantime,
    /// joins that friend's room instead.
    /// </summary>
    public void JoinOrCreateRoomAndStartBattle(string? room, IReadOnlyList<PlayerData> invitedPlayers) =>
        SetOut(BattleMode, NextPlayScene, PauseBeforeRoom, () => EnterRoom(room ?? FindRoomOf(invitedPlayers), invitedPlayers), isFollowing: room != null);

    /// <summary>The room to which one of these friends has invited the player; null if none has.</summary>
    string? FindRoomOf(IReadOnlyList<PlayerData> friends) =>
        invitation is { } news && friends.Any(friend => friend.PlayerName == news.From) ? news.Room : null;

    /// <summary>Handles a friend's invitation.</summary>
    void HandleOnNewsCame(News news)
    {
        if (news.Kind != News.Invitation || news.Room == "" || news.Room == Room.Name)
            return;
        (invitation, invitedAt) = (news, Time.Now);
        MeetInviter();
        // Whoever looks for any battle would rather fight beside a friend than alone against bots.
        if (Room.CameByChance)
            After(SecondsUntilFollowing, FollowInviter);
    }

    /// <summary>
    /// Two friends who invite each other at the same moment would wait for each other, each in their own room. So one of them follows: whoever has the
    /// room with the later name.
    /// </summary>
    void MeetInviter()
    {
        Cancel(FollowInviter);
        if (FindRoomOf(invitedPlayers) is { } room)
            After(string.CompareOrdinal(room, Room.Name) < 0 ? SecondsUntilFollowing : PatienceWithFriend, FollowInviter);
    }

    /// <summary>Goes to the room of the friend who sent the last invitation, unless the battle has begun or somebody has come.</summary>
    void FollowInviter()
    {
        var friends = invitedPlayers;
        if (CurrentMatch == MatchState.Prepared && Room is { IsJoined: true, Players.Count: 1 } && invitation is { Room: var room })
            SetOut(BattleMode, CurrentPlayScene, pause: 0, () => EnterRoom(room, friends));
    }

    /// <summary>The room of the current invitation, once the lobby lists it.</summary>
    public RoomListing? GetCurrentRoomInvitation() => invitation == null ? null : GetRoomInfoByName(invitation.Room);

    public void DeclineInvitation() => invitation = null;

    public void AcceptInvitation()
    {
        if (invitation is not { Room: var room })
            return;
        invitation = null;
        SetOut(BattleMode, CurrentPlayScene, pause: 0, () => EnterRoom(room, []), isFollowing: true);
    }

    /// <summary>Drops the invitation if its room is gone. The list of rooms is only complete while the player is in the lobby.</summary>
    void ForgetOldInvitation()
    {
        if (invitation != null && Client is { IsReady: true, IsOffline: false } && GetCurrentRoomInvitation() == null && Time.Now > invitedAt + PatienceWithList)
            invitation = null;
    }

    /// <summary>Sends the invitations once the room exists, unless the game is offline.</summary>
    void CallFriends()
    {
        if (!UseOfflineMode)
            foreach (var friend in invitedPlayers)
                ServerCommunicationController.Instance?.SendInvitePush(friend.PlayerID);
        MeetInviter();
    }

    /// <summary>Tells the player that the game continues on another machine. This machine stays offline until the player decides otherwise.</summary>
    void TellOfOtherMachine()
    {
        if (Client.Refusal != DisconnectCause.TakenOver || MainUIController.Instance is not { CurrentGameScreen: GameScreen.MainScreen } menu)
            knowsOfOtherMachine = false;
        else if (!knowsOfOtherMachine && menu.IsMainScreenFree)
        {
            knowsOfOtherMachine = true;
            UIFeedbackController.Instance?.Show<UIPlaysElsewhere>();
        }
    }

    /// <summary>
    /// Called when the player continues on another machine. Ends the battle here, and saves what was earned so far, so that the other machine has it.
    /// </summary>
    void HandOver()
    {
        if (CurrentMatch == MatchState.Running && GameController.Instance is { } match)
        {
            match.GameCanceled = match.WasCutOff = true;
            match.EndMatch();
            match.PayMatch();
            // Hide the battlefield behind the clouds.
            LogoAnimationCanvas.Instance?.ShowAppLogo(goToIdleInSeconds: 0);
            GoHome();
        }
        else
            SaveController.Instance?.Save();
        CloudSave.Instance?.SaveLast();
    }

    /// <summary>Goes online here, which takes the other machine offline.</summary>
    public void TakeOver() => GoOnline(force: true);

    /// <summary>Called when a friend's battle can't be joined. Returns to the main screen and tells the player why.</summary>
    void TurnBack()
    {
        StopAll();
        Run(GoBackAndTell(isOver: Line == Line.Online));
    }

    IEnumerator<Wait> GoBackAndTell(bool isOver)
    {
        yield return Wait.For(Run(StopTryToConnectAndGoBackToMainScreen()));
        UIFeedbackController.WhenLoaded(panels => panels.Find<UIFriendsBattleOver>().Open(isOver));
    }
}
