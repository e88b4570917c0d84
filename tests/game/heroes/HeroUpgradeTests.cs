using System.Text.Json.Nodes;

namespace Skirmora.Tests;

/// <summary>What the skills of heroes cost, and what the player gets for that.</summary>
public sealed class HeroUpgradeTests : PlayerTest
{
    /// <summary>
    /// Skills of Nurgrim. At level 14, the first two are for sale, for 300 and 450 gold or 10 and 15 rubies. The third is still locked, and the
    /// player already has the last.
    /// </summary>
    const int WarCry = 10011, LongStrides = 10012, ThickSkin = 10013, Charge = 10003;

    const int Gold = 1000, Rubies = 40, Nurgrim = 100;

    static HeroSkillController Heroes => HeroSkillController.Instance!;

    static HeroSkill Find(int id) => Player.Instance!.GetNationHeroByID(Nurgrim)!.GetHeroSkillByID(id)!;

    void Begin(int gold = Gold, int rubies = Rubies)
    {
        Start(14);
        CurrencyGold.ResetGold();
        CurrencyRuby.ResetRubies();
        CurrencyGold.AddGold(gold);
        CurrencyRuby.AddRubies(rubies);
        Leadership.Use(Player.Instance!.GetNationHeroByID(Nurgrim)!);
    }

    static bool Do(string deal, int skill) => deal switch
    {
        "train" => Heroes.BuyTraining(Find(skill)),
        "skip" => Heroes.SkipUpgradeSkill(skill, Nurgrim, isForFree: false),
        "sleep" => Sleep(),
        "film" => Heroes.RentHeroSkillUpgrade(Find(skill)),
        _ => Heroes.InstantUpgradeSkill(skill, Nurgrim),
    };

    static bool Sleep()
    {
        Time.UtcClock = () => DateTime.UtcNow.AddDays(1);
        return true;
    }

