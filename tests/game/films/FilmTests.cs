namespace Skirmora.Tests;

/// <summary>Only players who watch an ad to the end get its reward.</summary>
public sealed class FilmTests : PlayerTest
{
    const int Bows = 1100;

    int paid;

    public FilmTests()
    {
        Start(levelWithoutTutorial: 12);
        Pass(5);
    }

    static UIFilm Window => UIFeedbackController.Instance!.Find<UIFilm>();

    bool Offer() => AdsController.Instance!.ShowRewardedAd("", null, () => paid++);

    /// <param name="way">How the player leaves the ad.</param>
    [Theory]
    [InlineData("watched", 1)]
    [InlineData("not begun", 0)]
    [InlineData("closed", 0)]
    [InlineData("Escape", 0)]
    [InlineData("all windows closed", 0)]
    public void AFilmPaysOnceToWhoeverWatchesItToItsEnd(string way, int reward)
    {
        var told = new List<string>();
        AdsController.OnRewardedVideoFinished.Add(() => told.Add("finished"));
        AdsController.OnRewardedVideoClosed.Add(() => told.Add("closed"));
        Assert.True(Offer());
        Assert.False(Offer());
        Pass(1);
        if (way != "not begun")
            Window.ActionWatch();
        Pass(Film.Seconds - 0.5);
        Assert.Equal((0, true), (paid, Window.IsOn));
        if (way == "Escape")
            PressBack();
        else if (way == "all windows closed")
            UIFeedbackController.Instance!.CloseAllFeedbackScreens();
        else if (way != "watched")
            Window.ActionClose();
        Pass(Film.Seconds);
        Assert.Equal((reward, false), (paid, Window.IsOn));
        Assert.Equal(reward == 1 ? ["finished", "closed"] : ["closed"], told);

        // The next ad gives only its own reward.
        var others = 0;
        Assert.True(AdsController.Instance!.ShowRewardedAd("", null, () => others++));
        Window.ActionWatch();
        Pass(Film.Seconds + 0.5);
        Assert.Equal((reward, 1), (paid, others));
    }

    [Fact]
    public void EachFilmComesInItsTurn()
    {
        var titles = new HashSet<string>();
        for (var i = 0; i < Film.All.Length; i++)
        {
            Offer();
            Window.ActionWatch();
            Pass(0.5);
            titles.Add(Seen<Panel>(Window.Element).Single().Title.Text);
            Window.ActionClose();
        }
        Assert.Equal(Film.All.Select(film => Texts.Get(film.Key)).Order(), titles.Order());
    }

    /// <param name="spent">Gold that the player spends elsewhere while the ad is running.</param>
    [Theory]
    [InlineData(true, 0, true)]
    [InlineData(true, 5000, false)]
    [InlineData(false, 0, false)]
    public void ARentalIsPaidWhenItsFilmHasEnded(bool isWatched, int spent, bool isRented)
    {
        var upgrade = UpgradeController.Instance!.GetUpgradeByID(Bows)!;
        var skill = Player.Instance!.CurrentNation!.Heroes.Values.First().GetHeroSkillsOfType(Enums.SkillType.Passive).First();
        var price = UpgradeController.Instance.GetOffer(upgrade).Gold!.Value;
        foreach (var (offer, costs, thing) in ((Action, int, string)[])
            [
                (() => Rental.Offer(upgrade), price, Texts.Get(upgrade.Title) + "."),
                (() => Rental.Offer(skill), skill.UnlockPrice, Texts.Get("Film.ForOneBattle", Texts.Get(skill.NameKey))),
            ])
        {
            CurrencyGold.ResetGold();
            CurrencyGold.AddGold(5000);
            offer();
            Assert.True(Window.IsOn);
            Assert.Contains(Seen<Label>(Window.Element), label => label.Text.Contains(thing));
            Window.ActionWatch();
            Pass(1);
            CurrencyGold.RemoveGold(spent, SinkType.None);
            if (!isWatched)
                Window.ActionClose();
            Pass(Film.Seconds);
            Assert.Equal(5000 - spent - (isRented ? costs : 0), CurrencyGold.Gold);
        }
        Assert.Equal((isRented ? 1 : 0, isRented), (upgrade.GetSubUpgradesCount(), skill.IsAvailable));

        Start(levelWithoutTutorial: 12);
        Assert.Equal(isRented ? 1 : 0, UpgradeController.Instance.GetUpgradeByID(Bows)!.GetSubUpgradesCount());
    }

    [Fact]
    public void BetweenTwoBattlesAFilmBringsOneCard()
    {
        Assert.True(TreasureRoomController.VideoCardAvailable);
        TreasureRoomController.UserHasSeenDoubleCardRequest = true;
        TreasureChestController.Instance!.RemoveAllChests();
        TreasureRoomController.LoadAvailableChestsForUi();
        for (var i = 0; i < 2; i++)
        {
            UITreasureSlotSkillCard.OnTreasureSlotSkillCardSelected.Raise(0);
            Assert.Equal(i == 0, Window.IsOn);
            if (i == 0)
                Window.ActionWatch();
            Pass(Film.Seconds + 0.5);
        }
        Assert.Equal(TreasureChestState.Opened, TreasureRoomController.GetSlotStateById(0)!.State);

        Start(levelWithoutTutorial: 12);
        Assert.False(TreasureRoomController.VideoCardAvailable);
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        Assert.True(TreasureRoomController.VideoCardAvailable);
    }
}
