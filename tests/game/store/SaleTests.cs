namespace Skirmora.Tests;

/// <summary>What is on sale, when and how often.</summary>
public sealed class SaleTests : PlayerTest
{
    static PlayerOfferController Offers => PlayerOfferController.Instance!;
    static UIFeedbackController Panels => UIFeedbackController.Instance!;

    void StartAt(int level)
    {
        Start(level);
        SetClock(hours: 0);
        Pass(5);
    }

    /// <summary>Sets the wall clock to this many hours after a fixed date. From then on, it follows the game's time.</summary>
    static void SetClock(double hours) => Time.UtcClock = () => new DateTime(2026, 6, 1).AddHours(hours).AddSeconds(Time.Now);

    [Fact]
    public void ALevelBeginsASaleThatIsSeenAndSellsOnce()
    {
        StartAt(7);
        Level.AddXp(Level.GetXpAmountForLevelUp());
        Panels.CloseAllFeedbackScreens();
        Assert.Equal("skirmora.ruby.480.sale", Offers.GetNextEndingSale()?.SaleProductId);

        MainUIController.Instance!.OpenScreen(GameScreen.Shop);
        Pass(1);
        Assert.Equal(FeedbackScreen.IABSalePackage, Panels.CurrentFeedbackScreen);
        Click(Seen<PriceTag>(Panels.Find<GuiPanelInappSale>().Element).Single().Element);
        Click(Seen<TextButton>(Panels.Find<UITestStore>().Element).Single(button => button.Caption.Text == Texts.Get("Button.Buy")));
        Assert.Equal(30 + 480, CurrencyRuby.Rubies);
        Assert.False(Offers.IsAnySaleActive);

        StartAt(7);
        Assert.False(Offers.IsAnySaleActive);
        Offers.AddNewSale("skirmora.ruby.480.sale", Time.Utc.AddHours(1));
        Assert.False(Offers.IsAnySaleActive);
    }

    [Fact]
    public void WithItsTimeASaleEndsForGoodAndItsWindowCloses()
    {
        StartAt(1);
        Offers.AddNewSale("skirmora.ruby.480.sale", Time.Utc.AddSeconds(5));
        Offers.AddNewSale("skirmora.ruby.1040.sale", Time.Utc.AddSeconds(90));
        var sale = Offers.GetNextEndingSale()!;
        Panels.OpenFeedbackScreen(FeedbackScreen.IABSalePackage, sale);
        Pass(2);
        Assert.True(Panels.IsAnyFeedbackScreenOpen);
        Pass(5);
        Assert.False(Panels.IsAnyFeedbackScreenOpen);
        Assert.Equal("skirmora.ruby.1040.sale", Offers.GetNextEndingSale()?.SaleProductId);

        // The item is no longer sold, even to somebody who still asks for it.
        var rubies = CurrencyRuby.Rubies;
        IABController.Instance!.CompletePurchase(IABController.Instance.GetItemInfo(sale.SaleProductId)!);
        Assert.Equal((FeedbackScreen.ShopError, rubies), (Panels.CurrentFeedbackScreen, CurrencyRuby.Rubies));
        SaveController.Instance!.Save();
        StartAt(1);
        Assert.True(Offers.GetActiveSale(sale.SaleProductId)!.HasEnded);
    }

    /// <param name="level">The player's level at the first start.</param>
    /// <param name="hoursBetween">Hours from one start to the next.</param>
    /// <param name="offered">Whether each of three starts offers the package (+) or not (-).</param>
    [Theory]
    [InlineData(1, 0.5, "-++")]
    [InlineData(1, 3, "-+-")]
    [InlineData(7, 0.5, "---")]
    public void ANewcomerIsOfferedTheStarterPackageForSomeHours(int level, double hoursBetween, string offered)
    {
        var seen = "";
        for (var start = 0; start < 3; start++)
        {
            Boot(level);
            if (start == 0)
                Settings.Delete("StarterPackageExpired");
            SetClock(hoursBetween * start);
            Pass(9);
            seen += Panels.CurrentFeedbackScreen == FeedbackScreen.IABSalePackage ? '+' : '-';
            SaveController.Instance!.Save();
        }
        Assert.Equal(offered, seen);
    }

    /// <summary>Somebody enters the key of their first evening on a machine where a veteran of the family has played.</summary>
    [Fact]
    public void TheStarterPackageDoesntDependOnWhoElseHasPlayedHere()
    {
        StartAt(1);
        Settings.Delete("StarterPackageExpired");
        var newcomer = Offers.SaveValues();
        Offers.StarterPackageExpired = true;
        Offers.LoadValues(newcomer);
        Assert.False(Offers.StarterPackageExpired);
    }

    [Fact]
    public void GiftsHoldTheStarterPackageBackButDontTakeItAway()
    {
        Boot(1);
        Settings.Delete("StarterPackageExpired");
        Settings.SetInt("DailyRewardRewardedDay", 0);
        SetClock(hours: 0);
        Pass(9);
        Assert.Equal(FeedbackScreen.DailyReward, Panels.CurrentFeedbackScreen);
        SaveController.Instance!.Save();
        // The level-up window also delays the offer.
        foreach (var hasNews in (bool[])[true, false])
        {
            Boot(7);
            SetClock(hours: 1);
            Pass(9);
            Assert.Equal(hasNews, Panels.Find<UILevelUpNation>().IsOn);
            Panels.Find<UILevelUpNation>().ActionClose();
            Pass(5);
            Assert.Equal(hasNews ? FeedbackScreen.None : FeedbackScreen.IABSalePackage, Panels.CurrentFeedbackScreen);
            Settings.Flush();
        }
    }
}