    /// <summary>Every button in every state: what it costs, what it gives, and that nothing else changes.</summary>
    [Theory]
    [InlineData("", "train", WarCry, 300, 0, SkillState.Upgrading)]
    [InlineData("", "keep", WarCry, 0, 10, SkillState.Premium)]
    [InlineData("", "skip", WarCry, 0, 0, SkillState.Open)]
    [InlineData("train", "train", WarCry, 0, 0, SkillState.Upgrading)]
    [InlineData("train", "keep", WarCry, 0, 0, SkillState.Upgrading)]
    [InlineData("train", "skip", WarCry, 0, 10, SkillState.Rented)]
    [InlineData("train sleep", "skip", WarCry, 0, 0, SkillState.Rented)]
    [InlineData("train skip", "train", WarCry, 0, 0, SkillState.Rented)]
    [InlineData("train skip", "skip", WarCry, 0, 0, SkillState.Rented)]
    [InlineData("train skip", "keep", WarCry, 0, 10, SkillState.Premium)]
    [InlineData("keep", "train", WarCry, 0, 0, SkillState.Premium)]
    [InlineData("keep", "skip", WarCry, 0, 0, SkillState.Premium)]
    [InlineData("keep", "keep", WarCry, 0, 0, SkillState.Premium)]
    [InlineData("train", "film", WarCry, 0, 0, SkillState.Upgrading)]
    [InlineData("train", "film", LongStrides, 450, 0, SkillState.Rented)]
    [InlineData("train", "train", LongStrides, 0, 0, SkillState.Open)]
    [InlineData("train", "keep", LongStrides, 0, 15, SkillState.Premium)]
    [InlineData("train", "skip", LongStrides, 0, 0, SkillState.Open)]
    [InlineData("", "train", ThickSkin, 0, 0, SkillState.Open)]
    [InlineData("", "keep", ThickSkin, 0, 0, SkillState.Open)]
    [InlineData("", "keep", Charge, 0, 0, SkillState.Premium)]
    public void EachDealTakesItsPriceAndGivesWhatItNames(string before, string deal, int skill, int gold, int rubies, SkillState state)
    {
        Begin();
        foreach (var step in before.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Assert.True(Do(step, WarCry));
        var (goldBefore, rubiesBefore) = (CurrencyGold.Gold, CurrencyRuby.Rubies);

        Assert.Equal(gold + rubies > 0, Do(deal, skill));
        Assert.Equal((gold, rubies, state), (goldBefore - CurrencyGold.Gold, rubiesBefore - CurrencyRuby.Rubies, Find(skill).SkillState));
        // If another skill was being trained, its training goes on.
        Assert.True(skill == WarCry || before != "train" || Heroes.GetCurrentUpgradingSkill() == Find(WarCry));

        var purse = (CurrencyGold.Gold, CurrencyRuby.Rubies);
        Start(14);
        Assert.Equal((purse, state), ((CurrencyGold.Gold, CurrencyRuby.Rubies), Find(skill).SkillState));
    }

    /// <summary>The player is at level 14 and already has Nurgrim's war cry.</summary>
    [Theory]
    [InlineData("", false, null)]
    [InlineData("{ 'Type': 'NationLevel', 'Value': 14 }, { 'Type': 'Skill', 'Value': 10011 }", false, null)]
    [InlineData("{ 'Type': 'NationLevel', 'Value': 15 }", false, "Unlocks at level 15")]
    [InlineData("{ 'Type': 'NationLevel', 'Value': 15 }", true, null)]
    [InlineData("{ 'Type': 'NationLevel', 'Value': 15 }, { 'Type': 'Skill', 'Value': 10012 }", true, "Requires: Long strides")]
    [InlineData("{ 'Type': 'Skill', 'Value': 10011 }, { 'Type': 'Upgrade', 'Value': 10001 }", false, "Requires: Sharp axes")]
    public void ASkillIsSoldOnceAllThatComesBeforeIsThere(string conditions, bool isHeroBought, string? missing)
    {
        Begin();
        Do("keep", WarCry);
        if (isHeroBought)
            Player.Instance!.GetNationHeroByID(Nurgrim)!.UnlockHero(wasIAB: true);
        var row = $"{{ 'ID': 1, 'SkillType': 'Passive', 'UnlockPrice': 10, 'Conditions': [{conditions}] }}".Replace('\'', '"');
        var skill = HeroSkill.ParseSkill(JsonNode.Parse(row)).CloneSkill(Nurgrim);
        skill.UnlockSkill(fromLevelup: true);
        Assert.Equal(missing == null, skill.CanUpgrade(Player.Instance!.CurrentNation, isHeroBought));
        Assert.Equal(missing, HeroSkillController.GetMissingCondition(skill) is { } condition ? UpgradeTexts.Needs(condition) : null);
        Assert.Equal((missing == null, missing == null), (HeroSkillController.IsForSale(skill), Heroes.CanBeTrained(skill)));
    }

    [Theory]
    [InlineData("", "train", 299, 40)]
    [InlineData("", "keep", 1000, 9)]
    [InlineData("train", "skip", 300, 9)]
    public void WhoCantPayLosesNothing(string before, string deal, int gold, int rubies)
    {
        Begin(gold, rubies);
        if (before != "")
            Do(before, WarCry);
        var (purse, state) = ((CurrencyGold.Gold, CurrencyRuby.Rubies), Find(WarCry).SkillState);
        Assert.False(Do(deal, WarCry));
        Assert.Equal((purse, state), ((CurrencyGold.Gold, CurrencyRuby.Rubies), Find(WarCry).SkillState));
    }

    [Fact]
    public void TrainingEndsWhileTheProgramIsClosedAndLastsOneBattle()
    {
        Begin();
        Do("train", WarCry);
        // Pretends that the training began yesterday.
        Find(WarCry).TrainedSince -= TimeSpan.FromDays(1);
        SaveController.Instance!.Save();
        var states = new List<SkillState>();
        Boot(14);
        HeroSkill.OnHeroSkillChanged.Add(Note);
        Pass(2);
        HeroSkill.OnHeroSkillChanged.Remove(Note);
        Assert.Equal([SkillState.Upgrading, SkillState.Rented], states);

        GameController.OnMatchEnded.Raise();
        Assert.Equal(SkillState.Open, Find(WarCry).SkillState);

        void Note(HeroSkill skill)
        {
            if (skill.ID == WarCry)
                states.Add(skill.SkillState);
        }
    }

    [Fact]
    public void TrainingThatIsOverDuringABattleCountsForTheNextOne()
    {
        Arena.ReplaceMaps(spawnsBots: false);
        Begin();
        Do("train", WarCry);
        var tomorrow = Time.Utc.AddDays(1);
        NetworkController.Instance!.StartBattle();
        Pass(12);
        Time.UtcClock = () => tomorrow;
        Pass(3);
        Assert.Equal(SkillState.Upgrading, Find(WarCry).SkillState);

        GameController.Instance!.CancelGame(forceCancel: true, skipWaitingTime: true);
        Pass(1.1);
        Assert.Equal(SkillState.Rented, Find(WarCry).SkillState);
    }

    /// <summary>Every effect that a passive skill promises changes one of the army's factors.</summary>
    [Theory]
    [InlineData(Enums.EffectType.AttackBoost, nameof(ArmyUpgradeEffect.Attack))]
    [InlineData(Enums.EffectType.DefenseBoost, nameof(ArmyUpgradeEffect.Defense))]
    [InlineData(Enums.EffectType.MovementBoost, nameof(ArmyUpgradeEffect.Speed))]
    [InlineData(Enums.EffectType.ArcheryAttackBoost, nameof(ArmyUpgradeEffect.RangeAttackPower))]
    [InlineData(Enums.EffectType.GoatDamage, nameof(ArmyUpgradeEffect.GoatDamage))]
    [InlineData(Enums.EffectType.GoatLifeTime, nameof(ArmyUpgradeEffect.GoatLifeTime))]
    [InlineData(Enums.EffectType.PoisonLifeTime, nameof(ArmyUpgradeEffect.PoisonLifeTime))]
    [InlineData(Enums.EffectType.PoisonSize, nameof(ArmyUpgradeEffect.PoisonSize))]
    [InlineData(Enums.EffectType.PoisonDamage, nameof(ArmyUpgradeEffect.PoisonDamage))]
    public void EverySkillMakesTheArmyWhatItPromises(Enums.EffectType effect, string factor)
    {
        Start(49);
        var sold = 0;
        foreach (var hero in Player.Instance!.CurrentNation!.Heroes.Values)
            foreach (var skill in hero.GetHeroSkillsOfType(Enums.SkillType.Passive).Where(skill => skill.SkillEffects[0].EffectType == effect))
            {
                Assert.Equal(0, Factor());
                CurrencyGold.AddGold(skill.UnlockPrice);
                Heroes.RentHeroSkillUpgrade(skill);
                Assert.Equal(skill.SkillEffects[0].EffectValue / 100f, Factor());
                sold++;
                skill.EndRental();

                float Factor() => HeroSkillController.GetAvailableHeroUpgradeEffects(hero, Enums.SkillType.Passive)
                    .SerializeToHashtable().Single(pair => pair.Key == factor).Value.Or(0f);
            }
        Assert.NotEqual(0, sold);
    }
}
