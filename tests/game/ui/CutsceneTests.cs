namespace Skirmora.Tests;

public sealed class CutsceneTests : GameTest
{
    static readonly Vector2 Middle = new(640, 360);

    readonly CutsceneController scenes = new();
    readonly List<GameScreen> aborted = [];

    public CutsceneTests()
    {
        Scenes.Current.Add(scenes);
        CutsceneController.OnCutsceneAborted.Add(aborted.Add);
    }

    bool IsPlaying => scenes.Element.Children.Any(scene => scene.IsActive);

    public override void Dispose()
    {
        CutsceneController.OnCutsceneAborted.Remove(aborted.Add);
        base.Dispose();
    }

    static void Tap()
    {
        Input.Press(Middle);
        Input.Release(Middle);
        App.Frame();
    }

    [Theory]
    [InlineData(GameScreen.Hero)]
    [InlineData(GameScreen.Forge)]
    public void ATapEndsTheSceneButNotTheOneThatOpenedIt(GameScreen screen)
    {
        scenes.ShowCutscene(screen);
        Pass(0.1);
        Tap();
        Assert.True(IsPlaying);
        Pass(0.3);
        Tap();
        Assert.False(IsPlaying);
        Assert.Equal([screen], aborted);
    }

    [Fact]
    public void ASceneEndsByItselfAndTellsNobody()
    {
        scenes.ShowCutscene(GameScreen.Shop);
        Assert.False(IsPlaying);
        scenes.ShowCutscene(GameScreen.Forge);
        Pass(4.8);
        Assert.True(IsPlaying);
        Pass(0.4);
        Assert.False(IsPlaying);
        Assert.Empty(aborted);
    }
}
