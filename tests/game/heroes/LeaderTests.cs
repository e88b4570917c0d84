namespace Skirmora.Tests;

/// <summary>Who leads the player's army, and at what price.</summary>
public sealed class LeaderTests : PlayerTest
{
    static Nation Nation => Player.Instance!.CurrentNation!;

    static Hero Find(Hero.HeroIds hero) => Nation.GetHeroByID((int)hero)!;

    /// <summary>At level 12 the player has Nurgrim, Bjorn and Mjolnar, and no others.</summary>
    [Theory]
    [InlineData(Hero.HeroIds.Vikings_Bjoern, 1, 0, 0)]
    [InlineData(Hero.HeroIds.Vikings_Bjoern, 3, 2, null)]
    [InlineData(Hero.HeroIds.Vikings_Bjoern, 3, 3, 3)]
    [InlineData(Hero.HeroIds.Vikings_Teleporter, 1, 0, null)]
    [InlineData(Hero.HeroIds.Vikings_Teleporter, 1, 1, 1)]
    public void GlobesBuyStarsAndTheHeroesOfOthers(Hero.HeroIds id, int stars, int globes, int? paid)
    {
        Start(12);
        CurrencyGlobe.ResetGlobes();
        CurrencyGlobe.AddGlobes(globes);
        SaveController.Instance!.Save();
        Assert.Null(Nation.GetCurrentHero());

        Assert.Equal(paid != null, Leadership.Summon(Find(id), stars));
        Assert.Equal((globes - (paid ?? 0), paid == null ? 0 : stars), (CurrencyGlobe.Globes, Leadership.GetStars(Find(id))));
        // A hero who is already leading isn't paid for again.
        Assert.False(paid != null && Leadership.Summon(Find(id), stars));

        Start(12);
        Assert.Equal((globes - (paid ?? 0), paid == null ? 0 : stars), (CurrencyGlobe.Globes, Leadership.GetStars(Find(id))));
    }

    [Theory]
    [InlineData(Hero.HeroIds.Vikings_Bjoern, 20_000, false)]
    [InlineData(Hero.HeroIds.Vikings_Teleporter, 12_499, false)]
    [InlineData(Hero.HeroIds.Vikings_Teleporter, 12_500, true)]
    public void GoldBuysAHeroWhomOneDoesntHave(Hero.HeroIds id, int gold, bool buys)
    {
        Start(12);
        CurrencyGold.ResetGold();
        CurrencyGold.AddGold(gold);
        Assert.Equal(buys, Leadership.Buy(Find(id)));
        Assert.Equal((buys ? 0 : gold, buys), (CurrencyGold.Gold, Leadership.Leads(Find(id))));

        Start(12);
        Assert.Equal(buys || id == Hero.HeroIds.Vikings_Bjoern, Find(id).Ownership == Ownership.Owning);
    }

    [Fact]
    public void AHeroWhoIsBoughtWaitsForTheOneWhoLeadsForGlobes()
    {
        Start(12);
        CurrencyGold.AddGold(20_000);
        Leadership.Summon(Find(Hero.HeroIds.Vikings_Bjoern), stars: 2);
        Assert.True(Leadership.Buy(Find(Hero.HeroIds.Vikings_Teleporter)));
        Assert.Equal(2, Leadership.GetStars(Find(Hero.HeroIds.Vikings_Bjoern)));
    }

    [Fact]
    public void AHeroBoughtForMoneyLeadsWithAllStarsAtOnce()
    {
        Start(12);
        var hero = Find(Hero.HeroIds.Vikings_Teleporter);
        hero.UnlockHero(wasIAB: true);
        Assert.True(Leadership.Use(hero));
        Assert.Equal(3, Leadership.GetStars(hero));
    }

