namespace Skirmora.Tests;

/// <summary>What the small windows do with the player's money, hero and settings.</summary>
public sealed class PanelTests : PlayerTest
{
    public PanelTests()
    {
        Start();
        Pass(5);
        Panels.CloseAllFeedbackScreens();
    }

    static UIFeedbackController Panels => UIFeedbackController.Instance!;

    static T Open<T>(FeedbackScreen screen, object? param = null, object? param2 = null) where T : UIFeedbackPanelBase
    {
        Assert.True(Panels.OpenFeedbackScreen(screen, param, param2));
        return Panels.Find<T>();
    }

    /// <summary>Presses the price button for this currency.</summary>
    static void Buy(UIFeedbackPanelBase panel, RewardType currency)
    {
        Pass(0.5);
        Click(Seen<PriceButton>(panel.Element).Single(button => button.CurrencyType == currency).Element);
    }

    [Fact]
    public void AGlobeCostsExactlyItsPriceAndWhoLacksOneCoinIsTold()
    {
        var price = Balancing.Instance.GoldToGlobesExchangePrice;
        CurrencyGold.RemoveGold(CurrencyGold.Gold - 2 * price + 1, SinkType.None);
        var globes = CurrencyGlobe.Globes;
        var panel = Open<UIExchangeToMana>(FeedbackScreen.ExchangeGlobes, new Reward(RewardType.Globes, globes + 1));
        Assert.Contains(Texts.Get("Panel.ExchangeGlobes.Target", globes + 1, globes), Seen<Label>(panel.Element).Select(label => label.Text));

        Buy(panel, RewardType.Gold);
        // Nothing is missing any more.
        Assert.Contains(Texts.Get("Panel.ExchangeGlobes.Text"), Seen<Label>(panel.Element).Select(label => label.Text));
        Assert.Equal((price - 1, globes + 1), (CurrencyGold.Gold, CurrencyGlobe.Globes));
        Assert.True(panel.IsOn);

        Buy(panel, RewardType.Gold);
        Assert.Equal((price - 1, globes + 1), (CurrencyGold.Gold, CurrencyGlobe.Globes));
        Assert.False(panel.IsOn);
        Assert.Equal(FeedbackScreen.NotEnoughCurrency, Panels.CurrentFeedbackScreen);
        Assert.Contains(Seen<Caption>(Panels.Find<UINotEnoughCurrency>().Element), label => label.Text == "1");
    }

    [Fact]
    public void APaidRepairHealsTheCardAndIsntPaidTwice()
    {
        var card = new ActiveSkillData { SkillType = ActiveSkillType.Sword, Stars = 2, Health = ActiveSkillData.MaxHealth / 4 };
        var gold = CurrencyGold.Gold;
        var panel = Open<UIAskForRepair>(FeedbackScreen.AskForSkillRepair, card, false);
        Buy(panel, RewardType.Gold);
        Assert.Equal((ActiveSkillData.MaxHealth, gold - 150), (card.Health, CurrencyGold.Gold));
        Assert.False(panel.IsOn);
        panel.ActionRepair();
        Assert.Equal(gold - 150, CurrencyGold.Gold);
    }

    [Fact]
    public void NobodyIsAskedToRepairWhatAnUpgradeHasMadeWhole()
    {
        var card = SkillCardController.Instance!.GetCurrentSelectedSkillCards()[0];
        card.Health = 10;
        card.StartSkillUpgrade();
        var panel = Open<UIAskForRepair>(FeedbackScreen.AskForSkillRepair, card, false);
        Assert.True(panel.IsOn);
        SkillCardController.Instance.SkipUpgrade(card);
        Pass(0.5);
        Assert.False(panel.IsOn);
    }

    /// <summary>The card may have worn more on the player's other machine, whose state has just come.</summary>
    [Fact]
    public void NobodyPaysForARepairByThePriceOfAnOldState()
    {
        var saves = SaveController.Instance!;
        saves.Save();
        var panel = Open<UIAskForRepair>(FeedbackScreen.AskForSkillRepair, SkillCardController.Instance!.GetCurrentSelectedSkillCards()[0], false);
        saves.LoadSave(saves.CurrentSaveGame, isOverride: true);
        Assert.False(panel.IsOn);
    }

    [Fact]
    public void TheGiftIsThePlayersBeforeTheChestIsOpen()
    {
        var hero = Player.Instance!.CurrentNation!.GetHeroByID(100)!;
        Assert.Equal(Ownership.Open, hero.Ownership);
        Open<UIWelcomeGift>(FeedbackScreen.WelcomeGift).OpenGift();
        PressBack();
        Assert.False(Panels.IsAnyFeedbackScreenOpen);

        Start();
        Assert.Equal(Ownership.Owning, Player.Instance!.CurrentNation!.GetHeroByID(100)!.Ownership);
    }

    [Fact]
    public void NobodyIsAskedAgainAboutEquipmentWhoDoesntWantTo()
    {
        var panel = Open<UINotFullyEquiped>(FeedbackScreen.NotFullyEquiped, GameScreen.Hero);
        Pass(0.5);
        var never = Seen<Switch>(panel.Element).Single();
        Click(never);
        Assert.False(Settings.Bool("EquipCheckEnabled", missing: true));
        Click(never);
        Assert.True(Settings.Bool("EquipCheckEnabled", missing: true));
    }

    [Theory]
    [InlineData("https://example.org/terms", true)]
    [InlineData("http://example.org", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("calc.exe", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("", false)]
    public void OnlyPagesOfTheWebAreOpened(string address, bool opens)
    {
        Uri? opened = null;
        WebPage.Fake = page => opened = page;
        Balancing.Instance.UrlTermsOfUse = address;
        var links = new UIAppInfoButtons();
        Scenes.Current.Add(new Canvas { Order = 150, Children = { links } });
        Assert.Equal(opens, links.Element.Children[0].IsActive);
        Assert.Equal(opens, WebPage.Open(address));
        Assert.Equal(opens, opened != null);
        if (!opens)
            return;
        Click((Element)links.Element.Children[0]);
        Assert.Equal(address.TrimEnd('/') + (address.EndsWith("terms") ? "" : "/") + "?lang=en", opened!.AbsoluteUri);
    }
}
