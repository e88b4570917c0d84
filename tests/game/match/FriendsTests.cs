namespace Skirmora.Tests;

/// <summary>Two players who become friends and fight together, each with a whole game, over a real server.</summary>
public sealed class FriendsTests : WholeGameTest
{
    GamePlayer anna = null!, bo = null!;

    /// <summary>Starts a player whose web requests go to the real server instead of a fake one.</summary>
    GamePlayer StartAt(string name, Uri server)
    {
        var player = Start(name, server);
        player.Do(() => Web.Fake = null);
        battle.Until(() => player.Ask(() => ServerCommunicationController.Instance!.IsRegisteredOnServer) && !player.Client.IsOffline);
        return player;
    }

    /// <summary>Presses a visible button.</summary>
    static void Press(GamePlayer player, string key) => player.Do(() => FindButton(key)!.OnClick!());

    static TextButton? FindButton(string key)
    {
        var buttons = new List<TextButton>();
        MainUIController.Instance!.Element.CollectInChildren(buttons);
        return buttons.Find(button => button.IsActive && button.Caption.Text == Texts.Get(key));
    }

    static string Rows(GamePlayer player) => player.Ask(() =>
    {
        var rows = new List<Row>();
        MainUIController.Instance!.Element.CollectInChildren(rows);
        return string.Join(", ", rows.Select(row => $"{row.Title.Text}: {row.Text.Text}"));
    });

