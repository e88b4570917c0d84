namespace Skirmora.Tests;

public sealed class LeagueScreenTests : PlayerTest
{
    static readonly DateTime Now = new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    readonly List<string> pages = [];

    LeagueServer server = new(Now);

    /// <summary>The texts of the main screen before the league was opened.</summary>
    string[] menu = [];

    static MainUIController Menu => MainUIController.Instance!;

    /// <summary>Presses the button with this text, wherever it is.</summary>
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
        LeagueController.ResetWelcomeModules();
        Reach(server.Answer);
        Pass(3);
        menu = Shown();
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
        Assert.Contains(Texts.Get("Panel.LeagueApplicationVerification.Text", "Fenrir", Helpers.GetRichTextTimerFromTimeSpan(TimeSpan.FromMinutes(10), 28)), Shown());
        Press("Button.Ok");
        Pass(600);
        Press("Button.Join");
        Assert.Contains(Texts.Get("Panel.LeagueJoinTeam", "FENRIR"), Shown());
        Press("Button.Join");
        Assert.Equal((1, GameScreen.LeagueInvite), (server.Team, Menu.CurrentGameScreen));
        Assert.Equal(1, Multiplayer.Client.LocalPlayer.Properties.Get("LeagueTeam", -1));
        Press("Button.Continue");
        // The season's matches start while the player is waiting, and the screen changes by itself.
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

