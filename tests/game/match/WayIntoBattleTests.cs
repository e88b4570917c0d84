using MatchState = Skirmora.GameController.MatchState;

namespace Skirmora.Tests;

public sealed class WayIntoBattleTests : PlayerTest
{
    public WayIntoBattleTests() => Arena.ReplaceMaps(spawnsBots: false);

    static UIFeedbackController Panels => UIFeedbackController.Instance!;

    [Fact]
    public void NoQuestionComesAlongIntoTheBattleAndNoneDropsIt()
    {
        Start(levelWithoutTutorial: 12);
        Pass(5);
        MainUIController.Instance!.CheckAndStartBattle();
        Panels.Find<UINotFullyEquiped>().ActionPlay();
        Pass(0.2);
        MainUIController.Instance.CheckAndStartBattle();
        Assert.True(Panels.Find<UINotFullyEquiped>().IsOn);
        RunTests.AwaitBattle();
        Assert.False(Panels.IsAnyFeedbackScreenOpen);
        NetworkController.Instance!.StartBattle();
        Pass(1);
        Assert.Equal(MatchState.Running, GameController.Instance!.CurrentMatch);
    }

    /// <summary>The player has gone on elsewhere, and the server says so only now.</summary>
    /// <param name="seconds">How long after the click: before the clouds have come, under them, or in the room.</param>
    [Theory]
    [InlineData(0.3)]
    [InlineData(2)]
    [InlineData(4.5)]
    public void ProgressFromAnotherMachineDoesntBringBackTheMenu(double seconds)
    {
        Start(levelWithoutTutorial: 12);
        NetworkController.Instance!.StartBattle();
        Pass(seconds);
        var saves = SaveController.Instance!;
        saves.Save();
        saves.LoadSave(saves.CurrentSaveGame, isOverride: true);
        Assert.NotEqual(LogoAnimationCanvas.LogoAnimationState.Idle, LogoAnimationCanvas.Instance!.CurrentLogoAnimationState);
        var screens = new List<GameScreen>();
        MainUIController.OnGameScreenChanged.Add(screens.Add);
        RunTests.AwaitBattle();
        Assert.DoesNotContain(GameScreen.MainScreen, screens);
    }

    /// <param name="seconds">How long after the click the line falls silent. After three seconds, the game asks for a room.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(2.9)]
    public void WhoeverHearsNothingForLongIsToldAndFightsBots(double seconds)
    {
        Start();
        var server = new LoneServer();
        Scenes.Lasting.Add(new SceneObject("server") { Components = { server } });
        Multiplayer.Client.Regions = [new Region("eu", server.Cable.Connect)];
        RunTests.Until(() => Multiplayer.Client.IsReady && !Multiplayer.Client.IsOffline, "There is no server");
        var told = new List<string>();
        NetworkController.OnWaiting.Add(key => told.Add(Texts.Get(key)));
        MainUIController.Instance!.CheckAndStartBattle();
        Pass(seconds);
        server.Cable.IsCut = true;
        Pass(14.5);
        Assert.False(Multiplayer.Client.Room.IsJoined);
        Pass(3.5);
        Assert.True(Multiplayer.Client is { IsOffline: true, Room.IsJoined: true });
        Assert.Equal(["Waiting for other players…", "Can't connect to other players"], told);

        // By now, the player has been without a server for too long to wait for one.
        NetworkController.Instance!.LeaveAndJoinNewRoom();
        Pass(3.5);
        Assert.True(Multiplayer.Client.Room.IsJoined);
    }
}
