namespace Skirmora.Tests;

/// <summary>What the game shows at the start: the daily gifts of the first week, and the offer to get back a hero whose time has run out.</summary>
public sealed class GiftTests : PlayerTest
{
    static readonly DateTime Today = DateTime.UtcNow.Date.AddHours(12);

    static UIFeedbackController Panels => UIFeedbackController.Instance!;
    static ActiveSkillData Card => SkillCardController.Instance!.GetSkillDataById(1040);
    static Hero Voodoo => Player.Instance!.GetNationHeroByID((int)Hero.HeroIds.Vikings_Voodoo)!;

    void StartAt(double hours)
    {
        Boot(12);
        Time.UtcClock = () => Today.AddHours(hours).AddSeconds(Time.Now);
    }

    [Fact]
    public void OnEachOfSevenDaysAGiftWaitsOnceAndTheLastIsAHero()
    {
        var seen = "";
        StartAt(0);
        Settings.SetInt("DailyRewardRewardedDay", 0);
        // The program starts twice a day: at noon, when there is a gift, and just before midnight, when there must be no second one.
        for (var start = 0; start < 16; start++)
        {
            if (start > 0)
                StartAt(start / 2 * 24 + start % 2 * 11.9);
            Pass(1);
            var (gold, rubies) = (CurrencyGold.Gold, CurrencyRuby.Rubies);
            Pass(5);
            var hasGift = Panels.CurrentFeedbackScreen == FeedbackScreen.DailyReward;
            seen += hasGift ? $"{CurrencyGold.Gold - gold}+{CurrencyRuby.Rubies - rubies} " : "- ";
            // Simulates a crash while the gift is shown: what was saved so far is on the disk, and nothing more is saved on exit.
            Settings.Flush();
        }
        Assert.StartsWith("0+50 - 500+0 - 0+100 - 1000+0 - 0+75 - 0+150 - ", seen);
        Assert.EndsWith(" - - -", seen.TrimEnd());
        Assert.True(Player.Instance!.GetNationHeroByID((int)Hero.HeroIds.Vikings_Teleporter)!.IapUnlocked);
        Assert.False(Panels.OpenFeedbackScreen(FeedbackScreen.DailyReward));
    }

    [Fact]
    public void WhoHasTheHeroOfTheLastDayGetsWhatHeCosts()
    {
        StartAt(0);
        Settings.SetInt("DailyRewardRewardedDay", 6);
        Pass(1);
        Player.Instance!.GetNationHeroByID((int)Hero.HeroIds.Vikings_Teleporter)!.UnlockHero(wasIAB: true);
        var rubies = CurrencyRuby.Rubies;
        Pass(5);
        Assert.Equal((FeedbackScreen.DailyReward, rubies + 50), (Panels.CurrentFeedbackScreen, CurrencyRuby.Rubies));
        Assert.Contains(Seen<Label>(Panels.Element), label => label.Text == Texts.Get("DailyReward.Owned", "Freya"));
        PressBack();
        Pass(1);
        Assert.Equal(GameScreen.MainScreen, MainUIController.Instance!.CurrentGameScreen);
    }

    /// <summary>
    /// The last run ended before a new level was announced. Now the program stays open for three days. Each day's gift is shown first, and the new
    /// level later.
    /// </summary>
    [Fact]
    public void AStartAndANewDayBringOneWindowAndTheNewsOfALevelWait()
    {
        StartAt(0);
        Settings.SetInt("DailyRewardRewardedDay", 0);
        Settings.SetInt("KnownLevel", 11);
        for (var day = 0; day < 3; day++)
        {
            var noon = Today.AddDays(day);
            Time.UtcClock = () => noon.AddSeconds(Time.Now);
            Pass(6);
            Assert.Equal((FeedbackScreen.DailyReward, day + 1), (Panels.CurrentFeedbackScreen, PlayerOfferController.DailyRewardRewardedDay));
            PressBack();
            Pass(5);
            Assert.False(Panels.IsAnyFeedbackScreenOpen);
        }
        MainUIController.Instance!.OpenScreen(GameScreen.Options);
        Pass(1);
        MainUIController.Instance.OpenScreen(GameScreen.MainScreen);
        // Any later, the window would take the press that the player means for the next button.
        Pass(0.2);
        Assert.True(Panels.Find<UILevelUpNation>().IsOn);
    }

