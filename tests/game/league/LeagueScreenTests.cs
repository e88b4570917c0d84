namespace Skirmora.Tests;

public sealed class LeagueScreenTests : PlayerTest
{
    static readonly DateTime Now = new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    readonly List<string> pages = [];

    LeagueServer server = new(Now);

    public LeagueScreenTests() => Registry.Fill();

    static MainUIController Menu => MainUIController.Instance!;

    /// <summary>Presses the button with that text, wherever it is.</summary>
    static void Press(string key)
    {
        var text = Texts.Get(key);
        Click(Canvases().SelectMany(Seen<TextButton>).First(button => button.Caption.Text == text));
        Pass(1);
    }

    static IEnumerable<SceneObject> Canvases() => [UIFeedbackController.Instance!.Element, Menu.Element];

    static string[] Shown() => [.. Canvases().SelectMany(Seen<Label>).Select(label => label.Text)];

    void Begin(LeagueServer at, bool isIntroduced = true)
    {
        server = at;
        Start();
        Player.Instance!.PlayerName = "OLE";
        WebPage.Fake = page => pages.Add(page.ToString());
        LeagueController.LeagueOnlineModeIntroduced = LeagueController.LeagueSinglePlayerModeIntroduced = isIntroduced;
        Reach(server.Answer);
        Pass(3);
        Menu.OpenLeague();
        Pass(2);
    }

    [Fact]
    public void APlayerIsToldOfTheLeagueAppliesAndJoins()
    {
        Begin(new(Now), isIntroduced: false);
        for (var page = 1; page <= 3; page++)
        {
            Assert.Contains(Texts.Get($"League.Welcome.Introduction.{page}"), Shown());
            Press("Button.Continue");
        }
        Assert.Equal(GameScreen.LeagueJoin, Menu.CurrentGameScreen);
        Press("League.Apply");
        Assert.Contains(Texts.Get("Panel.LeagueApplicationVerification.Text", "Fenrir", Helpers.GetTimeStringFromTimeSpan(TimeSpan.FromMinutes(10))), Shown());
        Press("Button.Ok");
        Pass(600);
        Press("Button.Join");
        Assert.Contains(Texts.Get("Panel.LeagueJoinTeam", "FENRIR"), Shown());
        Press("Button.Join");
        Assert.Equal((1, GameScreen.LeagueInvite), (server.Team, Menu.CurrentGameScreen));
        Assert.Equal(1, Multiplayer.Client.LocalPlayer.Properties.Get("LeagueTeam", -1));
        Press("Button.Continue");
        // Play begins while the player waits.
        Pass(10 * 3600);
        Assert.Equal(GameScreen.LeagueProgression, Menu.CurrentGameScreen);
    }

    [Theory]
    [InlineData(10, -1)]
    [InlineData(10, 1)]
    [InlineData(-5, 1)]
    public void NewsAndHelpHaveButtonsOnceTheyHaveAddresses(double plays, int team)
    {
        Begin(new(Now) { Plays = plays, Team = team });
        Assert.DoesNotContain(Texts.Get("Link.News"), Shown());
        Assert.DoesNotContain(Texts.Get("Link.Help"), Shown());
        (Balancing.Instance.UrlNewsPage, Balancing.Instance.UrlHelpCenter) = ("https://example.org/news", "https://example.org/help");
        Menu.OpenScreen(GameScreen.MainScreen);
        Pass(1);
        Menu.OpenLeague();
        Pass(2);
        if (Shown().Contains(Texts.Get("Button.Continue")))
            Press("Button.Continue");
        Press("Link.News");
        Press("Link.Help");
        Assert.Collection(pages, page => Assert.StartsWith("https://example.org/news?", page), page => Assert.StartsWith("https://example.org/help?", page));
    }

    /// <summary>Hours until play begins, and the player's team.</summary>
    [Theory]
    [InlineData(10, -1, GameScreen.LeagueJoin)]
    [InlineData(10, 1, GameScreen.LeagueInvite)]
    [InlineData(-5, 1, GameScreen.LeagueProgression)]
    [InlineData(-5, -1, GameScreen.LeagueProgression)]
    [InlineData(-45, 1, GameScreen.MainScreen)]
    public void EachPhaseHasItsScreenForTeamsAndForSinglePlayers(double plays, int team, GameScreen screen)
    {
        foreach (var isSingle in (bool[])[false, true])
        {
            Begin(new(Now) { Plays = plays, Team = team, IsSingle = isSingle });
            Assert.Equal(screen, Menu.CurrentGameScreen);
        }
    }

    [Fact]
    public void TheResultsAreAPageOfTheServerAndAnnouncedOnce()
    {
        Begin(new(Now) { Plays = -45, Team = 1 });
        Assert.Contains(Texts.Get("League.Welcome.Result.1"), Shown());
        Press("Button.Continue");
        Assert.Equal(["http://localhost:1/league"], pages);
        Balancing.Instance.LeagueResultUrl = "https://example.org/results";
        Menu.OpenLeague();
        Assert.Equal("https://example.org/results", pages[^1]);
    }

    [Fact]
    public void WhoComesTooLateIsToldSo()
    {
        Begin(new(Now));
        server.IsFull = true;
        LeagueController.StartJoinTeamPeriode(2);
        ServerCommunicationController.Instance!.UpdateLeagueTeam();
        Pass(1);
        Assert.Contains(Texts.Get("Panel.LeagueJoinFailure.Text"), Shown());
        Assert.False(Menu.WaitingSpinner.IsActiveSelf);
    }

    [Fact]
    public void AServerThatSaysNothingIsAskedAgainByThePlayer()
    {
        Begin(new(Now) { Silence = "GET teams" });
        Assert.Contains(Texts.Get("Notice.Loading"), Shown());
        Pass(15);
        server.Silence = "";
        Press("Button.TryAgain");
        Assert.Contains("FENRIR", Shown());
    }
}
