namespace Skirmora.Tests;

/// <summary>Failed attempts to get into a battle, with the real screens: the player always gets back to the main screen.</summary>
public sealed class WayBackTests : PlayerTest
{
    static readonly string Map = nameof(NetworkController.PlayScene.Level_01_VolcanoIsland);

    void SetOut()
    {
        Start();
        Pass(1);
        Assert.Equal(GameScreen.MainScreen, MainUIController.Instance!.CurrentGameScreen);
        MainUIController.Instance.CheckAndStartBattle();
        Pass(2);
        Assert.Equal(GameScreen.Loading, MainUIController.Instance.CurrentGameScreen);
    }

    static void AssertBack()
    {
        Assert.Equal(GameScreen.MainScreen, MainUIController.Instance!.CurrentGameScreen);
        Assert.Equal(LogoAnimationCanvas.LogoAnimationState.Idle, LogoAnimationCanvas.Instance!.CurrentLogoAnimationState);
        Assert.False(Multiplayer.Client.Room.IsJoined);
    }

    [Fact]
    public void AMapIsBroken()
    {
        SetOut();
        Scenes.Register(Map, () => throw new IOException("The map is torn."));
        Pass(5);
        Assert.NotEmpty(Errors);
        Errors.Clear();
        AssertBack();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void TheMachineSleeps(double seconds)
    {
        SetOut();
        Pass(seconds);
        App.Pause();
        App.Resume();
        Pass(4);
        AssertBack();
    }
}
