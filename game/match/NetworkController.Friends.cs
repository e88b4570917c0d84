namespace Skirmora;

// Battles with friends: finding friends, inviting them, and joining their battles.
public sealed partial class NetworkController
{
    /// <summary>If the lobby still doesn't list a room after this many seconds, the room is assumed to be gone or hidden.</summary>
    const float PatienceWithList = 10;

    /// <summary>
    /// For how many seconds after setting out the player is taken to friends. Otherwise, a hostile one could lead them around for ever.
    /// </summary>
    const float SecondsOfMeeting = 30;

    /// <summary>How many seconds a friend may take from one room to the next, and how often the player asks meanwhile.</summary>
    const float SecondsOfMove = 4, SecondsBetweenQuestions = 0.5f;

    /// <summary>How many seconds the battle waits for the server to say where the friends are.</summary>
    const float PatienceWithAnswer = 1;

    /// <summary>The friends whom the player has invited or follows. They are invited to each room that the player enters.</summary>
    IReadOnlyList<PlayerData> invitedPlayers = [];

    /// <summary>The room of the friend whose battle the player wants to join, and no other; null if any will do.</summary>
    string? wantedRoom;

    News? invitation;
    double invitedAt;

    /// <summary>When the player last set out from the menu or from a battle.</summary>
    double setOutAt;

    /// <summary>The ids of friends who have left the player's room since then, and can be followed.</summary>
    readonly HashSet<string> departed = [];

    /// <summary>Whether the server has said where the friends are since the game last waited for that.</summary>
    bool isAnswered;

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

    void FilterFriends(IReadOnlyList<Friend> found)
    {
        foreach (var now in found.Select(friend => new PlayerData(friend)))
            foreach (var friend in FriendsController.Instance?.GetFriends() ?? [])
                if (friend.Equals(now))
                    friend.RoomName = now.RoomName;
        isAnswered = true;
        OnFriendListUpdate.Raise();
        GoToFriend();
    }

    /// <summary>Whether a friend's battle has no free seat, as far as the lobby knows.</summary>
    public static bool IsBattleFull(PlayerData friend) => GetRoomInfoByName(friend.RoomName) is { } room && room.Players >= room.MaxPlayers;

    /// <summary>Starts a battle in the room with this name, or in a new one.</summary>
    /// <param name="invitedPlayers">The friends whom the player invites, or follows to that room.</param>
    public void JoinOrCreateRoomAndStartBattle(string? room, IReadOnlyList<PlayerData> invitedPlayers) =>
        SetOut(BattleMode, NextPlayScene, PauseBeforeRoom, () => EnterRoom(room, invitedPlayers), wantedRoom: room);

    /// <summary>Handles a friend's invitation.</summary>
    void HandleOnNewsCame(News news)
    {
        if (news.Kind == News.Invitation && news.Room != "" && news.Room != Room.Name)
            (invitation, invitedAt) = (news, Time.Now);
    }

    /// <summary>
    /// Whether the player can still go to a friend's room: the battle hasn't begun, and nobody would be left behind but one other friend, who would
    /// follow. In a hidden room, the player waits for those who know its name.
    /// </summary>
    bool MayGoToFriend => CurrentMatch == MatchState.Prepared && Room is { IsJoined: true, IsVisible: true, Players.Count: <= 2 } && Line == Line.Online
        && Room.Players.All(player => player == Room.Local || Room.IsFriend(player.UserId))
        && !TimeController.HasRoundBegun && Time.Now < setOutAt + SecondsOfMeeting;

    /// <summary>
    /// Called when the player has entered a room, when the line has changed, and every second. Friends who set out at about the same time can end up
    /// in different rooms, in many ways. So the game keeps asking where they are, and goes by that alone.
    /// </summary>
    void LookForCompany()
    {
        if (MayGoToFriend)
            LookForFriends();
    }

    /// <summary>
    /// Called just before the battle begins. Asks once more, and waits for the answer: a friend may have come in the last second, and expect the player.
    /// </summary>
    public IEnumerator<Wait> LookForLatecomers()
    {
        if (!MayGoToFriend || FriendsController.Instance?.GetFriends() is not { Count: > 0 })
            yield break;
        isAnswered = false;
        LookForFriends();
        for (var patientUntil = Time.Now + PatienceWithAnswer; !isAnswered && Time.Now < patientUntil;)
            yield return Wait.Frame;
    }

