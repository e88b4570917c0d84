namespace Skirmora.Tests;

/// <summary>What the shop takes and gives, whatever happens to the program in the meantime.</summary>
public sealed class ShopTests : PlayerTest
{
    public ShopTests()
    {
        Start(levelWithoutTutorial: 12);
        Pass(5);
        (Balancing.Instance.ChestGold!.ChestContents, Balancing.Instance.ChestGold.Price) =
            ([new() { ProductID = "Gold", Type = RewardType.Gold, Probability = 100, MinValue = 700, MaxValue = 700 }], 25);
    }

    static IABController Shop => IABController.Instance!;
    static UIFeedbackController Panels => UIFeedbackController.Instance!;

    /// <summary>Everything that the purchases below take or give.</summary>
    static (int Gold, int Rubies, int Potions, int Owned) Wealth => (
        CurrencyGold.Gold, CurrencyRuby.Rubies, BuffController.Instance!.GetListOfBuffs().Sum(potion => BuffController.Instance.GetAmountOfPotionById(potion.Id)),
        Shop.DefaultIABItems.Count(item => item.IsOwningContent()));

    static void Have(int gold, int rubies)
    {
        CurrencyGold.ResetGold();
        CurrencyGold.AddGold(gold);
        CurrencyRuby.ResetRubies();
        CurrencyRuby.AddRubies(rubies);
        SaveController.Instance!.Save();
    }

    static void Buy(string id)
    {
        Panels.CloseAllFeedbackScreens();
        if (id == "chest")
            Balancing.Instance.ChestGold!.Buy();
        else if (id == "promo")
            Shop.PurchasePromoItem("skirmora.pack.freya", RewardType.Rubies, -50);
        else if (int.TryParse(id, out _))
            BuffController.Instance!.Purchase(id);
        else
            Shop.Purchase(id);
        if (Panels.Find<UITestStore>() is { IsOn: true } store)
            Press(store, "Button.Buy");
    }

    static void Press(UIFeedbackPanelBase panel, string key)
    {
        Pass(0.5);
        Click(Seen<TextButton>(panel.Element).Single(button => button.Caption.Text == Texts.Get(key)));
    }

    /// <param name="opens">The window that is open afterwards.</param>
    [Theory]
    [InlineData("skirmora.goldpack.1500", 0, 28, 1500, -28, 0, 0, FeedbackScreen.ShopBought)]
    [InlineData("skirmora.goldpack.1500", 0, 27, 0, 0, 0, 0, FeedbackScreen.NotEnoughCurrency)]
    [InlineData("skirmora.ruby.480", 0, 0, 0, 480, 0, 0, FeedbackScreen.ShopBought)]
    [InlineData("skirmora.ruby.480.sale", 0, 0, 0, 0, 0, 0, FeedbackScreen.ShopError)] // not on sale
    [InlineData("skirmora.pack.bjoern", 0, 0, 2000, 0, 0, 1, FeedbackScreen.ShopBought)]
    [InlineData("skirmora.pack.constant25xp", 0, 0, 0, 0, 0, 1, FeedbackScreen.ShopBought)]
    [InlineData("skirmora.pack.nobody", 0, 900, 0, 0, 0, 0, FeedbackScreen.None)]
    [InlineData("skirmora.special.invite", 0, 900, 0, 0, 0, 0, FeedbackScreen.None)]
    [InlineData("promo", 0, 50, 0, -50, 0, 1, FeedbackScreen.ShopBought)]
    [InlineData("promo", 0, 49, 0, 0, 0, 0, FeedbackScreen.NotEnoughCurrency)]
    [InlineData("chest", 0, 25, 700, -25, 0, 0, FeedbackScreen.None)]
    [InlineData("chest", 0, 24, 0, 0, 0, 0, FeedbackScreen.NotEnoughCurrency)]
    [InlineData("4", 480, 0, -480, 0, 5, 0, FeedbackScreen.ShopBought)]
    [InlineData("4", 479, 0, 0, 0, 0, 0, FeedbackScreen.NotEnoughCurrency)]
    [InlineData("4711", 479, 0, 0, 0, 0, 0, FeedbackScreen.None)]
    public void APurchaseTakesAndGivesWhatItSays(string id, int gold, int rubies, int goldChange, int rubyChange, int potions, int owned, FeedbackScreen opens)
    {
        Have(gold, rubies);
        var before = Wealth;
        Buy(id);
        Assert.Equal(opens, Panels.CurrentFeedbackScreen);
        var expected = (gold + goldChange, rubies + rubyChange, before.Potions + potions, before.Owned + owned);
        Assert.Equal(expected, Wealth);

        // Simulates a crash: what was saved so far is on the disk, and nothing more is saved on exit.
        Start();
        Assert.Equal(expected, Wealth);
    }

