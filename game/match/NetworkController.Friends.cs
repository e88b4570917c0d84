namespace Skirmora;

// Battles with friends: who is where, who calls whom, and the ways to them.
public sealed partial class NetworkController
{
    /// <summary>A room that the lobby doesn't list after so many seconds is gone, or none to be found.</summary>
    const float PatienceWithList = 10;

    /// <summary>What a friend's battle can be, seen from the menu.</summary>
    public enum BattleState
    {
        Open,
        Full,
        NearlyOver,
    }

    /// <summary>Those whom the player calls as soon as there is a room.</summary>
    IReadOnlyList<PlayerData> invitedPlayers = [];

    /// <summary>The way leads to a certain battle: another one would be no help.</summary>
    bool isFollowing;

    News? invitation;
    double invitedAt;

    /// <summary>The player knows that somebody goes on elsewhere, until the next visit to the main screen.</summary>
    bool knowsOfOtherMachine;

    /// <summary>Raised when it is known anew where the friends are.</summary>
    public static Signal OnFriendListUpdate { get; } = new();

    /// <summary>Whoever has called the player; empty when nobody has.</summary>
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

    /// <summary>Whether there is a place in a friend's battle, as far as the lobby knows.</summary>
    public static BattleState GetBattleOf(PlayerData friend) => GetRoomInfoByName(friend.RoomName) switch
    {
        null => BattleState.Open,
        { Players: var players, MaxPlayers: var seats } when players >= seats => BattleState.Full,
        { IsOpen: false } => BattleState.NearlyOver,
        var room => IsNearlyOver(room.Properties.GetValueOrDefault(TimeController.RoundStartKey)) ? BattleState.NearlyOver : BattleState.Open,
    };

    /// <summary>Starts a battle in the room with this name, or in a new one into which friends are invited.</summary>
    public void JoinOrCreateRoomAndStartBattle(string? room, IReadOnlyList<PlayerData> invitedPlayers) =>
        SetOut(BattleMode, NextPlayScene, PauseBeforeRoom, () => EnterRoom(room, invitedPlayers), isFollowing: room != null);

    /// <summary>A friend asks the player into a room.</summary>
    void HandleOnNewsCame(News news)
    {
        if (news.Kind == News.Invitation && news.Room != "" && news.Room != Room.Name)
            (invitation, invitedAt) = (news, Time.Now);
    }

    /// <summary>The room into which a friend asks, as soon as the lobby lists it.</summary>
    public RoomListing? GetCurrentRoomInvitation() => invitation == null ? null : GetRoomInfoByName(invitation.Room);

    public void DeclineInvitation() => invitation = null;

    public void AcceptInvitation()
    {
        if (invitation is not { Room: var room })
            return;
        invitation = null;
        SetOut(BattleMode, CurrentPlayScene, pause: 0, () => EnterRoom(room, []), isFollowing: true);
    }

    /// <summary>An invitation ends with its room. The list is only complete while the player is in the lobby.</summary>
    void ForgetOldInvitation()
    {
        if (invitation != null && Client is { IsReady: true, IsOffline: false } && GetCurrentRoomInvitation() == null && Time.Now > invitedAt + PatienceWithList)
            invitation = null;
    }

    /// <summary>The friends hear of the room once it is there. Alone there is nobody to call.</summary>
    void CallFriends()
    {
        if (!UseOfflineMode)
            foreach (var friend in invitedPlayers)
                ServerCommunicationController.Instance?.SendInvitePush(friend.PlayerID);
        invitedPlayers = [];
    }

    /// <summary>Who plays on another machine, too, is only there: here the player stays offline until wanting it otherwise.</summary>
    void TellOfOtherMachine()
    {
        if (MainUIController.Instance is not { CurrentGameScreen: GameScreen.MainScreen } menu)
            knowsOfOtherMachine = false;
        else if (Client.IsTakenOver && !knowsOfOtherMachine && menu.IsMainScreenFree)
        {
            knowsOfOtherMachine = true;
            UIFeedbackController.Instance?.Show<UIPlaysElsewhere>();
        }
    }

    /// <summary>The player goes on at another machine, with all that this one has brought so far. A battle ends here.</summary>
    void HandOver()
    {
        if (CurrentMatch == MatchState.Running && GameController.Instance is { } match)
        {
            match.GameCanceled = match.WasCutOff = true;
            match.EndMatch();
            match.PayMatch();
            // Behind them the battlefield goes.
            LogoAnimationCanvas.Instance?.ShowAppLogo(goToIdleInSeconds: 0);
            StopAll();
            Run(StopTryToConnectAndGoBackToMainScreen());
        }
        else
            SaveController.Instance?.Save();
        CloudSave.Instance?.SaveLast();
    }

    /// <summary>Goes online here, and so offline on the other machine.</summary>
    public void TakeOver()
    {
        UseOfflineMode = false;
        Connect();
    }

    /// <summary>The friend's battle can't be entered. Before another one begins, the player hears why.</summary>
    void TurnBack()
    {
        StopAll();
        Run(GoBackAndTell());
    }

    IEnumerator<Wait> GoBackAndTell()
    {
        yield return Wait.For(Run(StopTryToConnectAndGoBackToMainScreen()));
        UIFeedbackController.WhenLoaded(panels => panels.Show<UIFriendsBattleOver>());
    }
}
