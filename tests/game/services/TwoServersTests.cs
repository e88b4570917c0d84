namespace Skirmora.Tests;

/// <summary>
/// A player has friends on two servers and alternates between them, at a PC and at a laptop. Each server has its own clock, competition, league and message.
/// </summary>
public sealed class TwoServersTests : PlayerTest
{
    const int Gift = 100;

    static readonly string[] Sales = ["skirmora.ruby.480.sale", "skirmora.ruby.1040.sale"];

    static readonly DateTime FirstEvening = new(2031, 5, 12, 18, 0, 0, DateTimeKind.Utc);

    readonly Town home, friends;

    /// <summary>How many hours have passed since the first evening.</summary>
    int hours;

    public TwoServersTests()
    {
        DebugController.IsDebugBuild = false;
        (home, friends) = (new(this, "ws://home.example:7777", 0), new(this, "ws://friends.example:7777", 5 * 24));
    }

    DateTime Now => FirstEvening.AddHours(hours).AddSeconds(Time.Now);

    public override void Dispose()
    {
        base.Dispose();
        home.Dispose();
        friends.Dispose();
    }

    /// <summary>An honest server, and what the player has there.</summary>
    /// <param name="error">How many hours its clock is fast.</param>
    sealed class Town(TwoServersTests test, string address, int error) : TimeProvider, IDisposable
    {
        ServerBridge? bridge;

        public string Address => address;

        /// <summary>With this key, the laptop plays as the same player.</summary>
        public string Key { get; set; } = "";

        /// <summary>The player's records from here when they left.</summary>
        public string Left { get; set; } = "";

        public override DateTimeOffset GetUtcNow() => test.Now.AddHours(error);

        public void Open()
        {
            bridge = new() { Clock = this };
            File.WriteAllText(Path.Combine(bridge.Folder, "messages.json"), $$"""[{ "id": "1", "text": { "en": "Welcome!" }, "data": { "GiftGold": "{{Gift}}" } }]""");
            File.WriteAllText(Path.Combine(bridge.Folder, "balancing.json"), $$"""
                {
                  "CompetitionType": "TotalCollectedGold", "CompetitionTarget": 100,
                  "CompetitionStartUnixTimestamp": {{GetUtcNow().AddHours(-1).ToUnixTimeSeconds()}}, "CompetitionEndUnixTimestamp": {{GetUtcNow().AddDays(5).ToUnixTimeSeconds()}}
                }
                """);
            bridge.Start();
        }

        public WebAnswer Answer(WebRequest request) => bridge!.Forward(request);

        public void Dispose() => bridge?.Dispose();
    }

    /// <summary>Starts the game. At home, the PC is on the same network as the player's server, and knows it by another address.</summary>
    void Begin(string machine, Town town)
    {
        MachineName = machine;
        Boot(12);
        Time.UtcClock = () => Now.AddHours(machine == "PC" ? 0 : 7);
        Reach(town.Answer, machine == "PC" && town == home ? "ws://home.lan:7777" : town.Address);
        Live(20);
        if (machine == "PC" || town.Key == "" || FacebookController.Instance!.IsLoggedInFacebook)
            return;
        FacebookController.Instance.TakeKey(town.Key, isTaken => Assert.True(isTaken));
        Live(20);
    }

    /// <summary>Closes all windows. If the player is asked which saved game to keep, it is the one from the server.</summary>
    static void Live(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            Pass(1);
            if (SaveController.Instance!.OfferedSaveGame != null)
                SaveController.Instance.OverrideLocalSaveWithCloud(true);
            UIFeedbackController.Instance!.CloseAllFeedbackScreens();
        }
    }

    void End(Town town)
    {
        SaveController.Instance!.Save();
        Live(70);
        town.Left = Here();
        Assert.True(CloudSave.IsUpToDate);
        App.Quit();
        hours += 3;
    }

    /// <summary>The player's records from the present server.</summary>
    static string Here()
    {
        SaveController.Instance!.Save();
        return Json.Write(SaveController.Instance.CurrentSaveGame.Sections["Servers"]!.First().Value!);
    }

    /// <summary>Everything that the player owns, wherever they are.</summary>
    string Describe()
    {
        var (leader, sales) = (Player.Instance!.CurrentNation!.GetCurrentHero(), PlayerOfferController.Instance!);
        return $"{CurrencyGold.Gold} gold, {leader?.Id} leads, the league is {(LeagueController.LeagueOnlineModeIntroduced ? "known" : "new")}, {string.Join(' ', Sales.Where(sale => sales.GetActiveSale(sale) is { HasEnded: false }))}";
    }

    /// <summary>The player does on one server what they have already done on the other, and the other way round.</summary>
    [Fact]
    public void AtEachReturnEverythingIsAsThePlayerHasLeftIt()
    {
        foreach (var (town, team, sale) in (ReadOnlySpan<(Town, int, string)>)[(home, 2, Sales[0]), (friends, 3, Sales[1])])
        {
            town.Open();
            Begin("PC", town);
            SaveController.Instance!.EnableCloudSave(true);
            FacebookController.Instance!.MakeKey(key => town.Key = key);
            LeagueController.ApplyForTeam(team);
            PlayerStats.Instance!.AddCollectedGold(40);
            PlayerOfferController.Instance!.AddNewSale(sale, TimeController.GetServerOrLocalUtcTime().AddDays(2));
            if (town == home)
            {
                LeagueController.LeagueOnlineModeIntroduced = true;
                Assert.True(Leadership.Summon(Player.Instance!.CurrentNation!.GetHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!, 1));
            }
            End(town);
        }
        foreach (var (machine, town, deed) in (ReadOnlySpan<(string, Town, Action)>)
        [
            ("PC", home, () => PlayerStats.Instance!.AddCollectedGold(20)),
            ("laptop", home, () => CompetitionController.Instance!.Enter("ole@example.org", "#vikings", isKept => Assert.True(isKept))),
            ("laptop", friends, () => LeagueController.SetInviteSlotState(LeagueController.InviteState.Checking, 0)),
            ("laptop", home, () => { }),
            ("PC", friends, () => { }),
            ("PC", home, () => Assert.True(CompetitionController.Instance!.HasEntered)),
        ])
        {
            Begin(machine, town);
            Assert.Equal(town.Left, Here());
            Assert.Equal($"{2000 + 1000 + 2 * Gift} gold, {(int)Hero.HeroIds.Vikings_Bjoern} leads, the league is known, {string.Join(' ', Sales)}", Describe());
            deed();
            End(town);
        }
    }
}