    /// <summary>Presses the price in each window that sells something.</summary>
    /// <param name="sells">An item, the offer of a day ("day 0"), a chest, or gold that the player lacks.</param>
    [Theory]
    [InlineData(FeedbackScreen.IABPackagePurchase, "skirmora.goldpack.500", 0, 10, 500, -10, 0)]
    [InlineData(FeedbackScreen.IABPackagePurchase, "skirmora.goldpack.500", 0, 9, 0, 0, 0)]
    [InlineData(FeedbackScreen.IABPackagePurchase, "day 0", 360, 0, -360, 0, 5)]
    [InlineData(FeedbackScreen.IABPackagePurchase, "day 0", 359, 0, 0, 0, 0)]
    [InlineData(FeedbackScreen.IABPackagePurchase, "day 1", 0, 22, 1500, -22, 0)]
    [InlineData(FeedbackScreen.ChestPreview, "chest", 0, 25, 700, -25, 0)]
    [InlineData(FeedbackScreen.ChestPreview, "chest", 0, 24, 0, 0, 0)]
    [InlineData(FeedbackScreen.IABSalePackage, "skirmora.ruby.480.sale", 0, 0, 0, 480, 1)]
    [InlineData(FeedbackScreen.NotEnoughCurrency, "gold", 0, 10, 500, -10, 0)]
    public void AWindowSellsWhatItShows(FeedbackScreen screen, string sells, int gold, int rubies, int goldChange, int rubyChange, int potions)
    {
        Have(gold, rubies);
        PlayerOfferController.Instance!.AddNewSale("skirmora.ruby.480.sale", Time.Utc.AddHours(1));
        Assert.True(Panels.OpenFeedbackScreen(screen, sells switch
        {
            "gold" => new Reward(RewardType.Gold, 20),
            "chest" => Balancing.Instance.ChestGold,
            ['d', 'a', 'y', ' ', var day] => Balancing.Instance.DailyOffers[day - '0'],
            _ when screen == FeedbackScreen.IABSalePackage => PlayerOfferController.Instance.GetActiveSale(sells),
            _ => Shop.GetItemInfo(sells),
        }));
        Pass(0.5);
        Click(Seen<PriceTag>(Panels.Element).Single().Element);
        if (Panels.Find<UITestStore>() is { IsOn: true } store)
            Press(store, "Button.Buy");
        Assert.Equal((gold + goldChange, rubies + rubyChange, potions), (Wealth.Gold, Wealth.Rubies, Wealth.Potions));
        Assert.Equal(goldChange == 0 && rubyChange == 0, Panels.CurrentFeedbackScreen == FeedbackScreen.NotEnoughCurrency);
    }

    [Fact]
    public void DetailsForgetAnOfferAndSellNothingThatThePlayerHas()
    {
        Panels.OpenFeedbackScreen(FeedbackScreen.IABPackagePurchase, Balancing.Instance.DailyOffers[1]);
        Panels.OpenFeedbackScreen(FeedbackScreen.IABPackagePurchase, Shop.GetItemInfo("skirmora.goldpack.1500"));
        Have(0, 28);
        Pass(0.5);
        Click(Seen<PriceTag>(Panels.Element).Single().Element);
        Assert.Equal((1500, 0), (CurrencyGold.Gold, CurrencyRuby.Rubies));

        Panels.CloseAllFeedbackScreens();
        Shop.AddGift("skirmora.pack.constant25xp");
        Panels.OpenFeedbackScreen(FeedbackScreen.IABPackagePurchase, Shop.GetItemInfo("skirmora.pack.constant25xp"));
        Assert.Empty(Seen<PriceTag>(Panels.Element));
    }

