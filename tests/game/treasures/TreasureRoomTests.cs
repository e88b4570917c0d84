using VideoType = Skirmora.Inapp_Billing.IABController.VideoType;

namespace Skirmora.Tests;

/// <summary>What players can do in the treasure room, what it costs, and what it gives.</summary>
public sealed class TreasureRoomTests : PlayerTest
{
    static TreasureChestController Store => TreasureChestController.Instance!;
    static UIFeedbackController Panels => UIFeedbackController.Instance!;

    /// <summary>
    /// Each slot as a letter: a (c)hest to open, a card for (g)old or for a (v)ideo, (w)aiting until the chests are open, (o)pened, or empty.
    /// </summary>
    static string Slots => string.Concat(TreasureRoomController.SkillCardSlotStates.Select(slot => slot switch
    {
        { State: TreasureChestState.ReadyToOpen } => 'c',
        { State: TreasureChestState.Opened } => 'o',
        { State: TreasureChestState.Locked, IsVideoCard: true } => 'v',
        { State: TreasureChestState.Locked } => 'g',
        { IsPurchasable: true } => 'w',
        _ => '.',
    }));

    /// <summary>How much the player has of everything that a chest can hold, added up.</summary>
    static int Worth => CurrencyGold.Gold + CurrencyRuby.Rubies + CurrencyGlobe.Globes
        + SkillCardController.Instance!.GetAllSkillDatas().Values.Sum(card => card.Amount)
        + BuffController.Instance!.GetListOfBuffs().Sum(potion => BuffController.Instance.GetAmountOfPotions(potion.EffectType));

    /// <summary>Starts the program. Every chest holds just one ruby.</summary>
    void StartWithRubies(float bonus = 0)
    {
        Start();
        Pass(5);
        var tuning = Balancing.Instance;
        tuning.MetaChest!.ChestContents = [new() { ProductID = "Rubies", Type = RewardType.Rubies, Probability = 100, MinValue = 1, MaxValue = 2 }];
        (tuning.MinBonusCardProbIncPerPurchase, tuning.MaxBonusCardProbIncPerPurchase) = (bonus, bonus);
        tuning.PurchaseSkillCardTiers = [150, 250, 500, 750, 1000, 1250, 1500, 1750, 2000];
        Store.LoadValues(null);
        TreasureRoomController.LoadAvailableChestsForUi();
    }

    void Enter(int chests, int gold = 10000, bool hasVideo = false, float bonus = 0)
    {
        StartWithRubies(bonus);
        if (!hasVideo)
            TreasureRoomController.LoadValues(new() { ["VideoCardAvailable"] = false, ["BonusItemProbability"] = TreasureRoomController.BonusItemProbability });
        Store.RemoveAllChests();
        for (var i = 0; i < chests; i++)
            Store.GetNewChest(add: true, isTutorialScoreRewardChest: false);
        CurrencyGold.ResetGold();
        CurrencyGold.AddGold(gold);
        TreasureRoomController.UserHasSeenDoubleCardRequest = true;
        TreasureRoomController.LoadAvailableChestsForUi();
    }

    static void Press(params ReadOnlySpan<int> slots)
    {
        foreach (var slot in slots)
            UITreasureSlotSkillCard.OnTreasureSlotSkillCardSelected.Raise(slot);
    }

    /// <param name="presses">The slots to press, in order.</param>
    /// <param name="slots">The slots afterwards.</param>
    [Theory]
    [InlineData(0, 10000, false, "", "g.......", 0, 0)]
    [InlineData(3, 10000, false, "", "cccw....", 0, 0)]
    [InlineData(3, 10000, true, "", "cccww...", 0, 0)]
    [InlineData(8, 10000, true, "", "cccccccc", 0, 0)]
    [InlineData(3, 10000, false, "03", "occw....", 0, 1)] // a waiting slot can't be bought
    [InlineData(3, 10000, false, "012", "ooog....", 0, 3)]
    [InlineData(3, 10000, true, "012", "ooovg...", 0, 3)]
    [InlineData(1, 10000, true, "02", "ovog....", 150, 2)] // the video stays on offer
    [InlineData(1, 10000, false, "000", "og......", 0, 1)]
    [InlineData(0, 10000, false, "0120", "ooog....", 900, 3)]
    [InlineData(0, 10000, false, "01234567", "oooooooo", 7150, 8)]
    [InlineData(0, 149, false, "0", "g.......", 0, 0)]
    [InlineData(0, 399, false, "01", "og......", 150, 1)]
    [InlineData(0, 10000, false, "9", "g.......", 0, 0)]
    public void APressTakesAndGivesWhatTheSlotSays(int chests, int gold, bool hasVideo, string presses, string slots, int paid, int rubies)
    {
        Enter(chests, gold, hasVideo);
        var before = CurrencyRuby.Rubies;
        Press([.. presses.Select(press => press - '0')]);
        Assert.Equal((slots, gold - paid, before + rubies), (Slots, CurrencyGold.Gold, CurrencyRuby.Rubies));
        if (presses == "9")
            Assert.Contains("Unknown", Assert.Single(Errors));
        Errors.Clear();
    }

