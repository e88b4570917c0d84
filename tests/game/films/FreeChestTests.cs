namespace Skirmora.Tests;

/// <summary>Chests that are opened by watching an ad: what they contain, and when the next one is ready.</summary>
public sealed class FreeChestTests : PlayerTest
{
    static readonly DateTime Today = DateTime.UtcNow;

    static ChestOffer Free => Balancing.Instance.ChestVideo!;
    static ChestOffer Bonus => Balancing.Instance.ChestAd!;
    static UIFeedbackController Panels => UIFeedbackController.Instance!;

    void StartAt(double hours)
    {
        Start();
        Time.UtcClock = () => Today.AddHours(hours).AddSeconds(Time.Now);
        Pass(5);
        (Free.ChestContents, Bonus.ChestContents) = (Hold(RewardType.Gold, 100), Hold(RewardType.Rubies, 3));
    }

    static List<ChestContent> Hold(RewardType type, int amount) =>
        [new() { ProductID = $"{type}", Type = type, Probability = 100, MinValue = amount, MaxValue = amount }];

    /// <summary>Presses the chest's button. If that opens an ad, watches it or closes it early.</summary>
    static void Open(ChestOffer chest, bool watches = true)
    {
        Panels.CloseAllFeedbackScreens();
        Panels.OpenFeedbackScreen(FeedbackScreen.ChestPreview, chest);
        Pass(1);
        Click(Seen<PriceTag>(Panels.Find<GuiChestPreview>().Element).Single().Element);
        if (!Panels.Find<UIFilm>().IsOn)
            return;
        Panels.Find<UIFilm>().ActionWatch();
        Pass(watches ? Film.Seconds + 0.5 : 3);
        if (!watches)
            Panels.Find<UIFilm>().ActionClose();
    }

    static (int Gold, int Rubies) Have => (CurrencyGold.Gold, CurrencyRuby.Rubies);

    [Theory]
    [InlineData(5.9, false)]
    [InlineData(6.1, true)]
    [InlineData(-40, false)] // the clock was set back
    public void AllFreeChestsShareSixHoursOverANewStartToo(double hours, bool isReady)
    {
        StartAt(0);
        var (gold, rubies) = Have;
        Open(Free, watches: false);
        Assert.Equal((gold, rubies), Have);
        Open(Free);
        Open(Bonus);
        Assert.Equal((gold + 100, rubies), Have);

        // Simulates a crash: what was saved so far is on the disk, and nothing more is saved on exit.
        Settings.Flush();
        StartAt(hours);
        Assert.Equal((gold + 100, isReady), (CurrencyGold.Gold, DailyRewardController.IsDailyRewardAvailable));
        Open(Bonus);
        Assert.Equal((gold + 100, rubies + (isReady ? 3 : 0)), Have);
        if (hours > 0)
            return;
        // After setting the clock back, the player has to wait six hours again, counted from the new time.
        Time.UtcClock = () => Today.AddHours(hours + 6.1).AddSeconds(Time.Now);
        Open(Bonus);
        Assert.Equal((gold + 100, rubies + 3), Have);
    }

    [Fact]
    public void OtherChestsAreForSaleWhileTheFreeOneWaits()
    {
        StartAt(0);
        CurrencyRuby.AddRubies(1000);
        Open(Free);
        Assert.Equal(Pictures.Find("button/grey/normal"), LookOf(Free));
        Assert.Equal(Pictures.Find("button/green/normal"), LookOf(Balancing.Instance.ChestGold!));
    }

    static Picture? LookOf(ChestOffer chest)
    {
        Panels.CloseAllFeedbackScreens();
        Panels.OpenFeedbackScreen(FeedbackScreen.ChestPreview, chest);
        Pass(1);
        return Seen<TextButton>(Panels.Find<GuiChestPreview>().Element).Single().Picture;
    }
}