    [Fact]
    public async Task FriendsFindInviteAndFollowEachOther()
    {
        var folder = Directory.CreateTempSubdirectory("skirmora-").FullName;
        await using var server = await battle.Serve(folder);
        (anna, bo) = (StartAt("ANNA", server.Address), StartAt("BO", server.Address));
        BecomeFriends();
        PlayByInvitation();
        FollowIntoTheNext();
        HearThatABattleIsOver();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task FriendsNeedntBeOnTheSameServerOfACluster()
    {
        var folder = Directory.CreateTempSubdirectory("skirmora-").FullName;
        using (var first = await battle.ServeInCluster(folder))
        using (var second = await battle.ServeInCluster(folder))
        {
            (anna, bo) = (StartAt("ANNA", first.Address), StartAt("BO", second.Address));
            BecomeFriends();
            PlayByInvitation();
            FollowIntoTheNext();
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// One friend invites the other or looks for any battle, and some seconds later the other invites them. Neither may wait for the other in vain.
    /// </summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(true, 5)]
    [InlineData(false, 1)]
    [InlineData(false, 3.5)]
    public async Task FriendsWhoSetOutAtTheSameTimeMeet(bool invites, double secondsBetween)
    {
        var folder = Directory.CreateTempSubdirectory("skirmora-").FullName;
        await using var server = await battle.Serve(folder);
        (anna, bo) = (StartAt("ANNA", server.Address), StartAt("BO", server.Address));
        BecomeFriends();
        battle.Until(() => Rows(bo).StartsWith("ANNA_1000: Lv. 1 · Online"));
        if (invites)
            Press(anna, "Friends.Invite");
        else
            anna.Do(() => MainUIController.Instance!.CheckAndStartBattle());
        battle.Wait(secondsBetween);
        // By now, Anna may already be in a room. Then it is "JOIN".
        bo.Do(() => Comrade.PressFriend(0));
        battle.Wait(20);
        Assert.Equal((anna.Client.Room.Name, 2), (bo.Client.Room.Name, bo.Client.Room.Players.Count));
        Assert.True(anna.Client.Room.IsJoined);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// After a round, players look at its result and then at their treasures. An invitation that comes meanwhile can be accepted there, and on the tabs beside
    /// them.
    /// </summary>
    [Fact]
    public async Task AnInvitationDuringTheResultsCanBeAcceptedAmongTheTreasures()
    {
        var folder = Directory.CreateTempSubdirectory("skirmora-").FullName;
        await using var server = await battle.Serve(folder);
        (anna, bo) = (StartAt("ANNA", server.Address), StartAt("BO", server.Address));
        BecomeFriends();
        PressBattle(bo);
        bo.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true));
        anna.Do(() => NetworkController.Instance!.JoinOrCreateRoomAndStartBattle(null, [FriendsController.Instance!.GetFriends()[0]]));
        battle.Until(() => bo.Ask(() => UIFeedbackController.Instance!.Find<UIMatchResultRewards>().IsOn));
        battle.Wait(20);
        CloseWindows(bo);
        battle.Wait(1);
        Assert.Equal((GameScreen.TreasureChamber, true), (Screen(bo), bo.Ask(() => FindButton("Button.Join") != null)));
        bo.Do(() => MainUIController.Instance!.OpenScreen(GameScreen.Upgrades, GameScreen.SkillCardMenu));
        battle.Wait(1);
        Press(bo, "Button.Join");
        battle.Until(() => bo.Client.Room.IsJoined);
        Assert.Equal(anna.Client.Room.Name, bo.Client.Room.Name);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task AKeyTakesFriendsAndProgressToAnotherMachine()
    {
        var folder = Directory.CreateTempSubdirectory("skirmora-").FullName;
        await using var server = await battle.Serve(folder);
        (anna, bo) = (StartAt("ANNA", server.Address), StartAt("BO", server.Address));
        BecomeFriends();
        anna.Do(() => CurrencyGold.AddGold(4321));
        anna.Do(() => MainUIController.Instance!.OpenScreen(GameScreen.Options, GameScreen.Clan));
        battle.Wait(1);
        Press(anna, "Social.Show");
        battle.Until(() => KeyOf(anna).Length == 24);
        // The first login earns 10 rubies and then 1000 gold. Anna's game uploads its state once a minute, and the laptop can only load it after that.
        battle.Until(() =>
        {
            CloseWindows(anna);
            return anna.Ask(() => CurrencyGold.Gold) == 2000 + 4321 + 1000;
        });
        battle.Wait(70);

        var laptop = StartAt("NOBODY", server.Address);
        laptop.Do(() => MainUIController.Instance!.OpenScreen(GameScreen.Options, GameScreen.Clan));
        battle.Wait(1);
        var key = KeyOf(anna);
        laptop.Do(() => FacebookController.Instance!.TakeKey(key, _ => { }));
        battle.Until(() => laptop.Ask(() => $"{Player.Instance!.PlayerNameComplete} {FriendsController.Instance!.GetFriends().Count}") == "ANNA_1000 1");
        battle.Wait(3);
        CloseWindows(laptop);
        laptop.Do(() => MainUIController.Instance!.OpenScreen(GameScreen.MainScreen));
        battle.Until(() => laptop.Ask(() => UIFeedbackController.Instance!.Find<UIOverrideSaveFeedback>().IsOn));
        laptop.Do(() => UIFeedbackController.Instance!.Find<UIOverrideSaveFeedback>().ActionOverrideSave());
        Assert.Equal(2000 + 4321 + 1000, laptop.Ask(() => CurrencyGold.Gold));

        // A player can be online on only one machine at a time. Anna's first game stays offline until she decides to continue there.
        CloseWindows(anna);
        anna.Do(() => MainUIController.Instance!.OpenScreen(GameScreen.MainScreen));
        battle.Until(() => anna.Ask(() => UIFeedbackController.Instance!.Find<UIPlaysElsewhere>().IsOn));
        Assert.Equal((true, false), (anna.Client.IsOffline, laptop.Client.IsOffline));

        // She has already been rewarded for her first login.
        battle.Wait(10);
        Assert.False(laptop.Ask(() => DailyRewardController.IsAnyWaiting || UIFeedbackController.Instance!.Find<UIVideoRewardResult>().IsOn));
        CloseWindows(laptop);

        // Anna continues on the first machine. This ends the battle on the laptop, but she keeps what she earned in it.
        PressBattle(laptop);
        laptop.Do(() => GameController.Instance!.GoldCollectedInSession = 500);
        anna.Do(() => NetworkController.Instance!.TakeOver());
        battle.Until(() => laptop.Ask(() => UIFeedbackController.Instance!.Find<UIPlaysElsewhere>().IsOn));
        Assert.Equal(GameScreen.MainScreen, Screen(laptop));
        battle.Until(() => anna.Ask(() => CurrencyGold.Gold) >= 2000 + 4321 + 1000 + 500);
        Assert.Equal(laptop.Ask(() => CurrencyGold.Gold), anna.Ask(() => CurrencyGold.Gold));
        battle.Until(() => laptop.Client.IsOffline && anna.Ask(() => ServerCommunicationController.Instance!.IsRegisteredOnServer));

        anna.Do(() => FacebookController.Instance!.Logout());
        battle.Until(() => anna.Ask(() => GameState.Instance!.UserIdFromServer) == "1003");
        Assert.Equal(("ANNA_1003", 0), (anna.Ask(() => Player.Instance!.PlayerNameComplete), anna.Ask(() => FriendsController.Instance!.GetFriends().Count)));
        Directory.Delete(folder, recursive: true);
    }

    static void CloseWindows(GamePlayer player) => player.Do(() => UIFeedbackController.Instance!.CloseAllFeedbackScreens());

    /// <summary>The account key that the player's screen shows, without the spaces between its groups.</summary>
    static string KeyOf(GamePlayer player) => player.Ask(() =>
    {
        var labels = new List<Caption>();
        MainUIController.Instance!.Element.CollectInChildren(labels);
        return labels.Select(label => label.Text.Replace(" ", "")).FirstOrDefault(text => text.Length == 24 && text.All(char.IsAsciiLetterOrDigit), "");
    });

    void BecomeFriends()
    {
        foreach (var player in new[] { anna, bo })
            player.Do(() => MainUIController.Instance!.OpenScreen(GameScreen.Clan));
        battle.Wait(1);
        anna.Do(() => FriendsController.Instance!.SearchFriend("bo"));
        battle.Until(() => Rows(anna).Contains("BO_1001"));
        Press(anna, "Friends.Ask");
        battle.Until(() => Rows(bo).Contains("ANNA_1000"));
        Press(bo, "Friends.Accept");
        battle.Until(() => Rows(anna).StartsWith("BO_1001: Lv. 1 · Online"));
    }

    void PlayByInvitation()
    {
        Press(anna, "Friends.Invite");
        battle.Until(() => anna.Client.Room.IsJoined);
        // Bo is still on another screen. The invitation waits until he is on the main screen.
        battle.Wait(2);
        bo.Do(() => MainUIController.Instance!.OpenScreen(GameScreen.MainScreen));
        battle.Until(() => bo.Ask(() => NetworkController.Instance!.GetCurrentRoomInvitation() != null));
        Assert.Equal("ANNA", bo.Ask(() => NetworkController.Instance!.Inviter));
        battle.Wait(0.5);
        Press(bo, "Button.Join");
        battle.Until(() => bo.Client.Room.IsJoined);
        Assert.Equal(["ANNA", "BO"], bo.Client.Room.Players.Select(player => Helpers.GetPlayerNameWithoutId(player.Nick)));
    }

    void FollowIntoTheNext()
    {
        foreach (var player in new[] { anna, bo })
        {
            player.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true));
            SeeResult(player);
        }
        PressBattle(anna);
        bo.Do(() => MainUIController.Instance!.OpenScreen(GameScreen.Clan));
        // For a moment, another server of a cluster may still report the battle that Anna has left.
        var room = anna.Client.Room.Name;
        battle.Until(() => bo.Ask(() => FriendsController.Instance!.GetFriends()[0].RoomName == room));
        battle.Until(() => Rows(bo).StartsWith("ANNA_1000: Lv. 1 · In a battle"));
        Press(bo, "Button.Join");
        battle.Until(() => bo.Client.Room.IsJoined);
        Assert.Equal(anna.Client.Room.Name, bo.Client.Room.Name);
    }

    void HearThatABattleIsOver()
    {
        bo.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true));
        SeeResult(bo);
        bo.Do(() => MainUIController.Instance!.OpenScreen(GameScreen.Clan));
        battle.Until(() => Rows(bo).StartsWith("ANNA_1000: Lv. 1 · In a battle"));
        Press(bo, "Button.Join");
        battle.Wait(1);
        anna.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true));
        battle.Until(() => bo.Ask(() => UIFeedbackController.Instance!.Find<UIFriendsBattleOver>().IsOn));
        Assert.Equal((GameScreen.MainScreen, false), (Screen(bo), bo.Client.Room.IsJoined));
        PressBattle(bo);
    }
}
