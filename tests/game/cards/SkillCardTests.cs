namespace Skirmora.Tests;

public sealed class SkillCardTests : PlayerTest
{
    static SkillCardController Cards => SkillCardController.Instance!;

    static ActiveSkillType[] Selected => [.. Cards.GetCurrentSelectedSkillCards().Select(card => card.SkillType)];

    static void Wear(ActiveSkillData card, int uses)
    {
        for (; uses > 0; uses--)
            Cards.ReduceSkillHealth(card.Id);
    }

    [Fact]
    public void ChoiceAndWearOutlastTheProgram()
    {
        Start();
        Assert.Equal([ActiveSkillType.Split, ActiveSkillType.Dragon], Selected);
        Cards.RemoveSkillFromSelection(Cards.GetCurrentSelectedSkillCards()[0]);
        Cards.AddSkillCardToInventory(1060, 1, refillHealth: true);
        Cards.AddSkillToSelection(Cards.GetSkillDataById(1060));
        Assert.Equal([ActiveSkillType.Speed, ActiveSkillType.Dragon], Selected);
        var dragon = Cards.GetCurrentSelectedSkillCards()[1];
        Wear(dragon, 3);
        // Simulates a crash: what was saved so far is on the disk, and nothing more is saved on exit.
        Settings.Flush();

        Start();
        Assert.Equal([ActiveSkillType.Speed, ActiveSkillType.Dragon], Selected);
        Assert.Equal(100 - 3 * dragon.UsageCost, Cards.GetCurrentSelectedSkillCards()[1].Health);
    }

    [Fact]
    public void ABrokenCardLeavesItsSlotForGood()
    {
        Start();
        var card = Cards.GetCurrentSelectedSkillCards()[0];
        Wear(card, 100 / card.UsageCost);
        Assert.Equal([ActiveSkillType.Split, ActiveSkillType.Dragon], Selected);
        Wear(card, 1);
        Assert.Equal([ActiveSkillType.None, ActiveSkillType.Dragon], Selected);
        Assert.Equal(0, card.Amount);
        Settings.Flush();

        Start();
        Assert.Equal([ActiveSkillType.None, ActiveSkillType.Dragon], Selected);
    }

    [Fact]
    public void ACardTakesThePlaceOfTheOneThatItReplaces()
    {
        Start();
        Cards.RemoveSkillFromSelection(Cards.GetCurrentSelectedSkillCards()[0]);
        Cards.AddSkillCardToInventory(1060, 1, refillHealth: true);
        Cards.ReplaceSkillFromSelection(1, 1060);
        Assert.Equal([ActiveSkillType.None, ActiveSkillType.Speed], Selected);
    }

    [Fact]
    public void AKillMendsBothCards()
    {
        Start();
        var (split, dragon) = (Cards.GetCurrentSelectedSkillCards()[0], Cards.GetCurrentSelectedSkillCards()[1]);
        Wear(split, 1);
        Wear(dragon, 4);
        var me = Multiplayer.Client.LocalPlayer.Actor;
        SwarmGroupController.OnPlayerKilled.Raise(5, me + 1, false, SwarmController.HitByType.None);
        SwarmGroupController.OnPlayerKilled.Raise(me, me, true, SwarmController.HitByType.None);
        SwarmGroupController.OnPlayerKilled.Raise(5, me, false, SwarmController.HitByType.None);
        Assert.Equal((100, 100 - 4 * dragon.UsageCost + 10), (split.Health, dragon.Health));
    }

    /// <summary>
    /// If a card is upgraded during a battle, the old one stays until it breaks, the match ends or the program dies. Then the better one replaces it.
    /// </summary>
    [Theory]
    [InlineData(false, false, false)]
    [InlineData(true, false, false)]
    [InlineData(true, true, false)]
    [InlineData(true, false, true)]
    public void TheBetterCardTakesThePlaceOfTheOnlyOne(bool isInBattle, bool breaks, bool dies)
    {
        Start();
        var card = Cards.GetCurrentSelectedSkillCards()[0];
        Assert.Equal(1, card.Amount);
        if (isInBattle)
        {
            GameController.Instance!.RestartGame();
            LogoAnimationCanvas.OnMatchCountdownEnded.Raise(false);
        }
        card.StartSkillUpgrade();
        Cards.SkipUpgrade(card);
        Wear(card, isInBattle ? 3 : 0);
        Assert.Equal(card.Id + (isInBattle ? 0 : 1), Cards.GetCurrentSelectedSkillCards()[0].Id);
        if (breaks)
            Wear(card, 100);
        if (dies)
        {
            Settings.Flush();
            Start();
        }
        else if (isInBattle)
            GameController.Instance!.EndMatch();
        Assert.Equal((card.Id + 1, 100), (Cards.GetCurrentSelectedSkillCards()[0].Id, Cards.GetCurrentSelectedSkillCards()[0].Health));

        // If the player gets the old, weaker card again, it has full health.
        Cards.AddSkillCardToInventory(card.Id, 1, refillHealth: false);
        Assert.Equal((1, 100), (Cards.GetSkillDataById(card.Id).Amount, Cards.GetSkillDataById(card.Id).Health));
    }

    [Theory]
    [InlineData(1010, 100, 0)]
    [InlineData(1010, 20, 80)]
    [InlineData(1011, 25, 150)]
    [InlineData(1012, 0, 300)]
    public void MendingACardCostsWhatItLacks(int id, int health, int gold)
    {
        Start();
        var card = Cards.GetSkillDataById(id);
        card.Health = health;
        Assert.Equal((RewardType.Gold, gold), (card.GetRepairCosts().RewardType, card.GetRepairCosts().RewardValue));
        card.Amount = 1;
        Assert.Equal(health <= 20 ? card : null, Cards.CheckForRepairEquipdSkills(onlySelected: false));
        Assert.Null(Cards.CheckForRepairEquipdSkills(onlySelected: true));
    }

    [Theory]
    [InlineData(1010, 1011, 1)]
    [InlineData(1012, 1012, 3)]
    public void AnUpgradeEndsWhileTheProgramIsClosed(int id, int upgrade, int amount)
    {
        Start();
        var (card, now) = (Cards.GetSkillDataById(id), new DateTime(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc));
        card.Amount = 2;
        Time.UtcClock = () => now;
        card.StartSkillUpgrade();
        Pass(1.5);
        Assert.True(card.IsUpgrading);
        Cards.SaveValues();
        Settings.Flush();

        Start();
        Time.UtcClock = () => now.AddSeconds(card.UpgradeDurationInSeconds);
        Pass(1.5);
        Assert.False(Cards.GetSkillDataById(id).IsUpgrading);
        Assert.Equal(amount, Cards.GetSkillDataById(upgrade).Amount);
        Assert.Equal(1, Cards.FinishedUpgradeCount);
    }
}