    [Fact]
    public void TheRoomOnlyOffersWhatIsThere()
    {
        static string[] Hints() => [.. Seen<Label>(MainUIController.Instance!.Element).Select(label => label.Text)
            .Where(text => text != "").Intersect(from hint in (string[])["Chest", "Video", "Done"] select Texts.Get($"Treasures.Hint.{hint}"))];

        Enter(chests: 1, hasVideo: true);
        MainUIController.Instance!.OpenScreen(GameScreen.TreasureChamber);
        Pass(1);
        Assert.Equal([Texts.Get("Treasures.Hint.Chest")], Hints());
        Press(0);
        Pass(0.5);
        Assert.Empty(Hints());
        Press(2, 3, 4, 5, 6, 7);
        Pass(5);
        Assert.Equal([Texts.Get("Treasures.Hint.Video")], Hints());
    }

    [Fact]
    public void AVideoBuysOneCardAfterItWasWatched()
    {
        Enter(chests: 0, hasVideo: true);
        var rubies = CurrencyRuby.Rubies;
        IABController.OnVideoRewardAvailable.Raise(VideoType.VideoSkillCard);
        Press(0, 0);
        Assert.Equal(("vg......", 0), (Slots, Store.GetNumberOfChests()));
        IABController.OnVideoRewardAvailable.Raise(VideoType.Gold);
        for (var i = 0; i < 2; i++)
            IABController.OnVideoRewardAvailable.Raise(VideoType.VideoSkillCard);
        Assert.Equal(("og......", rubies + 1, 150), (Slots, CurrencyRuby.Rubies, TreasureRoomController.GetCurrentSkillCardPrice()));
        Assert.False(TreasureRoomController.VideoCardAvailable);
    }

    [Fact]
    public void EachPurchaseRaisesTheChanceOfABonusCardUntilItIsWon()
    {
        Enter(chests: 1, bonus: 1);
        var rubies = CurrencyRuby.Rubies;
        Press(0);
        Assert.Equal(rubies + 1, CurrencyRuby.Rubies);
        Press(1);
        Assert.Equal((rubies + 3, TreasureChestState.Opened), (CurrencyRuby.Rubies, TreasureRoomController.BonusSlot.State));

        (Balancing.Instance.MinBonusCardProbIncPerPurchase, Balancing.Instance.MaxBonusCardProbIncPerPurchase) = (0.1f, 0.2f);
        Press(2);
        Assert.InRange(TreasureRoomController.BonusItemProbability, 0.1f, 0.2f);
        Assert.Equal("ooog....", Slots);
    }

    /// <summary>Each of the server's numbers is finite, but not what lies between them. The cards are in the same record, which couldn't be saved.</summary>
    [Fact]
    public void TheChanceOfABonusCardCanAlwaysBeSaved()
    {
        Enter(chests: 1, bonus: 1);
        Press(0);
        (Balancing.Instance.MinBonusCardProbIncPerPurchase, Balancing.Instance.MaxBonusCardProbIncPerPurchase) = (float.MinValue, float.MaxValue);
        Press(1);
        Assert.Equal((TreasureChestState.Opened, 1), (TreasureRoomController.BonusSlot.State, TreasureRoomController.BonusItemProbability));
    }

