using System.Text.Json.Nodes;
using MatchState = Skirmora.GameController.MatchState;
using State = Skirmora.UI.LogoAnimationCanvas.LogoAnimationState;

namespace Skirmora.Tests;

/// <summary>A player visits other servers, and comes home with all that they had and won there.</summary>
public sealed class HostileServerTests : PlayerTest
{
    static readonly Uri Home = new("ws://home.example:7777");

    /// <summary>The parts of the saved game that change when the player wins or receives something, plays a battle or opens a screen.</summary>
    static readonly string[] WonOrDone =
    [
        "PlayerData/Gold", "PlayerData/Rubies", "PlayerData/Globes", "PlayerData/XP", "PlayerData/Level", "HeroData/Heroes", "PlayerStatsData/",
        "UpgradeData/Vikings/ArmyUpgrades", "SkillCardsData/SkillCardInventory", "MissionData/", "WaitingGifts/", "FinishedOffers/", "PlayerOfferData/PlayerOffers",
        "Starts/", "LeagueExplanations/",
    ];

    readonly ServerBridge home = new();
    UtgardConnection? line;

    public HostileServerTests()
    {
        Arena.ReplaceMaps();
        DebugController.IsDebugBuild = false;
    }

    public override void Dispose()
    {
        base.Dispose();
        home.Dispose();
    }

    /// <summary>Starts the game with this server.</summary>
    void Go(Uri server, Func<WebRequest, WebAnswer> answer, string trick = "")
    {
        Boot(12);
        var rooms = new RoomService(() => 1000 + Time.Real);
        var files = Web.Fake!;
        Web.Fake = request => new Uri(request.Url).Authority == server.Authority ? answer(request) : files(request);
        Scenes.Lasting.Add(new SceneObject("rooms") { Components = { new Pulse(rooms) } });
        Multiplayer.Client.Regions = [new Region("eu", _ => line = new UtgardConnection(new LocalConnection(rooms, "1000"), trick)) { Address = server }];
        Pass(6);
    }

    sealed class Pulse(RoomService rooms) : Component, IFrame
    {
        void IFrame.Frame() => rooms.Update();
    }

    void GoHome()
    {
        Go(Home, home.Forward);
        Assert.True(ServerCommunicationController.Instance!.IsRegisteredOnServer);
    }

    /// <summary>Plays a battle for some seconds. False if it doesn't begin.</summary>
    static bool Fight(double seconds)
    {
        UIFeedbackController.Instance!.CloseAllFeedbackScreens();
        NetworkController.Instance!.StartBattle();
        for (var end = Time.Now + 60; Time.Now < end && GameController.Instance!.CurrentMatch != MatchState.Running;)
            Pass(0.5);
        if (GameController.Instance!.CurrentMatch != MatchState.Running)
            return false;
        Pass(seconds);
        return true;
    }

    /// <summary>What the player has, by name.</summary>
    static SortedDictionary<string, long> Count()
    {
        SaveController.Instance!.Save();
        var (owned, nation) = (new SortedDictionary<string, long>(), Player.Instance!.CurrentNation!);
        (owned["gold"], owned["rubies"], owned["globes"], owned["levels"]) = (CurrencyGold.Gold, CurrencyRuby.Rubies, CurrencyGlobe.Globes, Level.LevelOfAllRounds);
        (owned["leader"], owned["leads since"]) = (nation.GetCurrentHero()?.Id ?? 0, nation.HeroTimer.StartTime is { } start ? Json.Seconds(start) : 0);
        foreach (var hero in nation.Heroes.Values)
            owned[$"hero {hero.Id}"] = (int)hero.Ownership;
        foreach (var card in SkillCardController.Instance!.GetAllSkillDatas().Values.Where(card => card.Amount > 0))
            (owned[$"card {card.Id}"], owned[$"health of card {card.Id}"]) = (card.Amount, card.Health);
        // Gifts open by themselves.
        foreach (var gift in SaveController.Instance.CurrentSaveGame.Sections["WaitingGifts"].List("WaitingGifts") ?? [])
            if ((RewardType)gift.Int("type") is (RewardType.Gold or RewardType.Rubies or RewardType.Globes) and var currency)
                owned[$"{currency}".ToLowerInvariant()] += gift.Int("value");
        foreach (var goal in SaveController.Instance.CurrentSaveGame.Sections["MissionData"].List("BattleQuest") ?? [])
            owned[$"goal {goal.Text("id")}"] = goal.Int("value");
        return owned;
    }

