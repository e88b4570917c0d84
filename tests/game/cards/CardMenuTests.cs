namespace Skirmora.Tests;

/// <summary>What the player can do with cards in the menu, what it costs, and what is still there after a crash.</summary>
public sealed class CardMenuTests : PlayerTest
{
    const int Id = 1010;

    public CardMenuTests() => Open();

    static SkillCardController Cards => SkillCardController.Instance!;
    static ActiveSkillData Card => Cards.GetSkillDataById(Id);
    static UIFeedbackController Panels => UIFeedbackController.Instance!;

    void Open()
    {
        Start();
        Pass(5);
        Panels.CloseAllFeedbackScreens();
    }

    static void OpenMenu()
    {
        MainUIController.Instance!.OpenScreen(GameScreen.SkillCardMenu);
        Pass(1);
    }

    /// <summary>Gives the player exactly this much gold and this many rubies.</summary>
    static void Own(int gold, int rubies)
    {
        CurrencyGold.RemoveGold(CurrencyGold.Gold, SinkType.None);
        CurrencyGold.AddGold(gold);
        CurrencyRuby.RemoveRubies(CurrencyRuby.Rubies, SinkType.None);
        CurrencyRuby.AddRubies(rubies);
    }

    static Button? Find(string key) => Seen<Button>(Panels.Find<UIUseRepairUpgradeSkillCard>().Element)
        .FirstOrDefault(button => Seen<Caption>(button).Exists(caption => caption.Text == Texts.Get(key)));

    /// <summary>Simulates a crash and a restart, and returns what the player still has.</summary>
    (int Gold, int Rubies, int Amount, int Better, int Health, bool IsUpgrading, bool IsEquipped) Restart()
    {
        Settings.Flush();
        Open();
        return (CurrencyGold.Gold, CurrencyRuby.Rubies, Card.Amount, Cards.GetSkillDataById(Id + 1).Amount, Card.Health, Card.IsUpgrading, Cards.IsSkillCardSelected(Card));
    }

    [Theory]
    // This button equips the card, because there is a free slot.
    [InlineData("Button.GambleOrUseSkill.Use", 0, 0, 40, false, 0, 0, 1, 0, 40, false, true)]
    [InlineData("Button.Repair", 60, 0, 40, false, 0, 0, 1, 0, 100, false, false)]
    [InlineData("Button.Repair", 59, 0, 40, false, 59, 0, 1, 0, 40, false, false)]
    [InlineData("Button.Repair", 60, 0, 100, false, 60, 0, 1, 0, 100, false, false)]
    [InlineData("Button.Upgrade", 200, 0, 40, false, 0, 0, 1, 0, 40, true, false)]
    [InlineData("Button.Upgrade", 199, 5, 40, false, 199, 5, 1, 0, 40, false, false)]
    [InlineData("Button.FinishNow", 0, 5, 40, true, 0, 0, 0, 1, 100, false, false)]
    [InlineData("Button.FinishNow", 500, 4, 40, true, 500, 4, 1, 0, 40, true, false)]
    [InlineData("Button.GambleOrUseSkill.Use", 0, 0, 40, true, 0, 0, 1, 0, 40, true, false)]
    public void APressTakesThePriceAndGivesWhatItSaysOrDoesNothing(
        string button, int gold, int rubies, int health, bool isUpgrading,
        int goldLeft, int rubiesLeft, int amount, int better, int healthThen, bool isUpgradingThen, bool isEquipped)
    {
        Cards.RemoveSkillFromSelection(Cards.GetCurrentSelectedSkillCards()[1]);
        Cards.AddSkillCardToInventory(Id, 1, refillHealth: true);
        Card.Health = health;
        if (isUpgrading)
            Card.StartSkillUpgrade();
        Own(gold, rubies);
        SaveController.Instance!.Save();
        Panels.OpenFeedbackScreen(FeedbackScreen.GambleOrUseSkillCard, Card);
        Pass(0.5);

        var pressed = Find(button)!;
        Click(pressed);
        Click(pressed);
        Assert.Equal((goldLeft, rubiesLeft, amount, better, healthThen, isUpgradingThen, isEquipped), Restart());
    }

    [Fact]
    public void WhoCannotPayIsToldWhatIsMissing()
    {
        Cards.AddSkillCardToInventory(Id, 1, refillHealth: true);
        Own(gold: 150, rubies: 0);
        Panels.OpenFeedbackScreen(FeedbackScreen.GambleOrUseSkillCard, Card);
        Pass(0.5);
        Click(Find("Button.Upgrade")!);
        Assert.False(Panels.Find<UIUseRepairUpgradeSkillCard>().IsOn);
        Assert.Contains(Seen<Caption>(Panels.Find<UINotEnoughCurrency>().Element), label => label.Text == "50");
    }