    /// <summary>
    /// Takes the player to a friend's room: first to those who are expected, and then to where most players are, so that all meet there.
    /// </summary>
    void GoToFriend()
    {
        if (!MayGoToFriend)
            return;
        var (invited, rooms) = (invitedPlayers,
            from friend in FriendsController.Instance?.GetFriends() ?? []
            let room = GetRoomInfoByName(friend.RoomName)
            where room != null && IsWorthGoingTo(room, IsExpected(friend))
            orderby IsExpected(friend) descending, room.Players descending, room.Name
            select room.Name);
        if (rooms.FirstOrDefault() is { } better)
            SetOut(BattleMode, CurrentPlayScene, pause: 0, () => EnterRoom(better, invited));
    }

    /// <summary>
    /// Whether a friend's room has free seats, and the friend won't come here instead: everybody goes to the room with more players or, of two equal
    /// ones, to the one whose name comes first. A battle that has begun is only for friends who expect each other.
    /// </summary>
    static bool IsWorthGoingTo(RoomListing room, bool isExpected) =>
        room.IsOpen && room.Name != Room.Name && room.Players + Room.Players.Count <= room.MaxPlayers
        && (room.Properties.GetValueOrDefault(RoomOptions.StartKey).Or(0) != 0
            ? isExpected
            : room.Players > Room.Players.Count || (room.Players == Room.Players.Count && string.CompareOrdinal(room.Name, Room.Name) < 0));

    /// <summary>Whether the player has invited or followed this friend, was invited, or was left behind.</summary>
    bool IsExpected(PlayerData friend) =>
        invitedPlayers.Contains(friend) || HasInvited(friend) || departed.Contains(friend.PlayerID);

    /// <summary>Whether the current invitation is from this friend.</summary>
    bool HasInvited(PlayerData friend) => invitation?.From == friend.PlayerName;

    /// <summary>The room of the current invitation, once the lobby lists it.</summary>
    public RoomListing? GetCurrentRoomInvitation() => invitation == null ? null : GetRoomInfoByName(invitation.Room);

    public void DeclineInvitation() => invitation = null;

    public void AcceptInvitation()
    {
        if (invitation is not { Room: var room })
            return;
        PlayerData[] inviter = [.. FriendsController.Instance?.GetFriends().Where(HasInvited) ?? []];
        invitation = null;
        SetOut(BattleMode, CurrentPlayScene, pause: 0, () => EnterRoom(room, inviter), wantedRoom: room);
    }

    /// <summary>
    /// Called when the wanted room is gone. The friend may only have moved to another one. If so, the player follows; otherwise, they are told that
    /// the battle is over.
    /// </summary>
    IEnumerator<Wait> FollowOn(PlayerData friend)
    {
        OnWaiting.Raise("Battle.Waiting");
        // Only counts while the server answers, because the player's own line may be silent just then.
        for (var waited = 0f; waited < SecondsOfMove && Time.Now < setOutAt + SecondsOfMeeting && Line != Line.Alone;)
        {
            isAnswered = false;
            LookForFriends();
            yield return Wait.Seconds(SecondsBetweenQuestions);
            waited += isAnswered ? SecondsBetweenQuestions : 0;
            if (friend.RoomName == "" || friend.RoomName == wantedRoom)
                continue;
            wantedRoom = friend.RoomName;
            way = Run(GoToRoom(pause: 0, () => EnterRoom(wantedRoom, [friend])));
            yield break;
        }
        TurnBack();
    }

    /// <summary>Drops the invitation if its room is gone. The list of rooms is only complete while the player is in the lobby.</summary>
    void ForgetOldInvitation()
    {
        if (invitation != null && Client is { IsReady: true, IsOffline: false } && GetCurrentRoomInvitation() == null && Time.Now > invitedAt + PatienceWithList)
            invitation = null;
    }

    /// <summary>Sends the invitations once the player is in the room, unless the game is offline.</summary>
    void CallFriends()
    {
        if (!UseOfflineMode)
            foreach (var friend in invitedPlayers.Where(friend => Room.Players.All(player => player.UserId != friend.PlayerID)))
                ServerCommunicationController.Instance?.SendInvitePush(friend.PlayerID);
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
        // A machine that has only just woken up must leave the saved game to the other one, too.
        if (!Client.HasGivenWay)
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
        UIFeedbackController.Instance?.Find<UIFriendsBattleOver>().Open(isOver);
    }
}
