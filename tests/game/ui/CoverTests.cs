using State = Skirmora.UI.LogoAnimationCanvas.LogoAnimationState;

namespace Skirmora.Tests;

public sealed class CoverTests : PlayerTest
{
    int starts;

    public CoverTests() => LogoAnimationCanvas.OnStartScenesLoadCompleted.Add(CountStart);

    static LogoAnimationCanvas Cover => LogoAnimationCanvas.Instance!;

    void CountStart() => starts++;

    public override void Dispose()
    {
        LogoAnimationCanvas.OnStartScenesLoadCompleted.Remove(CountStart);
        base.Dispose();
    }

    [Fact]
    public void TheStartIsOverOnce()
    {
        Start();
        Assert.Equal(State.Idle, Cover.CurrentLogoAnimationState);
        Pass(4);
        Assert.Equal(0, starts);
        Pass(10);
        Assert.Equal(1, starts);
    }

    [Fact]
    public void TheEndOfARoundNamesTheWinnerInTheBattleOnly()
    {
        Start();
        Pass(0.2);
        var winner = new RoomPlayer(7, "id", "RAGNHILD_12");
        LeaderboardController.OnRoundFinished.Raise(winner);
        Assert.Equal((State.Idle, ""), (Cover.CurrentLogoAnimationState, Cover.RoundFinishedWinnerText.Text));

        MainUIController.Instance!.OpenScreen(GameScreen.Battle);
        LeaderboardController.OnRoundFinished.Raise(winner);
        Assert.Equal((State.EndLoading, "RAGNHILD"), (Cover.CurrentLogoAnimationState, Cover.RoundFinishedWinnerText.Text));
        Pass(5.9);
        Assert.Equal(State.EndLoading, Cover.CurrentLogoAnimationState);
        Pass(0.2);
        Assert.Equal(State.Idle, Cover.CurrentLogoAnimationState);
    }

    [Fact]
    public void TheRaysBehindTheWinnerTurnAtTheEndOfEveryRound()
    {
        Start();
        var rays = Cover.RoundFinishedWinnerText.Parent!.Children[0];
        for (var round = 0; round < 2; round++)
        {
            MainUIController.Instance!.OpenScreen(GameScreen.Battle);
            LeaderboardController.OnRoundFinished.Raise(new RoomPlayer(7, "id", "RAGNHILD"));
            Pass(1);
            var before = rays.LocalAngle;
            Pass(1);
            Assert.InRange(rays.LocalAngle, before + 10, before + 30);
            Pass(6);
        }
    }
}
