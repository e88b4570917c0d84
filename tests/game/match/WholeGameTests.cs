using Skirmora.Rooms.Tests;

namespace Skirmora.Tests;

/// <summary>Several players, each with the whole game, including screens and armies. They press buttons and give orders.</summary>
public sealed class WholeGameTests : WholeGameTest
{
    [Fact]
    public void AMatchGoesOnWithoutItsFirstMasterAndEndsAlikeForAll()
    {
        var (anna, bo, cleo) = (Start("ANNA"), Start("BO"), Start("CLEO"));
        foreach (var player in new[] { anna, bo, cleo })
            PressBattle(player);
        FightOn(60, anna, bo, cleo);
        // The tables may differ for a moment, while a score is still on its way.
        battle.Until(() => Table(anna) == Table(bo) && Table(anna) == Table(cleo));

        anna.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: false));
        SeeResult(anna);
        var dave = Start("DAVE");
        PressBattle(dave);
        Assert.Equal(["BO", "CLEO", "DAVE"], dave.Client.Room.Players.Select(player => player.Nick));

        GamePlayer[] left = [bo, cleo, dave];
        foreach (var player in left)
            player.Do(() => Balancing.Instance.PointsNeededToWinRound = 400);
        for (var seconds = 0; seconds < 600 && Winner(bo) == null; seconds++)
            FightOn(1, left);
        battle.Wait(0.5);
        Assert.NotNull(Winner(bo));
        foreach (var player in left)
            Assert.Equal((Winner(bo), Table(bo)), (Winner(player), Table(player)));

        foreach (var player in left)
            SeeResult(player);
        foreach (var player in left)
            PressBattle(player);
    }

    /// <param name="wantsBattle">Whether the player presses "Battle!" on the laptop as soon as it wakes up.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AMachineThatWakesUpLeavesThePlayerInTheBattleOnAnother(bool wantsBattle)
    {
        var laptop = Start("ANNA");
        laptop.Die();
        battle.Wait(20);
        var desktop = Start("ANNA");
        PressBattle(desktop);
        (laptop.IsOff, laptop.Cable.IsCut) = (false, false);
        laptop.Do(() => Time.Real += 20);
        battle.Wait(Time.Step);
        if (wantsBattle)
            laptop.Do(() => MainUIController.Instance!.CheckAndStartBattle());
        battle.Until(() => PlaysElsewhere(laptop));
        Assert.Equal((true, false), (desktop.Client.Room.IsJoined, desktop.Client.IsOffline));

        // The player is told about the other machine each time, even if they stay on the main screen.
        Return(laptop);
        battle.Until(() => PlaysElsewhere(desktop));
        Return(desktop);
        battle.Until(() => PlaysElsewhere(laptop));
    }

    static bool PlaysElsewhere(GamePlayer player) => player.Ask(() => UIFeedbackController.Instance?.Find<UIPlaysElsewhere>() is { IsOn: true });

    /// <summary>Goes online on this machine.</summary>
    void Return(GamePlayer player)
    {
        player.Do(() => UIFeedbackController.Instance!.CloseAllFeedbackScreens());
        player.Do(() => NetworkController.Instance!.TakeOver());
        battle.Until(() => player.Client is { IsReady: true, IsOffline: false });
    }

    [Fact]
    public void ALostConnectionLeadsBackIntoTheBattleOrOutOfIt()
    {
        var (anna, bo, cleo) = (Start("ANNA"), Start("BO"), Start("CLEO"));
        foreach (var player in new[] { anna, bo, cleo })
            PressBattle(player);
        var (number, id) = (bo.Client.LocalPlayer.Actor, bo.Client.LocalPlayer.UserId);
        battle.DoAll(() => LeaderboardController.Instance!.AddScoreToPlayer(
            number, id, score: 40, kill: 1, death: 0, status: 0, LeaderboardController.PointIncreaseSource.LiveMission));
        battle.Until(() => Table(anna).Contains("BO 40"));
        foreach (var player in new[] { bo, cleo })
        {
            player.Cable.IsCut = true;
            battle.Until(() => player.Ask(() => UIFeedbackController.Instance!.Find<UIConnectionLost>().IsOn));
        }

        bo.Cable.IsCut = false;
        battle.Wait(6);
        bo.Do(() => UIFeedbackController.Instance!.Find<UIConnectionLost>().ActionTryToReconnect());
        battle.Until(() => bo.Client.Room.IsJoined);
        battle.Until(() => bo.Ask(() => SwarmGroupController.Instance != null));
        battle.Wait(0.3);
        // The match counts as cancelled until the countdown ends, so that losing the connection again doesn't earn the reward for a finished match.
        Assert.True(bo.Ask(() => GameController.Instance!.GameCanceled));
        battle.Wait(7);
        Assert.False(bo.Ask(() => GameController.Instance!.GameCanceled));
        Assert.Equal(GameScreen.Battle, Screen(bo));
        Assert.Equal(anna.Client.Room.Name, bo.Client.Room.Name);
        foreach (var player in new[] { anna, bo })
            Assert.Contains("BO 40", Table(player));
        FightOn(5, bo);

        cleo.Do(() => UIFeedbackController.Instance!.Find<UIConnectionLost>().ActionLeaveBattle());
        SeeResult(cleo);
        PressBattle(cleo);
        Assert.True(cleo.Client.IsOffline);
    }

    [Theory]
    [InlineData(12, true)]
    [InlineData(20, false)]
    public void WhoeverFollowsAFriendOverASilentLineArrivesOrLearnsWhyNot(double seconds, bool arrives)
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        PressBattle(anna);
        bo.Cable.IsCut = true;
        var room = anna.Client.Room.Name;
        bo.Do(() => NetworkController.Instance!.JoinOrCreateRoomAndStartBattle(room, []));
        battle.Wait(seconds);
        bo.Cable.IsCut = false;
        if (arrives)
            battle.Until(() => bo.Client.Room.IsJoined && bo.Client.Room.Name == room);
        else
        {
            var window = bo.Ask(() => string.Join(' ', PlayerTest.Seen<Label>(UIFeedbackController.Instance!.Find<UIFriendsBattleOver>().Element).Select(label => label.Text)));
            Assert.Contains("Can't connect to other players.", window);
            Assert.Equal(GameScreen.MainScreen, Screen(bo));
        }
    }

    [Fact]
    public void PlayersMeetWhoLookForABattleAtTheSameMoment()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        anna.Do(() => MainUIController.Instance!.CheckAndStartBattle());
        PressBattle(bo);
        Assert.Equal(["ANNA", "BO"], bo.Client.Room.Players.Select(player => player.Nick));
    }

    [Fact]
    public void AnotherPlayersWindowShowsTheNameThatWasTyped()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        bo.Do(() =>
        {
            UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.PlayerName);
            Input.Type("Björn");
            Input.Press(Key.Enter);
        });
        battle.Wait(0.5);
        PressBattle(anna);
        PressBattle(bo);
        battle.Until(() => anna.Ask(() => string.Join(' ', SwarmsController.Instance!.GetAllSwarmGroups()
            .SelectMany(army => army.GetSwarms()).Select(swarm => swarm.Object.GetInChildren<SetSwarmPlayerName>(true)?.Text)).Contains("BJORN")));
    }

    [Fact]
    public void TheClockIsRightDuringTheCountdown()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        PressBattle(anna);
        battle.Wait(60);
        bo.Do(() => MainUIController.Instance!.CheckAndStartBattle());
        AwaitCountdown(bo);
        Assert.StartsWith("08:", Clock(bo));

        bo.Do(() => NetworkController.Instance!.JoinOrCreateRoomAndStartBattle(null, [new PlayerData()]));
        AwaitCountdown(bo);
        Assert.Equal("10:00", Clock(bo));
    }

    /// <summary>Players are greeted with their level as they enter.</summary>
    [Fact]
    public void TheLevelIsKnownAsSoonAsAPlayerEnters()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        PressBattle(anna);
        var level = 0;
        anna.Client.Room.PlayerEntered += player => level = player.Properties.Get("NationLevel", 0);
        PressBattle(bo);
        Assert.Equal(bo.Ask(() => Level.PlayerLevel), level);
    }

    [Fact]
    public void NobodyIsToldToFightWhileTheConnectionIsInterrupted()
    {
        var (anna, bo) = (Start("ANNA"), Start("BO"));
        PressBattle(anna);
        bo.Do(() => MainUIController.Instance!.CheckAndStartBattle());
        AwaitCountdown(bo);
        bo.Cable.IsCut = true;
        battle.Wait(6);
        Assert.Equal((false, GameController.MatchState.Prepared), (IsToldToFight(bo), bo.Ask(() => GameController.Instance!.CurrentMatch)));
        bo.Cable.IsCut = false;
        battle.Until(() => IsToldToFight(bo));
        battle.Wait(2.5);
        Assert.Equal(GameController.MatchState.Running, bo.Ask(() => GameController.Instance!.CurrentMatch));
    }

    [Fact]
    public void AmongBotsTheBattleBeginsAtOnceAfterTheMachineHasHung()
    {
        var anna = Start("ANNA");
        anna.Do(() => MainUIController.Instance!.CheckAndStartBattle());
        AwaitCountdown(anna);
        battle.Until(() => IsToldToFight(anna));
        anna.IsOff = true;
        battle.Wait(2);
        anna.IsOff = false;
        anna.Do(() => App.Frame(2));
        battle.Wait(1.3);
        Assert.Equal(GameScreen.Battle, Screen(anna));
    }

    static bool IsToldToFight(GamePlayer player) => player.Ask(() =>
    {
        List<Caption> texts = [];
        LogoAnimationCanvas.Instance!.Element.CollectInChildren(texts);
        return texts.Exists(text => text.Text == Texts.Get("Panel.Match.Fight"));
    });

    void AwaitCountdown(GamePlayer player)
    {
        battle.Until(() => player.Ask(() => LogoAnimationCanvas.Instance!.CurrentLogoAnimationState == LogoAnimationCanvas.LogoAnimationState.Countdown));
        battle.Until(() => player.Ask(() => GUIController.Instance!.PanelGameUI is { IsOn: true }));
        battle.Wait(0.5);
        Assert.True(player.Ask(() => GameController.Instance!.CurrentMatch == GameController.MatchState.Prepared));
    }

    static string Clock(GamePlayer player) =>
        player.Ask(() => GUIController.Instance!.PanelGameUI!.Element.GetInChildren<SetTime>()!.Object.GetInChildren<Caption>()!.Text);

    [Theory]
    [InlineData(0)]
    [InlineData(13)] // The game doesn't notice the lost connection until the battle is loading.
    public void NobodyWaitsForABattleOnAServerThatHasFallenSilent(double seconds)
    {
        var anna = Start("ANNA");
        battle.Until(() => IsOnline(anna));
        anna.Cable.IsCut = true;
        battle.Wait(seconds);
        PressBattle(anna);
        Assert.True(anna.Client.IsOffline);
    }

    /// <param name="unanswered">What the server of the chosen region never answers, while another region works.</param>
    [Theory]
    [InlineData((byte)ClientMessage.Ping)]
    [InlineData((byte)ClientMessage.Hello)]
    [InlineData((byte)ClientMessage.Enter)]
    public void WhoeverCantGetInFightsBotsAndIsLetInLater(byte unanswered)
    {
        var anna = Start("ANNA");
        var chosen = anna.Client.Regions[0];
        var closed = new Cable(battle.Service, "id of ANNA") { Loses = message => message[0] == unanswered };
        anna.Client.Regions = [new("eu", closed.Connect), new("us", chosen.Open)];
        anna.Do(() => OptionController.Instance!.PreferedRegion = 0);
        anna.Do(() => NetworkController.Instance!.Hear(NetworkController.OnWaiting, key => Settings.SetText("Told", key)));
        PressBattle(anna);
        Assert.Equal((true, "Notice.Offline"), (anna.Client.IsOffline, anna.Ask(() => Settings.Text("Told"))));

        anna.Do(() => GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true));
        SeeResult(anna);
        closed.Loses = _ => false;
        battle.Until(() => IsOnline(anna));
        Assert.Equal("eu", anna.Client.Server?.Name);
    }

    /// <summary>For a while, the server believes that the player is still in the battle, on a machine that it can't tell from another one.</summary>
    [Fact]
    public void WhoeverGoesOnToTheNextBattleAsTheLineBreaksIsNotPlayingElsewhere()
    {
        var anna = Start("ANNA");
        PressBattle(anna);
        anna.Cable.IsCut = true;
        anna.Do(() => NetworkController.Instance!.LeaveAndJoinNewRoom());
        battle.Wait(3.5);
        anna.Cable.IsCut = false;
        battle.Until(() => anna.Client.Room.IsJoined || PlaysElsewhere(anna));
        Assert.Equal((true, false), (anna.Client.Room.IsJoined, anna.Client.IsOffline));
    }

    [Fact]
    public async Task ARealServerLetsPlayersMeetAndItsDeathLeavesThemAGame()
    {
        var folder = Directory.CreateTempSubdirectory("skirmora-").FullName;
        await using var server = await battle.Serve(folder);
        var (anna, bo) = (Start("ANNA", server.Address), Start("BO", server.Address));
        // A slow server may have answered one of the two games too late. That game stays offline until it has asked again.
        battle.Until(() => IsOnline(anna) && IsOnline(bo));
        anna.Do(() => MainUIController.Instance!.CheckAndStartBattle());
        battle.Until(() => anna.Client.Room.IsJoined);
        PressBattle(bo);
        Assert.Equal(["ANNA", "BO"], bo.Client.Room.Players.Select(player => player.Nick));
        Assert.Equal(anna.Client.Room.Name, bo.Client.Room.Name);
        Assert.Equal(Map(anna), Map(bo));
        battle.Until(() => Armies(bo).Length > 2 && Armies(anna).SequenceEqual(Armies(bo)));

        anna.Die();
        battle.Until(() => bo.Client.Room.IsMaster);
        FightOn(5, bo);
        Assert.Equal(GameScreen.Battle, Screen(bo));

        await server.Kill();
        battle.Until(() => bo.Ask(() => UIFeedbackController.Instance!.Find<UIConnectionLost>().IsOn));
        bo.Do(() => UIFeedbackController.Instance!.Find<UIConnectionLost>().ActionLeaveBattle());
        SeeResult(bo);
        PressBattle(bo);
        Assert.True(bo.Client.IsOffline);
        Directory.Delete(folder, recursive: true);
    }

    static bool IsOnline(GamePlayer player) => player.Client is { IsOffline: false, IsReady: true };

    static string Map(GamePlayer player) => player.Ask(() => Scenes.Current.Name);

    static string[] Armies(GamePlayer player) => player.Ask(Arena.CountSoldiers);
}