    [Fact]
    public void TheGiftOfTheDayDoesntTakeTheFirstPress()
    {
        StartAt(0);
        Settings.SetInt("DailyRewardRewardedDay", 0);
        Pass(3.5);
        Assert.False(Panels.IsAnyFeedbackScreenOpen);
        Pass(3);
        Assert.Equal(FeedbackScreen.DailyReward, Panels.CurrentFeedbackScreen);
    }

    /// <summary>A player who alternates between two machines is asked at each start which game to continue.</summary>
    [Fact]
    public void TheGiftOfTheDayFollowsTheQuestionWhichGameToGoOnWith()
    {
        StartAt(0);
        Settings.SetInt("DailyRewardRewardedDay", 0);
        Settings.SetInt("KnownLevel", 11);
        Pass(1);
        SaveController.Instance!.Save();
        var other = Json.Parse(SaveController.Instance.CurrentSaveGame.Write(), out _)!.AsObject();
        other["PlayTime"] = TimeSpan.FromHours(30).Ticks;
        SaveController.Instance.LoadCloudSave(SaveGame.Read(Json.Write(other))!);
        Pass(6);
        Assert.Equal(FeedbackScreen.OverrideWithCloudSave, Panels.CurrentFeedbackScreen);
        Click(Seen<TextButton>(Panels.Element).Single(button => button.Caption.Text == Texts.Get("Button.KeepThis")));
        Pass(6);
        Assert.Equal(FeedbackScreen.DailyReward, Panels.CurrentFeedbackScreen);
        PressBack();
        Pass(6);
        Assert.False(Panels.IsAnyFeedbackScreenOpen);
    }

    /// <summary>In the first moments after a start, no server has sent its time yet, so the game relies on the machine's clock, which is wrong.</summary>
    [Theory]
    [InlineData(-24)]
    [InlineData(24)]
    public void AMachineWithAWrongClockEndsAndRenewsNothingBeforeTheServerIsHeard(int hours)
    {
        for (var start = 0; start < 2; start++)
        {
            StartAt(hours);
            DebugController.IsDebugBuild = false;
            if (start == 0)
                Settings.SetInt("DailyRewardRewardedDay", 0);
            Reach((_, _) => new(200, """{ "data": {} }""") { Headers = new Dictionary<string, string> { ["date"] = $"{Today:r}" } });
            if (start > 0)
                continue;
            Assert.True(PlayerOfferController.PlayerReceivedTodaysDailyReward());
            PlayerOfferController.Instance!.AddNewSale("skirmora.ruby.480.sale", TimeController.GetServerOrLocalUtcTime().AddHours(5));
            HeroTimer.OnHeroTimerEnded.Raise(Voodoo.Id);
            CurrencyGold.AddGold(1000);
            UpgradeController.Instance!.StartUpgrade(UpgradeController.Instance.GetRandomBuyableUpgrade()!.ID);
            Assert.True(UpgradeController.Instance.IsUpgrading);
            Card.StartSkillUpgrade();
            SaveController.Instance!.Save();
        }
        Assert.Equal((false, true, true),
            (PlayerOfferController.IsDailyRewardAvailable, PlayerOfferController.Instance!.IsAnySaleActive, SpecialOfferController.IsSpecialOfferActive));
        Assert.Equal((true, true), (UpgradeController.Instance!.IsUpgrading, Card.IsUpgrading));
    }

    [Fact]
    public void AGiftOfThisDayIsNotGivenOnceMoreOnAnotherMachine()
    {
        StartAt(0);
        Settings.SetInt("DailyRewardRewardedDay", 0);
        Pass(1);
        Assert.True(PlayerOfferController.PlayerReceivedTodaysDailyReward());
        var record = SaveGame.Read(SaveController.Instance!.CurrentSaveGame.Write())!;
        Settings.Delete("LastDailyRewardReceivedUtc");
        Assert.True(PlayerOfferController.IsDailyRewardAvailable);
        SaveController.Instance.LoadSave(record, isOverride: true);
        Assert.Equal((1, false), (PlayerOfferController.DailyRewardRewardedDay, PlayerOfferController.IsDailyRewardAvailable));
    }