    [Fact]
    public void TheTutorialHasThreeChestsAndABonusCardForSure()
    {
        Start(levelWithoutTutorial: null);
        TreasureRoomController.LoadAvailableChestsForUi();
        var (gold, cards) = (CurrencyGold.Gold, SkillCardController.Instance!);
        Press(0, 1);
        Assert.Equal(TreasureChestState.Empty, TreasureRoomController.BonusSlot.State);
        Press(2);
        Assert.Equal("ooog....", Slots);
        Assert.Equal((1, 1, 1, gold), (cards.GetSkillDataById(1040).Amount, cards.GetSkillDataById(1031).Amount, cards.GetSkillDataById(1041).Amount, CurrencyGold.Gold));
        Assert.Equal(0, TreasureRoomController.BonusItemProbability);
    }

    [Fact]
    public void DoubleCardsCostOnceAndCountForAllUntilTheNextBattle()
    {
        Enter(chests: 2);
        TreasureRoomController.UserHasSeenDoubleCardRequest = false;
        var rubies = CurrencyRuby.Rubies;
        Press(0);
        Panels.CloseAllFeedbackScreens();
        Assert.Equal(("ccw.....", rubies), (Slots, CurrencyRuby.Rubies));

        Press(0);
        Assert.Equal(FeedbackScreen.ChooseCardMode, Panels.CurrentFeedbackScreen);
        Panels.Find<UIChooseCardMode>().ActionSelectDoubleCards();
        Assert.Equal(("ocw.....", rubies - 5 + 2), (Slots, CurrencyRuby.Rubies));

        // Simulates a crash: what was saved so far is on the disk, and nothing more is saved on exit.
        Settings.Flush();
        StartWithRubies();
        Press(1, 2);
        Assert.Equal(("ooog....", rubies - 5 + 6), (Slots, CurrencyRuby.Rubies));

        // After a failed attempt to join a battle, cards are still doubled.
        NetworkController.OnPrepareToConnectToRoom.Raise();
        TreasureRoomController.LoadAvailableChestsForUi();
        Press(0);
        Assert.Equal((rubies - 5 + 8, 500), (CurrencyRuby.Rubies, TreasureRoomController.GetCurrentSkillCardPrice()));

        NetworkController.OnPrepareToConnectToRoom.Raise();
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        TreasureRoomController.LoadAvailableChestsForUi();
        TreasureRoomController.UserHasSeenDoubleCardRequest = true;
        Press(1);
        Assert.Equal((rubies - 5 + 9, 250), (CurrencyRuby.Rubies, TreasureRoomController.GetCurrentSkillCardPrice()));
    }

    /// <summary>At any moment, the state on the disk says that the player paid and received, or did neither.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(1, true)]
    public void AProgramThatStopsWhileACardOpensLosesAndDoublesNothing(int slot, bool leavesFirst)
    {
        Enter(chests: 1);
        MainUIController.Instance!.OpenScreen(GameScreen.TreasureChamber);
        Pass(1);
        if (slot == 1)
            Press(0);
        Pass(4);
        var (gold, rubies) = (CurrencyGold.Gold, CurrencyRuby.Rubies);
        Press(slot);
        Assert.True(UpgradesInputBlocker.IsBlocking);
        PressBack();
        Assert.Equal(GameScreen.TreasureChamber, MainUIController.Instance.CurrentGameScreen);
        if (leavesFirst)
        {
            MainUIController.Instance.OpenScreen(GameScreen.MainScreen);
            Pass(1);
            Assert.False(UpgradesInputBlocker.IsBlocking);
        }

        StartWithRubies();
        Assert.Equal((gold - 150 * slot, rubies + 1), (CurrencyGold.Gold, CurrencyRuby.Rubies));
        Assert.Equal(slot == 0 ? "og......" : "oog.....", Slots);
    }

    /// <summary>The player opens a chest as soon as the machine has woken up, and tries again.</summary>
    [Fact]
    public void AChestIsOpenedOnceWhenTheMachineHasJustWokenUp()
    {
        Enter(chests: 1);
        var menu = MainUIController.Instance!;
        menu.OpenScreen(GameScreen.SkillCardMenu);
        Pass(1);
        App.Pause();
        App.Resume();
        menu.OpenScreen(GameScreen.TreasureChamber);
        Pass(1);
        TreasureRoomController.UserHasSeenDoubleCardRequest = true;
        var rubies = CurrencyRuby.Rubies;
        Press(0);
        Pass(4);
        TreasureRoomController.LoadAvailableChestsForUi();
        Press(0);
        Assert.Equal((rubies + 1, "og......"), (CurrencyRuby.Rubies, Slots));
    }