    [Fact]
    public void AHeroOnOfferIsPaidAsTheOfferSays()
    {
        var entry = new UIStoreEntry();
        Scenes.Current.Add(new Canvas { Order = 100, Children = { entry } });
        entry.InitProduct(Shop.GetItemInfo("skirmora.pack.freya"), new(RewardType.Rubies, 50));
        var price = Seen<PriceTag>(entry.Element).Single();
        Assert.Equal(["€6.99", "50"], Seen<Caption>(price.Element).Select(text => text.Text).Where(text => text != ""));
        Have(0, 49);
        Click(price.Element);
        Assert.Contains(Seen<Caption>(Panels.Find<UINotEnoughCurrency>().Element), text => text.Text == "1");
        Panels.CloseAllFeedbackScreens();
        Have(0, 50);
        Click(price.Element);
        Assert.Equal((0, 1), (Wealth.Rubies, Wealth.Owned));
        Assert.Empty(Seen<PriceTag>(entry.Element));
    }

    [Fact]
    public void TheDetailsOfAHeroWhoLeavesSellHimForTheRubiesOfTheOffer()
    {
        HeroTimer.OnHeroTimerEnded.Raise((int)Hero.HeroIds.Vikings_Teleporter);
        Have(0, 50);
        Panels.OpenFeedbackScreen(FeedbackScreen.IABPackagePurchase, Shop.GetItemInfo("skirmora.pack.freya"));
        Pass(0.5);
        Click(Seen<PriceTag>(Panels.Element).Single().Element);
        Assert.Equal((0, 1), (Wealth.Rubies, Wealth.Owned));
    }

    [Fact]
    public void EscapeLeadsFromTheStoreBackToTheShop()
    {
        MainUIController.Instance!.OpenScreen(GameScreen.Shop);
        Pass(1);
        Shop.Purchase("skirmora.ruby.480");
        Pass(0.5);
        PressBack();
        Assert.Equal((false, GameScreen.Shop), (Panels.IsAnyFeedbackScreenOpen, MainUIController.Instance.CurrentGameScreen));
    }

    [Theory]
    [InlineData("skirmora.pack.freya")]
    [InlineData("skirmora.pack.constant25gold")]
    public void WhatLastsIsSoldOnce(string id)
    {
        Shop.AddGift(id);
        var before = Wealth;
        Buy(id);
        Shop.PurchasePromoItem(id, RewardType.Gold, 10);
        Shop.CompletePurchase(Shop.GetItemInfo(id)!);
        Assert.False(Panels.IsAnyFeedbackScreenOpen);
        Assert.Equal(before, Wealth);
        Assert.Equal(0, Shop.Statistic.OverallMoneyInEuroSpend);
    }

    [Fact]
    public void ABoughtHeroLeadsWhateverTheLevelUnlessAnotherDoes()
    {
        Settings.SetInt("PlayerLevel", 3);
        var nation = Player.Instance!.CurrentNation!;
        nation.SetCurrentHero(null);
        Assert.False(HeroSkillController.IsHeroLogicUnlocked());
        foreach (var id in (string[])["skirmora.pack.bjoern", "skirmora.pack.freya"])
        {
            Buy(id);
            Assert.Equal((int)Hero.HeroIds.Vikings_Bjoern, nation.GetCurrentHero()?.Id);
        }
        Assert.Equal((true, 3), (HeroSkillController.IsHeroLogicUnlocked(), Leadership.GetStars(nation.GetCurrentHero()!)));
    }

    [Fact]
    public void ALeaderWhoIsBoughtForMoneyGetsHisStarsAtOnce()
    {
        var bjorn = Player.Instance!.GetNationHeroByID((int)Hero.HeroIds.Vikings_Bjoern)!;
        bjorn.SetBought();
        Leadership.Use(bjorn);
        Assert.Equal(1, Leadership.GetStars(bjorn));
        Buy("skirmora.pack.bjoern");
        Assert.Equal(3, Leadership.GetStars(bjorn));
    }