    [Fact]
    public void WhoSetsAClockBackHasAHerosOfferNoLonger()
    {
        StartAt(0);
        Pass(5);
        Balancing.Instance.HeroOfferFixedDiscount = new(RewardType.Gold, 5000);
        HeroTimer.OnHeroTimerEnded.Raise(Voodoo.Id);
        SaveController.Instance!.Save();
        StartAt(-72);
        Pass(5);
        Assert.InRange(SpecialOfferController.ActiveSpecialOffer!.TimeLeft.TotalHours, 5.9, 6);
        Assert.Equal((RewardType.Gold, 5000), (SpecialOfferController.ActiveSpecialOffer.Currency.RewardType, SpecialOfferController.ActiveSpecialOffer.Currency.RewardValue));
    }

    /// <summary>
    /// On a slow connection, the tuning file may arrive long after the start, and only then say that the player isn't allowed to play. A server that
    /// is gone keeps nobody out.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoMayNotPlayHearsOfItWheneverThatIsKnown(bool isTooOld)
    {
        StartAt(0);
        var server = new LoneServer();
        Scenes.Lasting.Add(new SceneObject("server") { Components = { server } });
        Multiplayer.Client.Regions = [new Region("here", server.Cable.Connect)];
        Pass(20);
        Settings.SetText(NetworkController.BestRegionKey, "moon");
        Assert.False(Panels.IsAnyFeedbackScreenOpen);
        (Balancing.Instance.ForceUpdate, Balancing.Instance.AreNonEuropeUserBlocked) = (isTooOld, !isTooOld);
        Pass(1.5);
        PressBack();
        Assert.Equal((isTooOld, !isTooOld), (Panels.Find<UIForceUpdate>().IsOn, Panels.Find<UIRegionLock>().IsOn));
        server.Cable.IsCut = true;
        Pass(25);
        Assert.False(Panels.Find<UIForceUpdate>().IsOn);
    }

    /// <param name="then">What happens to the offer.</param>
    [Theory]
    [InlineData("bought", 50, true)]
    [InlineData("bought", 49, false)]
    [InlineData("let go", 50, false)]
    [InlineData("too late", 50, false)]
    public void AHeroWhoseTimeIsUpIsOfferedOnceOnTheWayIntoABattle(string then, int rubies, bool isBought)
    {
        StartAt(0);
        Pass(5);
        CurrencyRuby.ResetRubies();
        CurrencyRuby.AddRubies(rubies);
        HeroTimer.OnHeroTimerEnded.Raise(Voodoo.Id);
        HeroTimer.OnHeroTimerEnded.Raise((int)Hero.HeroIds.Vikings_Bjoern);
        Assert.Equal("skirmora.pack.voodoo", SpecialOfferController.ActiveSpecialOffer?.Reward.Payload);

        // The offer survives a restart, but is only shown when the player goes into battle.
        SaveController.Instance!.Save();
        StartAt(then == "too late" ? 7 : 1);
        Pass(5);
        Assert.False(Panels.IsAnyFeedbackScreenOpen);
        MainUIController.Instance!.CheckAndStartBattle();
        Pass(1);
        Assert.Equal(then != "too late", Panels.Find<UISpecialOfferAnouncer>().IsOn);
        if (then == "bought")
            Click(Seen<PriceTag>(Panels.Find<UISpecialOfferAnouncer>().Element).Single().Element);
        Panels.CloseAllFeedbackScreens();

        Assert.Equal((isBought, isBought ? 0 : rubies), (Voodoo.IapUnlocked, CurrencyRuby.Rubies));
        Assert.Equal(!isBought && then != "too late", SpecialOfferController.IsSpecialOfferActive);
        Assert.False(SpecialOfferController.CheckToShowSpecialOfferAnnouncer());
    }
}