    [Fact]
    public void ANewPlayerHasTwoCardsAndAPotionToFind()
    {
        IsNewcomer = true;
        Start(levelWithoutTutorial: 2);
        Assert.Equal(["1040", "1031", "105"], Store.TreasureChests.Select(chest => chest.GetChosenChestContent()!.ProductID));
        Assert.Equal((2, 1000, 5, 3), (Level.PlayerLevel, CurrencyGold.Gold, CurrencyRuby.Rubies, CurrencyGlobe.Globes));
        var worth = Worth;
        SaveController.Instance!.Save();
        Start(levelWithoutTutorial: 2);
        Assert.Equal((worth, 3), (Worth, Store.GetNumberOfChests()));
    }

    [Fact]
    public void AGameThatNobodyPlaysGoesOnFromTheTreasureRoom()
    {
        StartWithRubies();
        NetworkController.Instance!.IsAutoLeaveJoinEnabled = true;
        MainUIController.Instance!.OpenScreen(GameScreen.TreasureChamber);
        Pass(4);
        Assert.Equal(GameController.MatchState.None, GameController.Instance!.CurrentMatch);
        Pass(3);
        Assert.NotEqual(GameController.MatchState.None, GameController.Instance.CurrentMatch);
    }

    [Fact]
    public void EachNewLevelIsCelebratedAndItsCardFliesToThePlayer()
    {
        StartWithRubies();
        var (rises, flying) = (new List<bool>(), new List<RewardType>());
        UIMatchResultRewards.OnScoreToGoldAnimationStart.Add(NoteRise);
        UIMatchResultRewards.OnLevelUpSkillCardRewardGained.Add(NoteFlight);
        Panels.OpenFeedbackScreen(FeedbackScreen.ScoreReward, new MatchOutcome
        {
            Before = new(0, 3, 0.5f),
            After = new(0, 5, 0.2f),
            LevelUps = [new() { Type = RewardType.Skill, ProductID = "1041" }, new() { Type = RewardType.Gold, RndValue = 120 }],
        });
        Pass(8);
        Assert.Equal([true, true, false], rises);
        Panels.Find<UIMatchResultRewards>().ActionClose();
        Assert.Equal([RewardType.Skill, RewardType.Gold], flying);
        UIMatchResultRewards.OnScoreToGoldAnimationStart.Remove(NoteRise);
        UIMatchResultRewards.OnLevelUpSkillCardRewardGained.Remove(NoteFlight);

        void NoteRise(bool isLevelUp, float seconds) => rises.Add(isLevelUp);
        void NoteFlight(ChestContent content, Vector3 start) => flying.Add(content.Type);
    }

    /// <summary>A finished match pays exactly once, including the reward for each new level, no matter when the program stops.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFinishedMatchIsPaidOnceEvenIfTheProgramStops(bool stopsBefore)
    {
        StartWithRubies();
        var before = Worth;
        var match = GameController.Instance!;
        match.RestartGame();
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        match.GamePoints = 1000;
        match.RegisterCollectedGold(20);
        match.SetPlayerRank(2);
        LeaderboardController.OnRoundFinished.Raise(Multiplayer.Client.LocalPlayer);
        if (stopsBefore)
            Start();
        else
            MainUIController.Instance!.OpenScreen(GameScreen.Upgrades, GameScreen.TreasureChamber, true);
        Pass(1);

        // The match pays 100 XP for the points, 100 for the round and 20 for the rank among bots. Level 2 takes 150 of them, and has its own reward.
        Assert.Equal((2, 220 - 150), (Level.PlayerLevel, Level.CurrentXp));
        var paid = Worth;
        Assert.InRange(paid, before + 521, before + 520 + 200);
        Start();
        Pass(3);
        Assert.Equal((paid, 2, 70), (Worth, Level.PlayerLevel, Level.CurrentXp));
        Assert.Equal(GameScreen.MainScreen, MainUIController.Instance!.CurrentGameScreen);
    }
}
