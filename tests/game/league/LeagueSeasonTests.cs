using Skirmora.Server.Tests;

namespace Skirmora.Tests;

/// <summary>A season on a real server, from the first look at the league to the prize.</summary>
public sealed class LeagueSeasonTests : PlayerTest
{
    const string Address = "ws://localhost:1";

    /// <summary>How many seconds the test waits at most for the season's next phase.</summary>
    const int LongestPhase = 900;

    readonly string home = Directory.CreateTempSubdirectory("skirmora-").FullName;

    /// <summary>Advances with the game's time.</summary>
    readonly Calendar calendar = new();

    readonly HttpClient http = new();
    RealServer? server;

    /// <summary>
    /// How many more requests about points and gold are answered. At the next one, game and server die; IsHeard says whether the server still handles it.
    /// </summary>
    (int Left, bool IsHeard)? death;

    /// <summary>The hotel that answers in the server's place; null if the player is at home.</summary>
    Hotel? hotel;

    public override void Dispose()
    {
        StopServer();
        http.Dispose();
        base.Dispose();
        Directory.Delete(home, recursive: true);
    }

    Dictionary<string, string> Date => new() { ["date"] = calendar.Now.ToString("r") };

    void StartServer() => server = Task.Run(() => RealServer.Start(home, () => Time.Now, season: "3m+11m+1m", time: calendar, isPatient: true)).GetAwaiter().GetResult();

    void StopServer() => Task.Run(async () => await (server?.DisposeAsync() ?? default)).GetAwaiter().GetResult();

    void StartGame()
    {
        Start();
        Player.Instance!.PlayerName = "OLE";
        LeagueController.LeagueOnlineModeIntroduced = LeagueController.LeagueSinglePlayerModeIntroduced = true;
        Reach((_, _) => new(503, """{ "data": {} }""") { Headers = Date }, Address);
        var others = Web.Fake!;
        Web.Fake = request => request.Url.StartsWith("http://localhost:1/") ? Forward(request) : others(request);
        Live(35);
        Assert.True(LeagueController.IsAvailable);
    }

    /// <summary>Passes a request to the server, whose address changes with each restart. Once the server has died, no answers arrive.</summary>
    WebAnswer Forward(WebRequest request)
    {
        if (death is not { } when || !(request.Url.Contains("/score") || request.Url.Contains("/offer")))
            return Deliver(request);
        death = when with { Left = when.Left - 1 };
        if (when.Left > 0 || when is { Left: 0, IsHeard: true })
        {
            var answer = Deliver(request);
            if (when.Left > 0)
                return answer;
        }
        return new(0, "");
    }

    WebAnswer Deliver(WebRequest request) => hotel?.Answer() ?? ServerBridge.Ask(http, server!.Address, request) with { Headers = Date };

    /// <summary>Lets time pass for game and server. The player closes every window within a second.</summary>
    void Live(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            UIFeedbackController.Instance?.CloseAllFeedbackScreens();
            for (var end = Time.Now + 1; Time.Now < end - Time.Step / 2 && death is not { Left: < 0 };)
                App.Frame();
            calendar.Now += TimeSpan.FromSeconds(1);
            if (death is { Left: < 0 })
                KillAll();
        }
    }

    void LiveUntil(Phase phase)
    {
        for (var seconds = 0; LeagueController.GetCurrentLeagueState() != phase; seconds++)
        {
            Assert.True(seconds < LongestPhase, $"{phase} never comes.");
            Live(1);
        }
    }

    static void Play()
    {
        // A match only counts for the league if the player is online.
        Multiplayer.Client.IsOffline = false;
        GameController.Instance!.RestartGame();
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        SwarmGroupController.OnPlayerKilled.Raise(50, Multiplayer.Client.LocalPlayer.Actor, false, SwarmLogic.SwarmController.HitByType.None);
        GameController.Instance.GamePoints = 400;
        GameController.Instance.EndMatch();
        MainUIController.Instance!.OpenScreen(GameScreen.Upgrades, GameScreen.TreasureChamber, true);
    }

    /// <summary>Joins the first team, plays a match, and waits until the season ends. Returns the points and the gold.</summary>
    /// <param name="isInHotel">Whether the player has to log in to the hotel's Wi-Fi again just before the end of the match.</param>
    /// <param name="end">
    /// When to kill the game and the server; null for never. 0 to 4 are seconds after the match. 5 is the end of the season, 6 a second later, and so on.
    /// </param>
    /// <param name="lastRequest">Kills them at one of the requests after the match instead; see <see cref="death"/>.</param>
    (int Points, int Gold) PlaySeason(int? end, (int Left, bool IsHeard)? lastRequest = null, bool isInHotel = false)
    {
        LiveUntil(Phase.Joining);
        MainUIController.Instance!.OpenLeague();
        LeagueController.ApplyForTeam(1);
        Live(50);
        ServerCommunicationController.Instance!.UpdateLeagueTeam();
        LiveUntil(Phase.Playing);
        var gold = CurrencyGold.Gold;
        death = lastRequest;
        hotel = isInHotel ? new() : null;
        Play();
        for (var second = 0; second < 5; second++)
        {
            if (second == end)
                KillAll();
            Live(1);
        }
        hotel = null;
        var points = 0;
        for (var seconds = 0; LeagueController.GetCurrentLeagueState() == Phase.Playing; seconds++)
        {
            Assert.True(seconds < LongestPhase, "The season never ends.");
            points = Math.Max(points, LeagueController.TeamPlayerScore);
            Live(1);
        }
        for (var second = 0; second < 30; second++)
        {
            if (second + 5 == end)
                KillAll();
            Live(1);
        }
        return (points, CurrencyGold.Gold - gold);
    }

    void KillAll()
    {
        death = null;
        StopServer();
        StartServer();
        StartGame();
    }

    [Fact]
    public void WhateverEndsInBetweenNothingIsLostOrCountedTwice()
    {
        StartServer();
        StartGame();
        // Seasons for teams and for single players take turns.
        var (team, single) = (PlaySeason(null), PlaySeason(null));
        // The match itself pays 200 gold, the rest is the season's prize.
        Assert.Equal(((400, 1700), (1, 3200)), (team, single));
        for (var second = 0; second < 15; second += 2)
        {
            Assert.Equal((second, team), (second, PlaySeason(second)));
            Assert.Equal((second, single), (second, PlaySeason(second)));
        }
    }

    [Fact]
    public void AHotelsLoginPageTakesNoPoints()
    {
        StartServer();
        StartGame();
        Assert.Equal((400, 1700), PlaySeason(null, isInHotel: true));
    }

    [Fact]
    public void WhicheverRequestIsTheLastOneNothingIsLostOrCountedTwice()
    {
        StartServer();
        StartGame();
        var died = 0;
        for (var request = 0; died == 2 * request; request++)
            foreach (var isHeard in (bool[])[false, true])
            {
                var brought = PlaySeason(null, (request, isHeard));
                Assert.Equal((request, isHeard, Balancing.Instance.IsSinglePlayerLeagueActive ? (1, 3200) : (400, 1700)), (request, isHeard, brought));
                died += death == null ? 1 : 0;
            }
        // There are at least three requests: for sending the points, getting the gold and confirming it. Game and server were killed twice at each.
        Assert.InRange(died, 6, 20);
    }
}