    /// <summary>The whole saved game, each value with the path to it.</summary>
    static Dictionary<string, string> Write()
    {
        SaveController.Instance!.Save();
        var values = new Dictionary<string, string>();
        foreach (var (section, record) in SaveController.Instance.CurrentSaveGame.Sections)
            Add(section, record);
        return values;

        void Add(string path, JsonNode? value)
        {
            if (value is JsonObject members)
                foreach (var (name, member) in members)
                    Add($"{path}/{name}", member);
            else
                values[path] = value?.ToJsonString() ?? "";
        }
    }

    /// <summary>Looks at every screen of the menu.</summary>
    static void LookAround()
    {
        foreach (var screen in Enum.GetValues<GameScreen>().Where(Screens.Have))
        {
            UIFeedbackController.Instance!.CloseAllFeedbackScreens();
            MainUIController.Instance!.OpenScreen(screen);
            Pass(0.5);
        }
        MainUIController.Instance!.OpenScreen(GameScreen.MainScreen);
    }

    /// <summary>Plays at home, at another server as told, and at home again. Whatever the player has after the visit is still there then.</summary>
    void Visit(Uri server, Func<WebRequest, WebAnswer> answer, Action play)
    {
        GoHome();
        var (before, written) = (Count(), Write());
        App.Quit();
        Go(server, answer);
        play();
        var last = Count();
        Assert.NotNull(SaveGame.Read(SaveController.Instance!.CurrentSaveGame.Write()));
        App.Quit();
        Assert.Empty(Errors);

        GoHome();
        var now = Count();
        Assert.Empty(last.Except(now).Concat(now.Except(last)));
        var changed = Write().Except(written).Concat(written.Except(Write())).Select(value => value.Key);
        Assert.DoesNotContain(changed, path => !path.StartsWith($"Servers/{server.Authority}/") && !Array.Exists(WonOrDone, path.StartsWith));
        Assert.All(before, thing => Assert.True(now.GetValueOrDefault(thing.Key) >= thing.Value, $"{thing}, now {now.GetValueOrDefault(thing.Key)}"));
        SaveController.Instance!.Save();
        Pass(60);
        Assert.True(CloudSave.IsUpToDate);
        Assert.True(Fight(2));
        App.Quit();
    }

    /// <summary>Begins as a player with everything that a server could want.</summary>
    void BeginRich()
    {
        File.WriteAllText(Path.Combine(home.Folder, "messages.json"), """[{ "id": "1", "text": { "en": "Welcome home!" } }]""");
        File.WriteAllText(Path.Combine(home.Folder, "balancing.json"), """
            {
              "CompetitionType": "EnemiesAnnihilated", "CompetitionTarget": 500, "CompetitionStartUnixTimestamp": 1767225600, "CompetitionEndUnixTimestamp": 2147483647
            }
            """);
        home.Start();
        GoHome();
        SaveController.Instance!.EnableCloudSave(true);
        Assert.Equal(PlayerStatsType.EnemiesAnnihilated, CompetitionController.Instance!.CurrentCompetitionType);
        Player.Instance!.PlayerName = "OLE";
        CurrencyGold.AddGold(5000);
        Assert.True(Leadership.Summon(Player.Instance!.CurrentNation!.GetHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!, 3));
        App.Quit();
    }

