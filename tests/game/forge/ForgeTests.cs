using Reason = Skirmora.UpgradeSystem.UpgradeOffer.Reason;

namespace Skirmora.Tests;

/// <summary>What the player buys in the forge, for how long, and for how much.</summary>
public sealed class ForgeTests : PlayerTest
{
    /// <summary>An upgrade with three levels, which cost 150, 400 and 1200 gold, or 5, 8 and 24 rubies.</summary>
    const int Axes = 1000;

    /// <summary>An upgrade that can only be bought after axes and shields.</summary>
    const int Goat = 1002;

    const int Shields = 1001, Dragon = 1005;

    static readonly DateTime Noon = new(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    static UpgradeController Forge => UpgradeController.Instance!;

    static ArmyUpgrade Find(int id) => Forge.GetUpgradeByID(id)!;

    static string LevelsOf(int id) => string.Join(' ', Find(id).GetSubUpgradeList().Select(level => level.UpgradeState));

    static (int, int) Purses => (CurrencyGold.Gold, CurrencyRuby.Rubies);

    void Begin(int gold = 10_000, int rubies = 1_000)
    {
        Start(10);
        Fill(gold, rubies);
        Time.UtcClock = () => Noon;
    }

    static void Fill(int gold, int rubies)
    {
        CurrencyGold.ResetGold();
        CurrencyGold.AddGold(gold);
        CurrencyRuby.ResetRubies();
        CurrencyRuby.AddRubies(rubies);
    }

    /// <summary>Makes the player own this many finished levels, paid in gold.</summary>
    static void Forged(int id, int levels)
    {
        for (; levels > 0; levels--)
        {
            Forge.StartUpgrade(id);
            FinishWork();
        }
    }

    static void FinishWork()
    {
        var later = Time.Utc.AddDays(2);
        Time.UtcClock = () => later;
        Pass(1.1);
        Assert.Null(Forge.CurrentUpgrade);
    }

    static void Prepare(Reason state)
    {
        switch (state)
        {
            case Reason.SmithIsBusy: Forge.StartUpgrade(Shields); break;
            case Reason.UnderWay: Forge.StartUpgrade(Axes); break;
            case Reason.Rented: Forged(Axes, 3); break;
            case Reason.Owned:
                for (var level = 0; level < 3; level++)
                    Forge.SkipUpgrade(Axes);
                break;
        }
    }

    // Each button in each state: what it costs, and the upgrade's levels after a press.
    [Theory]
    [InlineData(Reason.ForSale, Axes, "gold", 150, "Upgrading Open Open")]
    [InlineData(Reason.ForSale, Axes, "rubies", 5, "Premium Open Open")]
    [InlineData(Reason.ForSale, Axes, "film", 150, "Rented Open Open")]
    [InlineData(Reason.UnderWay, Axes, "gold", 0, "Upgrading Open Open")]
    [InlineData(Reason.UnderWay, Axes, "rubies", 5, "Premium Open Open")]
    [InlineData(Reason.SmithIsBusy, Axes, "gold", 0, "Open Open Open")]
    [InlineData(Reason.SmithIsBusy, Axes, "rubies", 0, "Open Open Open")]
    [InlineData(Reason.SmithIsBusy, Axes, "film", 150, "Rented Open Open")]
    [InlineData(Reason.Rented, Axes, "gold", 0, "Rented Rented Rented")]
    [InlineData(Reason.Rented, Axes, "rubies", 24, "Rented Rented Premium")]
    [InlineData(Reason.Owned, Axes, "gold", 0, "Premium Premium Premium")]
    [InlineData(Reason.Owned, Axes, "rubies", 0, "Premium Premium Premium")]
    [InlineData(Reason.NeedsAnother, Goat, "gold", 0, "Open Open")]
    [InlineData(Reason.NeedsAnother, Goat, "rubies", 0, "Open Open")]
    [InlineData(Reason.Locked, Dragon, "gold", 0, "Locked Locked")]
    [InlineData(Reason.Locked, Dragon, "rubies", 0, "Locked Locked")]
    public void EachButtonInEachState(Reason state, int id, string button, int price, string levels)
    {
        foreach (var lacking in price > 0 ? (int[])[1, 0] : [0])
        {
            Begin();
            Forge.ResetAllUpgrades();
            Prepare(state);
            Assert.Equal(state, Forge.GetOffer(Find(id)).Why);
            var before = LevelsOf(id);
            Fill(gold: button == "rubies" ? 0 : price - lacking, rubies: button == "rubies" ? price - lacking : 0);
            if (button == "gold")
                Forge.StartUpgrade(id);
            else if (button == "film")
                Forge.RentUpgrade(Find(id));
            else
                Forge.SkipUpgrade(id);
            // Without enough money, nothing changes.
            Assert.Equal(lacking > 0 ? before : levels, LevelsOf(id));
            Assert.Equal(lacking > 0 ? price - lacking : 0, CurrencyGold.Gold + CurrencyRuby.Rubies);
            if (state == Reason.SmithIsBusy)
                Assert.Equal(Shields, Forge.CurrentUpgrade?.ID);
        }
    }

    [Fact]
    public void AMachineThatStopsDirectlyAfterAPurchaseLosesNeitherGoldNorUpgrade()
    {
        Begin(gold: 150);
        var file = Path.Combine(Folder, "settings.json");
        Forge.StartUpgrade(Axes);
        var written = File.ReadAllText(file);
        App.Restart();
        File.WriteAllText(file, written);
        Start(10);
        Assert.Equal((0, Axes), (CurrencyGold.Gold, Forge.CurrentUpgrade?.ID));
    }

    [Fact]
    public void TheSmithWorksOnWhileTheProgramIsClosed()
    {
        Begin();
        Forge.StartUpgrade(Axes);
        var work = Find(Axes).GetUpgradeDuration();
        Time.UtcClock = () => Noon.AddSeconds(work / 2);
        Pass(1.1);
        Assert.Equal(0.5f, Forge.GetProgress(), 2);

        Start(10);
        Time.UtcClock = () => Noon.AddSeconds(work - 2);
        Pass(1.1);
        Assert.Equal((Axes, "Upgrading Open Open"), (Forge.CurrentUpgrade?.ID, LevelsOf(Axes)));
        Time.UtcClock = () => Noon.AddSeconds(work);
        Pass(1.1);
        Assert.Equal((null, "Rented Open Open"), (Forge.CurrentUpgrade?.ID, LevelsOf(Axes)));
        Assert.Equal(1.02f, Forge.GetActiveArmyUpgradEffects().Attack, 4);
    }

    [Fact]
    public void AClockThatIsSetBackHoldsTheSmithUpNoLongerThanHisWorkTakes()
    {
        Begin();
        Forge.StartUpgrade(Axes);
        Time.UtcClock = () => Noon.AddYears(-1);
        Pass(1.1);
        Assert.Equal(TimeSpan.FromSeconds(Find(Axes).GetUpgradeDuration()), Forge.GetTimeLeft());
    }

    [Theory]
    [InlineData(0, "Open Open Open")]
    [InlineData(1, "Premium Open Open")] // Levels bought with rubies are permanent.
    public void WhenTheLastLevelIsPaidInGoldAllThatGoldHasPaidEndsWithTheNextBattle(int paidInRubies, string left)
    {
        Begin();
        for (var level = 0; level < paidInRubies; level++)
            Forge.SkipUpgrade(Axes);
        Forged(Axes, 2 - paidInRubies);
        GameController.OnMatchEnded.Raise();
        Assert.Equal(2, Find(Axes).GetSubUpgradesCount());

        Forged(Axes, 1);
        Assert.Equal(1.08f, Forge.GetActiveArmyUpgradEffects().Attack, 4);
        GameState.Instance!.CurrentPlayMode = GameState.PlayMode.Training;
        GameController.OnMatchEnded.Raise();
        Assert.Equal(UpgradeState.Rented, Find(Axes).UpgradeState);
        GameState.Instance.CurrentPlayMode = GameState.PlayMode.Battle;
        GameController.OnMatchEnded.Raise();
        Assert.Equal((UpgradeState.Open, left), (Find(Axes).UpgradeState, LevelsOf(Axes)));

        // Simulates a crash: what was saved so far is on the disk, and nothing more is saved on exit.
        Settings.Flush();
        Start(10);
        Assert.Equal(left, LevelsOf(Axes));
    }

    [Theory]
    [InlineData(19, true)]
    [InlineData(18, false)]
    public void AllThatHasRunOutComesBackForHalfThePriceAndTheSmithWorksOn(int rubies, bool canPay)
    {
        Begin();
        Forged(Axes, 3);
        Forge.EndRentals(hasWon: true);
        Forge.StartUpgrade(Shields);
        Fill(gold: 0, rubies);

        Assert.Equal((37, 19), (Forge.FullPriceOfRentals, Forge.PriceOfRentals));
        Assert.Equal(canPay, Forge.UnlockRentedUpgrades());
        Assert.Equal(canPay ? "Premium Premium Premium" : "Open Open Open", LevelsOf(Axes));
        Assert.Equal((0, canPay ? 0 : rubies), Purses);
        Assert.Equal((Shields, "Upgrading Open Open"), (Forge.CurrentUpgrade?.ID, LevelsOf(Shields)));
        Assert.False(canPay && Forge.UnlockRentedUpgrades());
    }

    [Fact]
    public void AnUpgradeThatTheSavedStateLeavesUnderWayWithoutASmithCanBeBoughtAgain()
    {
        Begin();
        Forge.StartUpgrade(Axes);
        var record = Forge.SaveValues()!;
        record["Vikings"]!["ArmyUpgrades"]![$"{Axes}"]!["SubUpgrades"]!.AsObject().First().Value!["StartTime"] = 0;
        Forge.LoadValues(record);
        Assert.Equal((Reason.ForSale, "Open Open Open"), (Forge.GetOffer(Find(Axes)).Why, LevelsOf(Axes)));
    }

    /// <summary>An older game has started the axes, because it didn't know the shields, at which a newer one had already set the smith to work.</summary>
    [Fact]
    public void OfTwoUpgradesUnderWayNoneIsLost()
    {
        Begin();
        Forge.StartUpgrade(Axes);
        var record = Forge.SaveValues()!;
        var upgrades = record["Vikings"]!["ArmyUpgrades"]!;
        var shields = upgrades[$"{Shields}"]!["SubUpgrades"]!.AsObject().First().Value!;
        upgrades[$"{Shields}"]!["UpgradeState"] = "Upgrading";
        shields["UpgradeState"] = "Upgrading";
        shields["StartTime"] = Json.Seconds(Noon.AddMinutes(-1));
        Forge.LoadValues(record);
        Assert.Equal((Axes, "Rented Open Open"), (Forge.CurrentUpgrade?.ID, LevelsOf(Shields)));
    }

    [Fact]
    public void ANewLevelUnlocksWhatBelongsToItAndMarksItAsNew()
    {
        Start(1);
        Assert.Equal([1100], from upgrade in Forge.GetArmyUpgrades() where upgrade.UpgradeState == UpgradeState.Open select upgrade.ID);
        Level.PlayerLevel = 2;
        Assert.True(Find(Axes) is { UpgradeState: UpgradeState.Open, IsNew: true });
        Assert.Equal(Find(Axes), Forge.GetUpgradeByLevel(2));
        // An earlier level unlocked upgrade 1100, and the player hasn't looked at it yet. The current level's upgrades don't count.
        Assert.False(Forge.AreAllUnlockedArmyUpgradesSeen());
        Find(1100).IsNew = false;
        Assert.True(Forge.AreAllUnlockedArmyUpgradesSeen());
    }

    [Fact]
    public void TheArmyFightsWithWhatIsForgedAndTheSmithFinishesNothingDuringTheBattle()
    {
        Arena.ReplaceMaps(spawnsBots: false);
        Begin();
        Forge.SkipUpgrade(Axes);
        Forge.StartUpgrade(Shields);
        Time.UtcClock = () => Noon.AddDays(1);
        NetworkController.Instance!.StartBattle();
        Pass(12);
        Assert.Equal((1.02f, 1), (SwarmGroupController.Instance!.SwarmUpgrades.Attack, SwarmGroupController.Instance.SwarmUpgrades.Defense));
        Assert.Equal(Shields, Forge.CurrentUpgrade?.ID);

        GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true);
        Pass(1.1);
        Assert.Equal((null, "Rented Open Open"), (Forge.CurrentUpgrade?.ID, LevelsOf(Shields)));
    }
}