    /// <summary>If the program is killed at any moment of a purchase, the player has either paid and received the item, or neither.</summary>
    [Theory]
    [InlineData("skirmora.goldpack.1500")]
    [InlineData("skirmora.ruby.480.sale")]
    [InlineData("skirmora.pack.bjoern")]
    [InlineData("promo")]
    [InlineData("chest")]
    [InlineData("4")]
    public void AProgramThatStopsAtAnyMomentLosesAndDoublesNothing(string id)
    {
        PlayerOfferController.Instance!.AddNewSale("skirmora.ruby.480.sale", Time.Utc.AddHours(1));
        Have(1000, 100);
        var before = Wealth;
        var moments = new List<string>();
        void Stop()
        {
            var copy = Directory.CreateTempSubdirectory("skirmora-stopped-").FullName;
            foreach (var file in Directory.GetFiles(Folder, "settings*.json"))
                File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
            moments.Add(copy);
        }

        void StopAtChange(int amount, bool increase) => Stop();
        void StopAtItem(string item, DateTime time) => Stop();
        void StopAtHero(Hero hero) => Stop();
        CurrencyGold.OnPlayerGoldChanged.Add(StopAtChange);
        CurrencyRuby.OnPlayerRubiesChanged.Add(StopAtChange);
        IABController.OnInappItemPurchased.Add(StopAtItem);
        Hero.OnHeroValuesChanged.Add(StopAtHero);
        BuffController.OnPotionAddToInventory.Add(Stop);
        UIFeedbackController.OnFeedbackScreenOpened.Add(Stop);
        Buy(id);
        Pass(2);
        Stop();
        var after = Wealth;
        CurrencyGold.OnPlayerGoldChanged.Remove(StopAtChange);
        CurrencyRuby.OnPlayerRubiesChanged.Remove(StopAtChange);
        IABController.OnInappItemPurchased.Remove(StopAtItem);
        Hero.OnHeroValuesChanged.Remove(StopAtHero);
        BuffController.OnPotionAddToInventory.Remove(Stop);
        UIFeedbackController.OnFeedbackScreenOpened.Remove(Stop);
        Assert.NotEqual(before, after);
        Assert.True(moments.Count > 2);

        var found = moments.ConvertAll(StartFrom);
        Assert.All(found, wealth => Assert.Contains(wealth, new[] { before, after }));
        Assert.Equal((before, after), (found[0], found[^1]));
    }

    /// <summary>The belongings of a player who continues from a copy of the profile.</summary>
    static (int, int, int, int) StartFrom(string profile)
    {
        App.Restart();
        CutOffWeb();
        Settings.Open(profile);
        FirstScene.OpenWithoutScreens();
        Pass(0.6);
        var wealth = Wealth;
        App.Restart();
        Directory.Delete(profile, recursive: true);
        return wealth;
    }

    [Fact]
    public void ABundleGivesAllThatIsInItOnce()
    {
        var granted = new List<string>();
        void Note(string id, DateTime time) => granted.Add(id);
        IABController.OnInappItemPurchased.Add(Note);
        var (boost, freya, bundle) = (Shop.GetItemInfo("skirmora.pack.constant25gold")!, Shop.GetItemInfo("skirmora.pack.freya")!, Shop.GetItemInfo("skirmora.goldpack.500")!);
        bundle.Description = $"500 Gold, {boost.ProductID} Pack, {freya.ProductID} Pack, {bundle.ProductID} Pack";
        freya.Description = $"104 Hero, {bundle.ProductID} Pack";
        var gold = CurrencyGold.Gold;
        Shop.ApplyItem(bundle.ProductID);
        IABController.OnInappItemPurchased.Remove(Note);
        Assert.Equal([boost.ProductID, freya.ProductID, bundle.ProductID], granted);
        Assert.Equal((gold + 500, true), (CurrencyGold.Gold, BuffController.Instance!.HasConstantGoldBoost));
    }

    [Fact]
    public void OnlyWhatTheStoreHasSoldCountsAsMoney()
    {
        Have(0, 100);
        Shop.AddGift("skirmora.pack.bjoern");
        Buy("promo");
        Buy("skirmora.goldpack.500");
        Assert.Equal(0, Shop.Statistic.OverallMoneyInEuroSpend);
        Buy("skirmora.ruby.1040");
        Assert.Equal(new(2000 + 500, 1040, 7.99f), Shop.Statistic);
    }

