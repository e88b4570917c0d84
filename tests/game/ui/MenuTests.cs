namespace Skirmora.Tests;

public sealed class MenuTests : PlayerTest
{
    readonly List<GameScreen> changes = [];

    public MenuTests()
    {
        MainUIController.OnGameScreenChanged.Add(changes.Add);
        Start();
        Pass(0.1);
    }

    static MainUIController Menu => MainUIController.Instance!;

    public override void Dispose()
    {
        Screen.Resize(1280, 720);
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

    /// <summary>
    /// Players go quickly from one screen to the next. But other screens have their X where the shop's button is or, in a square window, the friends' button,
    /// and a double click there only closes the screen.
    /// </summary>
    /// <param name="next">The button that the player presses after the X; null for a double click on the X.</param>
    [Theory]
    [InlineData(1280, "Stats.Title", 0.2, GameScreen.Stats)]
    [InlineData(1280, null, 0.2, GameScreen.MainScreen)]
    [InlineData(1280, null, 0.6, GameScreen.MainScreen)]
    [InlineData(800, null, 0.6, GameScreen.MainScreen)]
    public void TheMainScreenRespondsAtOnceAfterAnotherScreen(int width, string? next, double seconds, GameScreen then)
    {
        Screen.Resize(width, 720);
        Pass(2);
        Vector2? place = next == null ? null : PlaceOf(next);
        Menu.OpenScreen(GameScreen.Options);
        Pass(1);
        var x = Eyes.FindControls().Single(seen => Seen<Image>(seen.Control).Any(image => image.Picture?.Name == "mark/close")).Pixel;
        Press(x);
        Pass(seconds);
        Assert.Equal(GameScreen.MainScreen, Menu.CurrentGameScreen);
        Press(place ?? x);
        Pass(0.5);
        Assert.Equal(then, Menu.CurrentGameScreen);
    }

    /// <summary>The button that starts a battle appears where the player has pressed the card.</summary>
    [Fact]
    public void ASlowDoubleClickOnACardDoesntLeadIntoBattle()
    {
        Screen.Resize(1280, 720);
        Pass(2);
        Vector2 card = new(1085, 620);
        Press(card);
        Pass(0.7);
        Assert.Equal(Texts.Get("Button.Battle"), (Eyes.FindAt(card) as TextButton)?.Caption.Text);
        Press(card);
        Pass(1);
        Assert.Equal((GameScreen.SkillCardMenu, false), (Menu.CurrentGameScreen, UIFeedbackController.Instance!.IsAnyFeedbackScreenOpen));
    }

    static Vector2 PlaceOf(string key)
    {
        Arrange((Element)Menu.Element);
        var button = Seen<MenuButton>(Menu.Element).Single(button => Seen<Caption>(button).Any(caption => caption.Text == Texts.Get(key)));
        return button.GetInParents<Canvas>()!.ToPixel(button.PointAt(Spot.Middle));
    }

    static void Press(Vector2 pixel)
    {
        Input.Press(pixel);
        Input.Release(pixel);
    }

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(2560, 1080)]
    [InlineData(960, 1040)]
    [InlineData(1280, 1400)]
    [InlineData(960, 1430)]
    [InlineData(540, 960)]
    public void NothingOnTheMainScreenCoversAnother(int width, int height)
    {
        // After some battles, the main screen also shows statistics, which need room.
        PlayerStats.Instance!.LoadValues(new() { ["BattleCount"] = 120, ["TotalDistanceWalked"] = 213400 });
        SaveController.OnSaveGameLoaded.Raise();
        Screen.Resize(width, height);
        Pass(3);
        var screen = Menu.PanelMainScreen.Element;
        Arrange((Element)Menu.Element);
        var stats = Assert.Single(Seen<UIStatsMainMenu>(screen)).Element;
        Assert.NotEmpty(stats.Children);
        Element[] parts =
        [
            stats,
            (Element)stats.Parent!,
            Assert.Single(Seen<GuiMission>(screen)).Element,
            Assert.Single(Seen<GameTitle>(screen)),
            Assert.Single(Seen<SelectedSkills>(screen)).Element,
            .. Seen<MenuButton>(screen),
            .. Seen<TextButton>(screen),
            .. Seen<UICurrency>(Menu.Element).Select(purse => purse.Element),
        ];
        for (var i = 0; i < parts.Length; i++)
            for (var j = 0; j < i; j++)
                Assert.False(Overlap(parts[i], parts[j]), $"{Tell(parts[i])} covers {Tell(parts[j])}.");
    }

    static string Tell(Element part) => $"{part.GetType().Name} from {part.PointAt(Spot.BottomLeft)} to {part.PointAt(Spot.TopRight)}";

    static bool Overlap(Element one, Element other)
    {
        var (start, end) = (one.PointAt(Spot.BottomLeft), one.PointAt(Spot.TopRight));
        var (otherStart, otherEnd) = (other.PointAt(Spot.BottomLeft), other.PointAt(Spot.TopRight));
        return start.X < otherEnd.X && otherStart.X < end.X && start.Y < otherEnd.Y && otherStart.Y < end.Y;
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
    public void TheIslandStaysDarkBetweenTwoScreens()
    {
        Menu.OpenScreen(GameScreen.Shop);
        Pass(1);
        Menu.OpenScreen(GameScreen.Offerwall);
        for (var end = Time.Now + 1; Time.Now < end;)
        {
            App.Frame();
            Assert.Single(Seen<Image>(Menu.Element), static image => image.Color == Tone.Veil);
        }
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
        Menu.OpenScreen(GameScreen.Tavern);
        Pass(5);
        Assert.Contains("No Screen of type 'Tavern' found!", Lines);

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