    [Fact]
    public void WhateverAServerAnswersThePlayerComesHomeWithEverything()
    {
        BeginRich();
        using var utgard = new Utgard();
        for (var visit = 0; visit < ByHand.Read("UTGARD", 6); visit++)
            Visit(Utgard.Address, utgard.Answer, () =>
            {
                for (var time = 0; time < 8; time++)
                {
                    Utgard.AskEverything();
                    Pass(1.5);
                    UIFeedbackController.Instance!.CloseAllFeedbackScreens();
                }
                LookAround();
                Assert.True(Fight(5));
            });
        // Players only share their saved game with servers that they trust, and a key shares it, too.
        Assert.Equal(["GET /health", "GET /league", "GET /save", "PUT /save", "POST /key", "PUT /key", "DELETE /key"], utgard.Unasked);
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(0)]
    [InlineData(int.MaxValue)]
    public void WhateverNumbersAServerHasThePlayerComesHomeWithEverything(int extreme)
    {
        BeginRich();
        using var utgard = new Utgard();
        var numbers = Utgard.FindNumbers();
        foreach (var some in numbers.Chunk(ByHand.Read("NUMBERS", 40)))
        {
            utgard.Bent = (some, extreme);
            Visit(Utgard.Address, utgard.Answer, () =>
            {
                GoOnWithAccepted(utgard, utgard.Answer);
                // With some numbers, a round ends as soon as it begins.
                Fight(10);
                GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true);
                Pass(10);
                // With some numbers, a screen or a contest doesn't work there.
                Errors.Clear();
            });
        }
    }

    /// <summary>Starts the game again without the numbers that make it refuse the tuning file, if there are any.</summary>
    void GoOnWithAccepted(Utgard utgard, Func<WebRequest, WebAnswer> answer)
    {
        while (Lines.Find(line => line.StartsWith(Refusal)) is { } refusal)
        {
            Assert.True(utgard.GiveUp(refusal[Refusal.Length..]), refusal);
            App.Quit();
            Go(Utgard.Address, answer);
        }
    }

    /// <summary>A newcomer spends the first days on an honest server with extreme numbers. Whatever comes only once came as at home, or still comes there.</summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(0)]
    [InlineData(int.MaxValue)]
    public void WhatComesOnceInALifeIsTheSameOnAllServers(int extreme)
    {
        using var friends = new ServerBridge();
        using var utgard = new Utgard();
        home.Start();
        friends.Start();
        WebAnswer Answer(WebRequest request) => request.Url.Contains("balancing") ? utgard.Answer(request) : friends.Forward(request);
        string[]? usual = null;
        foreach (var some in Utgard.FindNumbers().Chunk(ByHand.Read("NUMBERS", 40)).Prepend([]))
        {
            MachineName = $"newcomer {some.FirstOrDefault()}";
            GoHome();
            (PlayerOfferController.Instance!.StarterPackageExpired, PlayerOfferController.DailyRewardRewardedDay) = (false, 0);
            App.Quit();

            utgard.Bent = (some, extreme);
            Go(Utgard.Address, Answer);
            GoOnWithAccepted(utgard, Answer);
            TakeWhatComesOnce();
            App.Quit();
            Errors.Clear();

            GoHome();
            TakeWhatComesOnce();
            var now = Count().Where(thing => !thing.Key.StartsWith("lead")).Select(thing => $"{thing.Key}: {thing.Value}")
                .Concat(from item in IABController.Instance!.DefaultIABItems
                        let sale = PlayerOfferController.Instance!.GetActiveSale(item.ProductID)
                        where sale != null
                        select $"{item.ProductID}: {sale.GetTimeLeft().TotalHours:0} hours left").ToArray();
            usual ??= now;
            Assert.True(usual.SequenceEqual(now), $"{string.Join(' ', some)}:\n{string.Join('\n', usual.Except(now))}\nbecame\n{string.Join('\n', now.Except(usual))}");
            App.Quit();
        }
    }

    /// <summary>Takes the gifts of the first days and the rewards for tasks, and reaches the levels at which sales begin.</summary>
    static void TakeWhatComesOnce()
    {
        WebPage.Fake = _ => { };
        for (var day = 0; day < 7; day++)
        {
            DailyRewardController.LastDailyRewardReceivedUtc = DateTime.UnixEpoch;
            PlayerOfferController.PlayerReceivedTodaysDailyReward();
        }
        PlayerOfferController.Instance!.CheckStartPackageOffer();
        foreach (var item in IABController.Instance!.DefaultIABItems.Where(item => item.SaleLevel > 0))
            Level.OnLevelUp.Raise(item.SaleLevel);
        FacebookController.Instance!.MakeKey(_ => { });
        PreOfferwallController.Instance!.StartAction(PreOfferwallType.ActivatePush);
        Pass(60);
    }

    /// <summary>The owner has tried out some numbers, and a round there pays as much XP as a server can give.</summary>
    [Fact]
    public void ARoundOnAnHonestServerWithOtherNumbersCountsAtHome()
    {
        BeginRich();
        using var friends = new ServerBridge();
        friends.Start();
        File.WriteAllText(Path.Combine(friends.Folder, "balancing.json"), """
            {
              "MaxActiveSkills": -1, "MaxSkillHealth": 50, "MaxPlayerLevel": 10, "PlayerLevelXpCurve": [[1, 10]],
              "UsePlayTime": true, "RoundTimeInSeconds": 20, "FixedBonusXpAtRoundFinished": 2147483647
            }
            """);
        Visit(new("ws://friends.example:7777"), friends.Forward, () =>
        {
            var (level, xp) = (Level.LevelOfAllRounds, Level.GetRequiredXp());
            Assert.True(Fight(5));
            for (var end = Time.Now + 60; Time.Now < end && GameController.Instance!.IsUnpaid | IsFighting();)
                Pass(0.5);
            Assert.InRange(Level.LevelOfAllRounds, level + 2, level + 10_000 / xp);
        });
    }

    /// <summary>The server says a hundred times what the player has said once, such as "strike with the sword".</summary>
    [Fact]
    public void OnlyThePlayerWearsOutTheirCards()
    {
        Go(Utgard.Address, _ => new(503, ""));
        Arena.Equip(ActiveSkillType.Sword, ActiveSkillType.Dragon);
        Assert.True(Fight(2));
        var (sword, army) = (SkillCardController.Instance!.GetCurrentActiveSkillData(ActiveSkillType.Sword)!, SwarmsController.Instance!.GetAllSwarmGroups().Single(army => army.IsMine()));
        line!.Listen();
        Assert.True(army.UseActiveSkill(ActiveSkillType.Sword));
        var health = sword.Health;
        for (var time = 0; time < 100; time++)
        {
            line.Repeat();
            Pass(0.5);
        }
        Assert.Equal(health, sword.Health);
    }

    public static TheoryData<string> Tricks => new(UtgardConnection.Tricks);

    [Theory]
    [MemberData(nameof(Tricks))]
    public void HoweverAServerKeepsPlayersFromBattlesThereAreBotsAndAWayHome(string trick)
    {
        Go(Utgard.Address, _ => new(503, ""), trick);
        NetworkController.Instance!.StartBattle();
        Pass(4);
        PressBack();
        Pass(3);
        Assert.Equal((GameScreen.MainScreen, State.Idle), (MainUIController.Instance!.CurrentGameScreen, LogoAnimationCanvas.Instance!.CurrentLogoAnimationState));

        NetworkController.Instance.StartBattle();
        // Other players' rooms can be without a battle, too, so the game first tries several.
        for (var end = Time.Now + (trick.EndsWith("nothing happens") ? 140 : 30); Time.Now < end && !IsFighting();)
            Pass(0.5);
        Assert.True(IsFighting());
    }

    static bool IsFighting() => GameController.Instance!.CurrentMatch == MatchState.Running && SwarmsController.Instance!.GetAllSwarmGroups().Count > 1;

    const string Refusal = "The tuning file can't be used: ";
}