    [Fact]
    public void ALevelUpBringsAHeroAndTheirSkillsAtOnce()
    {
        Start(15);
        Assert.False(Leadership.Use(Find(Hero.HeroIds.Vikings_Voodoo)));
        Level.AddXp(Level.GetXpAmountForLevelUp());
        Assert.True(Leadership.Use(Find(Hero.HeroIds.Vikings_Voodoo)));
        Assert.Equal([true, true, false, false], Find(Hero.HeroIds.Vikings_Voodoo).GetHeroSkills().Select(skill => skill.LockState == LockState.Unlocked));
    }

    /// <summary>Level 14 unlocks a skill for Bjorn. If he was bought, he already has it, and the player gets rubies instead.</summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 2)]
    public void ALevelThatUnlocksNothingBringsRubies(bool wasBought, int gift)
    {
        Start(13);
        var hero = Find(Hero.HeroIds.Vikings_Bjoern);
        if (wasBought)
            hero.UnlockHero(wasIAB: true);
        Leadership.Use(hero);
        var rubies = CurrencyRuby.Rubies;
        Level.AddXp(Level.GetXpAmountForLevelUp());
        SaveController.Instance!.Save();
        Start(13);
        Assert.Equal((14, rubies + gift), (Level.PlayerLevel, CurrencyRuby.Rubies));
        Assert.Equal(wasBought ? null : 30012, HeroSkillController.SkillOfNewLevel?.ID);
    }

    [Fact]
    public void AHeroLeavesWhenHisTimeIsUp()
    {
        Start(12);
        var hero = Find(Hero.HeroIds.Vikings_Bjoern);
        MainUIController.Instance!.OpenScreen(GameScreen.MainScreen);
        Leadership.Use(hero);
        Wait(0.9);
        Assert.True(Leadership.Leads(hero));
        Wait(0.2);
        Assert.Null(Nation.GetCurrentHero());

        // Making him leader again restarts his time, and setting the clock back doesn't extend it.
        Leadership.Use(hero);
        Wait(0.9);
        Assert.True(Leadership.Leads(hero));
        Wait(-5);
        Assert.True(Leadership.Leads(hero));
        Wait(1);
        Assert.Null(Nation.GetCurrentHero());
    }

    [Fact]
    public void TheLatestHeroLeadsNobodyWhileTheOwnerHasSwitchedHimOff()
    {
        Start(25);
        Pass(5);
        var hero = Find(Hero.HeroIds.Vikings_TerrorGoat);
        CurrencyGlobe.AddGlobes(9);
        Assert.True(Leadership.Summon(hero, stars: 2));
        Balancing.Instance.IsNewHeroesEnabled = false;
        Assert.Null(Nation.GetCurrentHero());
        // The player has paid for him, so nobody else takes his place without a question.
        UIReplaceHero.AskFor(Find(Hero.HeroIds.Vikings_Bjoern), stars: 1, static () => Assert.Fail("He is gone."));
        Assert.True(UIFeedbackController.Instance!.Find<UIReplaceHero>().IsOn);
        Leadership.Welcome(Find(Hero.HeroIds.Vikings_Teleporter));
        Assert.Equal(hero, Nation.ChosenHero);
        SaveController.Instance!.Save();
        // The next start has the usual numbers again, and he is back for the rest of his time.
        Start(25);
        Assert.True(Leadership.Leads(hero.Id));
    }

    [Fact]
    public void AServersNegativeTimeIsntSaved()
    {
        Start(12);
        Balancing.Instance.HeroTimerDurationInMinutes = -7;
        Assert.True(Leadership.Summon(Find(Hero.HeroIds.Vikings_Bjoern), stars: 1));
        Assert.Equal(0, Nation.SaveNation().Object("Heroes").Object($"{(int)Hero.HeroIds.Vikings_Bjoern}").Object("Leads").Int("DurationInMinutes", -1));
    }

    /// <summary>Moves the clock on by this fraction of the time for which a hero leads the army.</summary>
    static void Wait(double share)
    {
        var now = Time.Utc.AddMinutes(share * Balancing.Instance.HeroTimerDurationInMinutes);
        Time.UtcClock = () => now;
        Pass(2);
    }
}
