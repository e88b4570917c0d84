namespace Skirmora.Tests;

public sealed class MenuTests : PlayerTest
{
    readonly List<GameScreen> changes = [];

    public MenuTests()
    {
        Registry.Fill();
        MainUIController.OnGameScreenChanged.Add(changes.Add);
        Start();
        Pass(0.1);
    }

    static MainUIController Menu => MainUIController.Instance!;

    public override void Dispose()
    {
        MainUIController.OnGameScreenChanged.Remove(changes.Add);
        base.Dispose();
    }

    [Fact]
    public void TheMainScreenComesWithTheSavedGame()
    {
        Assert.Equal([GameScreen.MainScreen], changes);
        Assert.True(Menu.IsAfterAppStart());
        Assert.True(Menu.PanelMainScreen.IsOn);
    }

    [Fact]
    public void TheBadgeShowsWhoeverLeadsThePlayersArmy()
    {
        var nation = Player.Instance!.CurrentNation!;
        nation.SetCurrentHero(nation.GetHeroByID((int)Hero.HeroIds.Vikings_Bjoern));
        Assert.Contains(Pictures.Find("avatar/bjoern"), Seen<Image>(Menu.PanelMainScreen.Element).Select(image => image.Picture));
    }

    [Fact]
    public void ScreensOpenOneAfterTheOther()
    {
        Menu.OpenScreen(GameScreen.Upgrades);
        Menu.OpenScreen(GameScreen.Loading);
        Menu.OpenScreen(GameScreen.MainScreen);
        App.Frame();
        Assert.True(Menu.WaitingSpinner.IsActive);
        Pass(1);
        Assert.Equal([GameScreen.MainScreen, GameScreen.Upgrades, GameScreen.TreasureChamber, GameScreen.Loading, GameScreen.MainScreen], changes);
        Assert.False(Scenes.IsLoaded("Upgrade_Scene") || Menu.WaitingSpinner.IsActive);
        Assert.Null(SceneObject.Find("treasure room"));
    }

    [Fact]
    public void TheIslandBehindTheMenuIsTheChosenOne()
    {
        Scenes.Load(NetworkController.EmptyScene);
        Pass(1);
        NetworkController.Instance!.CurrentPlayScene = NetworkController.PlayScene.Level_02_MagicForest;
        Pass(0.6);
        Assert.True(Visuals.AreCovered);
        NetworkController.Instance.CurrentPlayScene = NetworkController.PlayScene.Level_03_ThunderIsland;
        Pass(5);
        Assert.False(Visuals.AreCovered);
        Assert.NotNull(SceneObject.Find("Level_03_ThunderIsland"));
        Assert.Null(SceneObject.Find("Level_02_MagicForest"));
    }

    [Fact]
    public void AScreenThatCannotBeLoadedLeadsBackToTheMainScreen()
    {
        Scenes.Register("Upgrade_Scene", () => throw new InvalidDataException("torn"));
        Menu.OpenScreen(GameScreen.Upgrades);
        Pass(0.5);
        Assert.Contains("torn", Assert.Single(Errors));
        Errors.Clear();
        Assert.Equal(GameScreen.MainScreen, Menu.CurrentGameScreen);
        Assert.True(Menu.PanelMainScreen.IsOn);
        Assert.False(Menu.WaitingSpinner.IsActive);

        Registry.Fill();
        Menu.OpenScreen(GameScreen.Upgrades);
        Pass(0.5);
        Assert.Equal(GameScreen.TreasureChamber, Menu.CurrentGameScreen);
        Assert.False(Menu.PanelMainScreen.IsOn);
        Assert.NotNull(SceneObject.Find("treasure room"));
    }

    [Fact]
    public void TheBackKeyLeadsToTheMainScreenAndThenOut()
    {
        Menu.OpenScreen(GameScreen.Shop);
        Pass(5);
        Assert.Contains("No Screen of type 'Shop' found!", Lines);

        PressBack();
        Assert.Equal(GameScreen.MainScreen, Menu.CurrentGameScreen);
        PressBack();
        Assert.Equal(FeedbackScreen.ExitGame, UIFeedbackController.Instance!.CurrentFeedbackScreen);
        PressBack();
        Assert.False(UIFeedbackController.Instance!.IsAnyFeedbackScreenOpen);

        Menu.OpenScreen(GameScreen.Leaderboard);
        PressBack();
        Assert.Equal(GameScreen.Leaderboard, Menu.CurrentGameScreen);
        Assert.False(App.HasQuit);
    }
}