    [Fact]
    public void WhatLastsComesAlongWithASavedGame()
    {
        Buy("skirmora.pack.constant25gold");
        Buy("skirmora.pack.freya");
        var record = SaveController.Instance!.CurrentSaveGame;
        var before = Wealth;
        App.Restart();
        CutOffWeb();
        Settings.Open(Directory.CreateDirectory(Path.Combine(Folder, "other")).FullName);
        FirstScene.OpenWithoutScreens();
        Pass(0.6);
        Assert.Equal(0, Wealth.Owned);
        SaveController.Instance!.LoadSave(record, isOverride: true);
        Assert.Equal(before, Wealth);
    }

    [Fact]
    public void WithoutTheStoreNothingCostsMoney()
    {
        PlayerOfferController.Instance!.AddNewSale("skirmora.ruby.480.sale", Time.Utc.AddHours(1));
        Shop.IsStoreOpen = false;
        HeroTimer.OnHeroTimerEnded.Raise((int)Hero.HeroIds.Vikings_Voodoo);
        MainUIController.Instance!.OpenScreen(GameScreen.Shop, Enums.IabShopType.Heroes);
        Pass(1);
        Panels.CloseAllFeedbackScreens();
        Assert.Single(Seen<UIStoreBonusOffer>(MainUIController.Instance.Element));
        SpecialOfferController.ActiveSpecialOffer!.EndTime = Time.Utc;
        Pass(2);
        Assert.Empty(Seen<UIStoreBonusOffer>(MainUIController.Instance.Element));
        var prices = Seen<PriceTag>(MainUIController.Instance.Element).SelectMany(price => Seen<Caption>(price.Element)).ToList();
        Assert.True(prices.Count > 20);
        Assert.DoesNotContain(prices, price => price.Text.Contains('€'));
        Assert.Empty(Shop.GetInAppProductListOfIabCategory(Enums.IABCategory.Heroes));
        Assert.Equal(4, Shop.GetInAppProductListOfIabCategory(Enums.IABCategory.Goldpack).Count);
        Assert.Null(Shop.GetIabItemOffer(new(RewardType.Rubies, 1)));
        var before = Wealth;
        Shop.Purchase("skirmora.ruby.480");
        Assert.Equal(FeedbackScreen.ShopError, Panels.CurrentFeedbackScreen);
        Assert.Equal(before, Wealth);
    }

    /// <summary>The player can't afford a chest, buys rubies, then the chest, and finally a hero, who leads from then on.</summary>
    [Fact]
    public void AVisitToTheShop()
    {
        Have(0, 3);
        MainUIController.Instance!.OpenScreen(GameScreen.Shop);
        Pass(1);
        Click(Seen<GuiChestOffer>(MainUIController.Instance.Element)[2].Element);
        Click(Seen<PriceTag>(Panels.Find<GuiChestPreview>().Element).Single().Element);
        Assert.Equal(FeedbackScreen.NotEnoughCurrency, Panels.CurrentFeedbackScreen);
        Click(Seen<PriceTag>(Panels.Find<UINotEnoughCurrency>().Element).Single().Element);
        Press(Panels.Find<UITestStore>(), "Button.Buy");
        Press(Panels.Find<UIShopBoughtFeedback>(), "Button.Continue");
        Assert.Equal(103, CurrencyRuby.Rubies);

        Click(Seen<GuiChestOffer>(MainUIController.Instance.Element)[2].Element);
        Click(Seen<PriceTag>(Panels.Find<GuiChestPreview>().Element).Single().Element);
        Assert.True(Panels.Find<UIQuestChest>().IsOn);
        Assert.Equal((700, 78), (CurrencyGold.Gold, CurrencyRuby.Rubies));
        Panels.CloseAllFeedbackScreens();

        MainUIController.Instance.OpenScreen(GameScreen.Shop, Enums.IabShopType.Heroes);
        Pass(1);
        var hero = Seen<UIStoreEntry>(MainUIController.Instance.Element)[3];
        Click(Seen<PriceTag>(hero.Element).Single().Element);
        Press(Panels.Find<UITestStore>(), "Button.Buy");
        Start();
        Assert.Equal((int)Hero.HeroIds.Vikings_Voodoo, Player.Instance!.CurrentNation!.GetCurrentHero()!.Id);
        Assert.Equal((700, 78), (CurrencyGold.Gold, CurrencyRuby.Rubies));
    }
}
