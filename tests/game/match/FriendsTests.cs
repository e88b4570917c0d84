namespace Skirmora.Tests;

/// <summary>Two players who become friends and fight together, each with all of the game, over a real server.</summary>
public sealed class FriendsTests : WholeGameTest
{
    GamePlayer anna = null!, bo = null!;

    /// <summary>Starts a player whose questions reach the server, too.</summary>
    GamePlayer StartAt(string name, Uri server)
    {
        var player = Start(name, server);
        player.Do(() => Web.Fake = null);
        battle.Until(() => player.Ask(() => ServerCommunicationController.Instance!.IsRegisteredOnServer) && !player.Client.IsOffline);
        return player;
    }

    /// <summary>Presses a button that is seen.</summary>
    static void Press(GamePlayer player, string key) => player.Do(() =>
    {
        var buttons = new List<TextButton>();
        MainUIController.Instance!.Element.CollectInChildren(buttons);
        buttons.First(button => button.IsActive && button.Caption.Text == Texts.Get(key)).OnClick!();
    });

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
        Directory.Delete(folder, recursive: true);
    }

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
        // It waits for the main screen.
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
        battle.Until(() => Rows(bo).StartsWith("ANNA_1000: Lv. 1 · In a battle"));
        Press(bo, "Button.Join");
        battle.Until(() => bo.Client.Room.IsJoined);
        Assert.Equal(anna.Client.Room.Name, bo.Client.Room.Name);
    }
}