    /// <summary>Whoever ends the program before the result sees it right after the next start, when no server has said yet which kind of league it is.</summary>
    [Fact]
    public void WhatCountsInASeasonForSinglePlayersIsToldAsSoonAsItIsKnown()
    {
        Begin(new(Now) { Plays = -5, Team = 1, IsSingle = true });
        SaveController.Instance!.Save();
        Start();
        UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.ScoreReward,
            new MatchOutcome { LeaguePoints = 20, Points = 20, Before = LevelMark.Now, After = LevelMark.Now });
        Reach(server.Answer);
        Assert.Contains(Texts.Get("League.Deeds"), Shown());
        Assert.Contains(Texts.Get("League.Condition.Kills"), Shown());
    }

    /// <summary>The server is there, but hasn't told anything about its league yet. Between two seasons, LEAGUE opens a web page.</summary>
    [Theory]
    [InlineData(10, GameScreen.LeagueJoin, 0)]
    [InlineData(30, GameScreen.MainScreen, 1)]
    public void WhoeverPressesLeagueRightAfterTheStartGetsThereOnce(double plays, GameScreen screen, int opened)
    {
        Begin(new(Now) { Plays = plays });
        SaveController.Instance!.Save();
        pages.Clear();
        Start();
        WebPage.Fake = page => pages.Add(page.ToString());
        Menu.After(0.2f, Menu.OpenLeague);
        Menu.After(0.4f, Menu.OpenLeague);
        Reach(server.Answer);
        Assert.Equal((screen, opened), (Menu.CurrentGameScreen, pages.Count));
    }

    /// <summary>The server only comes within reach long after the start, and the player doesn't wait for its first answer.</summary>
    [Fact]
    public void WhoeverPressesLeagueBeforeTheServersAnswerGetsThere()
    {
        Begin(new(Now));
        SaveController.Instance!.Save();
        Start();
        Pass(15);
        void Press() => Menu.OpenLeague();
        ServerCommunicationController.OnServerReached.Add(Press);
        Reach(server.Answer);
        ServerCommunicationController.OnServerReached.Remove(Press);
        Assert.Equal(GameScreen.LeagueJoin, Menu.CurrentGameScreen);
    }

    /// <summary>
    /// Each row: hours until the matches start, the player's team, what the main screen's button says, and what the league says when it opens.
    /// </summary>
    [Theory]
    [InlineData(25, -1, "League.Button.NotActive", "", GameScreen.MainScreen, "")]
    [InlineData(10, -1, "League.Button.Joining", "9<", GameScreen.LeagueJoin, "*Join")]
    [InlineData(10, 1, "League.Button.Prewarm", "9<", GameScreen.LeagueInvite, "League.Welcome.Prewarm.1")]
    [InlineData(-5, 1, "League.Button.Playing", "", GameScreen.LeagueProgression, "*Welcome.Playing.1")]
    [InlineData(-5, -1, "League.Button.RunningWithoutTeam", "", GameScreen.LeagueProgression, "League.Welcome.RunningWithoutTeam.1")]
    [InlineData(-45, 1, "League.Button.Ended", "", GameScreen.MainScreen, "League.Welcome.Result.1")]
    [InlineData(-45, -1, "League.Button.Ended", "", GameScreen.MainScreen, "League.Welcome.Result.1")]
    public void EachPhaseHasItsButtonScreenAndTextsForTeamsAndForSinglePlayers(double plays, int team, string button, string time, GameScreen screen, string text)
    {
        foreach (var isSingle in (bool[])[false, true])
        {
            Begin(new(Now) { Plays = plays, Team = team, IsSingle = isSingle });
            // The button shows the rank: the player's own (2) where everybody competes alone, otherwise the team's (1).
            var told = Texts.Get(button, time != "" ? time : isSingle ? 2 : 1).Split('<');
            Assert.Contains(menu, label => label.StartsWith(told[0]) && label.EndsWith(told[^1]));
            Assert.Equal(screen, Menu.CurrentGameScreen);
            if (text != "")
                Assert.Contains(Texts.Get(text.Replace("*", isSingle ? "SinglePlayerLeague." : "League."), 10), Shown());
        }
    }

    /// <summary>Just after the start, the server's answer may still be on its way.</summary>
    [Fact]
    public void TheButtonWaitsForTheServerBeforeItSaysOffline()
    {
        server.Silence = "GET config";
        Start();
        Reach(server.Answer);
        Assert.DoesNotContain(Texts.Get("League.Button.Offline"), Shown());
        Pass(10);
        Assert.Contains(Texts.Get("League.Button.Offline"), Shown());
    }

    [Fact]
    public void WithoutAServerTheButtonSaysSoAndNothingElseIsShown()
    {
        Start();
        Pass(5);
        Assert.Contains(Texts.Get("League.Button.Offline"), Shown());
        Menu.OpenLeague();
        Pass(1);
        Assert.Equal(GameScreen.MainScreen, Menu.CurrentGameScreen);
        Assert.Contains(Texts.Get("League.Offline"), Shown());
    }

    [Fact]
    public void WhoWatchesTheTableSeesItMove()
    {
        Begin(new(Now) { Plays = -5, Team = 2 });
        Assert.Contains("50", Shown());
        server.Matches["5"] = 1200;
        Pass(31);
        Assert.Contains("1,250", Shown());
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
    public void WhoHasNoBrowserGetsTheAddressOfTheResults()
    {
        Begin(new(Now) { Plays = -45, Team = 1 });
        WebPage.Fake = _ => throw new System.ComponentModel.Win32Exception();
        Press("Button.Continue");
        Assert.Contains(Texts.Get("Panel.NoBrowser"), Shown());
        Assert.Equal("http://localhost:1/league", Clipboard.Read());
        Press("Button.Ok");
        Assert.DoesNotContain(Texts.Get("Panel.NoBrowser"), Shown());
    }

    /// <summary>
    /// The season ends while a page of the league is open. The game goes back to the main screen, and doesn't open the results unasked.
    /// </summary>
    [Theory]
    [InlineData(-1, GameScreen.LeagueJoin)]
    [InlineData(1, GameScreen.LeagueInvite)]
    public void WhoLooksWhenTheSeasonIsOverIsLedToTheMainScreen(int team, GameScreen screen)
    {
        Begin(new(Now) { Team = team });
        Assert.Equal(screen, Menu.CurrentGameScreen);
        LeagueController.IsPlayerNotifiedAboutLeagueResult = true;
        server.Plays = -45;
        ServerCommunicationController.Instance!.GetBalancingData();
        Pass(5);
        Assert.Equal(GameScreen.MainScreen, Menu.CurrentGameScreen);
        Assert.Empty(pages);
    }

    /// <summary>Friends can be invited in any phase. Each row: hours until the matches start, and the player's team.</summary>
    [Theory]
    [InlineData(10, -1)]
    [InlineData(10, 1)]
    [InlineData(-5, 1)]
    [InlineData(-45, -1)]
    public void ACardIsSentAndTurnsWhenTheFriendIsHere(double plays, int team)
    {
        Begin(new(Now) { Plays = plays, Team = team, Guests = { "BO", "CLEO" } });
        UIFeedbackController.Instance!.CloseAllFeedbackScreens();
        LeagueController.SetWelcomeModulSeenState(Phase.Prewarm, isSeen: true);
        Menu.OpenScreen(GameScreen.LeagueInvite);
        Pass(2);
        Assert.Equal(["BO", "CLEO"], Shown().Intersect(server.Guests));
        Press("Friends.Invite");
        Assert.EndsWith(":1 --invited-by 1042", Clipboard.Read());
        Assert.Contains(Texts.Get("Panel.LeagueInviteProcessing"), Shown());
        Press("Button.Ok");
        Assert.Single(Shown(), Texts.Get("League.Invite.Sent"));
        server.Guests.Add("DAG");
        server.GiftsOwed = 1;
        Multiplayer.OnNewsCame.Raise(new(News.Gift));
        Pass(0.9);
        Assert.Equal(["BO", "CLEO", "DAG"], Shown().Intersect(server.Guests));
        Assert.DoesNotContain(Texts.Get("League.Invite.Sent"), Shown());
        Assert.Equal(GameScreen.LeagueInvite, Menu.CurrentGameScreen);
    }

    /// <summary>What the button of each team or league says on the page for joining; in brackets if it can't be pressed.</summary>
    static string[] Offers() => [.. Seen<UILeagueTeamEntry>(Menu.Element).Select(entry =>
        Seen<TextButton>(entry) is [var button] ? button.IsUsable ? button.Caption.Text : $"({button.Caption.Text})" : Seen<Caption>(entry)[^1].Text)];

    [Theory]
    [InlineData(false, "ASK TO JOIN", "ASK TO JOIN")]
    [InlineData(true, "Unlocks at level 3", "Unlocks at level 4")]
    public void ATeamOffersTheOneThingThatThereIsToDo(bool isSingle, string third, string fourth)
    {
        Begin(new(Now) { IsSingle = isSingle });
        Assert.Equal(["ASK TO JOIN", "Full", third, fourth], Offers());
        Press("League.Apply");
        Press("Button.Ok");
        var others = isSingle ? (third, fourth) : ("(ASK TO JOIN)", "(ASK TO JOIN)");
        Assert.StartsWith(Texts.Get("League.Checking", "9"), Offers()[0]);
        Assert.Equal(["Full", others.Item1, others.Item2], Offers()[1..]);
        Pass(600);
        Assert.Equal(["JOIN", "Full", third, fourth], Offers());
    }

    [Theory]
    [InlineData(false, "Button")]
    [InlineData(false, "Escape")]
    [InlineData(true, "")]
    public void WhatAMatchHasBroughtTheLeagueIsToldFirstAndGoesByItself(bool isSingle, string way)
    {
        Begin(new(Now) { Plays = -5, Team = 1, IsSingle = isSingle });
        Press("Button.Continue");
        Menu.OpenScreen(GameScreen.MainScreen);
        Pass(1);
        UIFeedbackController.Instance!.OpenFeedbackScreen(FeedbackScreen.ScoreReward,
            new MatchOutcome { LeaguePoints = 20, Points = 20, Before = LevelMark.Now, After = LevelMark.Now });
        Pass(3);
        // The 20 points bring the team to 50, or the player to 30 where everybody competes alone.
        Assert.Equal(["20", isSingle ? "30" : "50"], Seen<Label>(UIFeedbackController.Instance.Element).Select(label => label.Text).Intersect(["20", "30", "50"]));
        Assert.DoesNotContain(Texts.Get("Result.Gains"), Shown());
        if (way == "Button")
            Press("Button.Continue");
        else if (way == "Escape")
            PressBack();
        else
            Pass(3);
        Assert.Contains(Texts.Get("Result.Gains"), Shown());
    }

    /// <summary>
    /// Each row: hours until the matches start, the player's team, whether everybody competes alone, and the message and the button on the league's
    /// tab of the friends screen.
    /// </summary>
    [Theory]
    [InlineData(10, -1, false, "League.Call", "League.Open")]
    [InlineData(10, 1, true, "League.Welcome.Prewarm.1", "League.Open")]
    [InlineData(-5, -1, false, "League.NextTime", "League.Open")]
    [InlineData(-5, 1, true, "SinglePlayerLeague.Own", "League.Open")]
    [InlineData(-45, 1, false, "League.Welcome.Result.1", "League.Button.Ended")]
    public void TheScoresStandBesideTheFriendsInEachPhase(double plays, int team, bool isSingle, string news, string way)
    {
        Begin(new(Now) { Plays = plays, Team = team, IsSingle = isSingle });
        if (Shown().Contains(Texts.Get("Button.Continue")))
            Press("Button.Continue");
        Menu.OpenScreen(GameScreen.Clan);
        Pass(1);
        Click(Seen<UITabButton>(Menu.Element)[^1].Element);
        Pass(3);
        // The text may end with a time.
        Assert.Contains(Shown(), text => text.StartsWith(Texts.Get(news).Split('{')[0]));
        Assert.Contains("FENRIR", Shown());
        // Single players see their own score, others the scores of the teams.
        Assert.Contains(isSingle && plays < 0 ? "30" : "50", Shown());
        Press(way);
        Assert.Equal(plays < -40, Menu.CurrentGameScreen == GameScreen.Clan);
    }

    [Fact]
    public void ABadgeTellsOfNewsUntilTheyAreOpened()
    {
        (int Badge, bool IsSeen) Look() => Seen<UIButtonIndicatorLeagueNews>(Menu.Element) is [var badge] ? (badge.Count, true) : (0, false);
        Begin(new(Now) { Plays = -5 });
        Press("Button.Continue");
        Assert.False(Look().IsSeen);
        (Balancing.Instance.UrlNewsPage, Balancing.Instance.LeagueNewsId) = ("https://example.org/news", 4);
        void Reopen()
        {
            Menu.OpenScreen(GameScreen.MainScreen);
            Pass(1);
            Menu.OpenLeague();
            Pass(2);
        }
        Reopen();
        Assert.Equal((1, true), Look());
        Press("Link.News");
        Assert.Equal((0, true), Look());
        Reopen();
        Assert.Equal((0, true), Look());
    }

    static void PressCorner() =>
        Click((Button)Seen<Label>(Menu.Element).Single(label => label.Text == Texts.Get("Friends.Invite")).Parent!.Children[0]);

    [Fact]
    public void ShopAndTasksLeadToTheInvitationsAsLongAsThosePay()
    {
        Begin(new(Now));
        var tasks = PreOfferwallController.Instance!;
        // The player has just taken the free chest, so the main screen advertises inviting friends instead.
        Balancing.Instance.ValidateOffers = false;
        DailyRewardController.LastDailyRewardReceivedUtc = TimeController.GetServerOrLocalUtcTime();
        foreach (var lead in (Action[])[PressCorner, () => tasks.StartAction(PreOfferwallType.NativeShareEverywhere), () => IABController.Instance!.Purchase("skirmora.special.invite")])
        {
            Menu.OpenScreen(GameScreen.MainScreen);
            Pass(1);
            lead();
            Pass(1);
            Assert.Equal(GameScreen.LeagueInvite, Menu.CurrentGameScreen);
        }
        Assert.Equal(31, PreOfferwallController.GetRewardByType(PreOfferwallType.NativeShareEverywhere));
        server.Guests.AddRange(Enumerable.Range(1, 8).Select(number => $"BO{number}"));
        OfferController.CheckFinishedOffers();
        Pass(1);
        Assert.False(LeagueController.AreInvitesRewarded);
        Assert.DoesNotContain(tasks.GetOfferList(), task => task.Type == PreOfferwallType.NativeShareEverywhere);
    }

    [Fact]
    public void TheMainScreenTellsWhoGoesOnPlayingWhenThePlaceIsReady()
    {
        Begin(new(Now));
        Press("League.Apply");
        Press("Button.Ok");
        Menu.OpenScreen(GameScreen.MainScreen);
        Pass(1);
        var button = Seen<Label>(Menu.Element).Single(label => label.Text == Texts.Get("League.Title")).Parent!;
        (string, int) Look() => (Seen<Caption>(button)[^1].Text, Seen<UIButtonIndicator>(button).Single().Count);
        Assert.StartsWith(Texts.Get("League.Button.Checking", "9<"), Look().Item1);
        Pass(600);
        Assert.Equal((Texts.Get("League.Button.Ready"), 1), Look());
        ServerCommunicationController.Instance!.UpdateLeagueTeam();
        Pass(2);
        Assert.StartsWith(Texts.Get("League.Button.Prewarm", ""), Look().Item1);
        Assert.Equal(0, Look().Item2);
    }

    /// <summary>
    /// A window is still open when it becomes too late to join, and must close by itself. The first row's window opens when the player comes back to
    /// join, 11 minutes after applying to a team; the second row's opens as soon as the player applies.
    /// </summary>
    [Theory]
    [InlineData(11, "Button.Join", "Panel.LeagueJoinTeam")]
    [InlineData(0, "", "Panel.LeagueApplicationVerification")]
    public void NoOfferOutlivesTheTimeToJoin(int minutes, string button, string window)
    {
        Begin(new(Now) { Plays = 0.2 });
        Press("League.Apply");
        if (button != "")
        {
            Press("Button.Ok");
            Pass(60 * minutes);
            Press(button);
        }
        Assert.Contains(Texts.Get(window, "FENRIR"), Shown());
        Pass(720);
        Assert.Equal(GameScreen.LeagueProgression, Menu.CurrentGameScreen);
        Assert.DoesNotContain(Texts.Get(window, "FENRIR"), Shown());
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

    /// <summary>The server answers slowly, and the player moves on to another screen.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoHasGoneElsewhereIsNotCalledBack(bool isFull)
    {
        Begin(new(Now));
        LeagueController.StartJoinTeamPeriode(1);
        Menu.OpenScreen(GameScreen.MainScreen);
        Pass(1);
        server.IsFull = isFull;
        ServerCommunicationController.Instance!.UpdateLeagueTeam();
        Pass(2);
        Assert.Equal((isFull ? -1 : 1, GameScreen.MainScreen, false), (server.Team, Menu.CurrentGameScreen, UIFeedbackController.Instance!.IsAnyFeedbackScreenOpen));
    }

    [Fact]
    public void EscapeClosesAnExplanationAndNotThePageBelow()
    {
        Begin(new(Now) { Plays = -5, Team = 1 });
        Assert.Contains(Texts.Get("League.Welcome.Playing.1"), Shown());
        PressBack();
        Assert.Equal((GameScreen.LeagueProgression, false), (Menu.CurrentGameScreen, UIFeedbackController.Instance!.IsAnyFeedbackScreenOpen));
        PressBack();
        Pass(1);
        Assert.Equal(GameScreen.MainScreen, Menu.CurrentGameScreen);
    }

    [Fact]
    public void WhoHasJoinedAnotherTeamElsewhereIsToldSo()
    {
        Begin(new(Now));
        LeagueController.StartJoinTeamPeriode(1);
        Pass(600);
        server.Team = 2;
        ServerCommunicationController.Instance!.UpdateLeagueTeam();
        Pass(3);
        Assert.Contains(Texts.Get("Panel.LeagueJoinFailure.Elsewhere", "Heidrun"), Shown());
        Assert.Equal(GameScreen.LeagueJoin, Menu.CurrentGameScreen);
        Press("Button.Ok");
        Pass(2);
        Assert.Equal(GameScreen.LeagueInvite, Menu.CurrentGameScreen);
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
        // Once the server can be reached again, the game waits the full time for an answer. Until then, the page says that it is loading.
        server.Silence = "GET teams";
        Pass(16);
        ServerCommunicationController.OnServerReached.Raise();
        Pass(2);
        Assert.Contains(Texts.Get("Notice.Loading"), Shown());
    }
}