    [Fact]
    public void ACardThatIsBeingUpgradedCanBePressedAtOnce()
    {
        Cards.AddSkillCardToInventory(Id, 1, refillHealth: true);
        Card.StartSkillUpgrade();
        MainUIController.Instance!.OpenScreen(GameScreen.SkillCardMenu);
        PassUntil(() => MainUIController.Instance.CurrentGameScreen == GameScreen.SkillCardMenu);
        var card = Seen<UISkillCard>(MainUIController.Instance.Element).First(card => card.GetCurrentActiveSkillId() == Id);
        Assert.True(Seen<Button>(card.Element)[0].IsUsable);
    }

    /// <param name="isPressed">Whether the player presses the button in the moment in which the time is up, such as when the machine wakes up.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NobodyPaysForAnUpgradeThatEndsBeforeHisEyes(bool isPressed)
    {
        OpenMenu();
        Cards.AddSkillCardToInventory(Id, 1, refillHealth: true);
        var now = new DateTime(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);
        Time.UtcClock = () => now;
        Card.StartSkillUpgrade();
        Own(gold: 0, rubies: 9);
        Panels.OpenFeedbackScreen(FeedbackScreen.GambleOrUseSkillCard, Card);
        Pass(1);
        Assert.NotNull(Find("Button.FinishNow"));
        now = now.AddSeconds(Card.UpgradeDurationInSeconds);
        if (isPressed)
            Click(Find("Button.FinishNow")!);
        else
            Pass(1.1);
        Assert.False(Panels.Find<UIUseRepairUpgradeSkillCard>().IsOn);
        Assert.False(Cards.BuyEndOfUpgrade(Card));
        // The player keeps the upgraded card even if the program ends while the card is still flying to its place.
        Assert.True(UpgradesInputBlocker.IsBlocking);
        Assert.Equal((0, 9, 0, 1, 100, false, false), Restart());
    }

    [Fact]
    public void TheMenuFollowsAFlightToItsEndAndIsFreeAfterwards()
    {
        Cards.AddSkillCardToInventory(Id, 1, refillHealth: true);
        OpenMenu();
        Card.StartSkillUpgrade();
        Cards.SkipUpgrade(Card);
        var better = Seen<UISkillCard>(MainUIController.Instance!.Element).First(card => card.GetCurrentActiveSkillId() == Id + 1);
        string Shown() => Seen<CardFace>(better.Element)[0].Amount.Text;
        Assert.Equal("0", Shown());
        Pass(0.6);
        Assert.Single(Seen<UIFlyingSkillCard>(MainUIController.Instance.Element));
        Pass(0.5);
        Assert.Equal("1", Shown());
        Assert.Empty(Seen<UIFlyingSkillCard>(MainUIController.Instance.Element));
        Assert.False(UpgradesInputBlocker.IsBlocking);
    }

    /// <summary>The repaired card appears twice in the menu, and must look repaired in both places.</summary>
    [Fact]
    public void AMendedCardIsSeenWholeWhereverItLies()
    {
        var card = Cards.GetCurrentSelectedSkillCards()[0];
        Cards.AddSkillCardToInventory(card.Id, 1, refillHealth: false);
        card.Health = 30;
        OpenMenu();
        Panels.CloseAllFeedbackScreens();
        Own(gold: 1000, rubies: 0);
        Panels.OpenFeedbackScreen(FeedbackScreen.GambleOrUseSkillCard, card);
        Pass(0.5);
        Click(Find("Button.Repair")!);
        Pass(1);
        // Leaves the anvil without hammering. The card is repaired anyway.
        PressBack();
        Pass(2);
        var views = Seen<UISkillCard>(MainUIController.Instance!.Element).FindAll(view => view.GetActiveSkillData() == card);
        Assert.Equal(2, views.Count);
        Assert.All(views, view => Assert.Contains(Seen<Image>(view.Element), part => part is { Picture.Name: "bar/green", Fill: 1 }));
    }

    /// <summary>All cards check for changes every second, which mustn't allocate memory.</summary>
    [Fact]
    public void AtRestTheMenuLeavesNoGarbage()
    {
        OpenMenu();
        Pass(3);
        var cards = Seen<UISkillCard>(MainUIController.Instance!.Element);
        Assert.True(cards.Count > 18);
        TimeController.OnTickAction.Raise();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            TimeController.OnTickAction.Raise();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
