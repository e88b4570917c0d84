namespace Skirmora.Tests;

/// <summary>Which hero leads the player's army.</summary>
public sealed class LeaderTests : PlayerTest
{
    [Theory]
    [InlineData(9, null, 0)]
    [InlineData(10, Hero.HeroIds.Vikings_Bjoern, 10201)]
    [InlineData(12, Hero.HeroIds.Vikings_Mjolnar, 10101)]
    [InlineData(16, Hero.HeroIds.Vikings_Voodoo, 10301)]
    [InlineData(20, Hero.HeroIds.Vikings_Teleporter, 10401)]
    [InlineData(25, Hero.HeroIds.Vikings_TerrorGoat, 10501)]
    public void TheLatestLeads(int level, Hero.HeroIds? leader, int card)
    {
        Start(level);
        Pass(2);
        var hero = Player.Instance!.CurrentNation!.GetCurrentHero();
        Assert.Equal((leader, card), ((Hero.HeroIds?)hero?.Id, hero?.GetActiveHeroSkillDataId() ?? 0));
    }

    [Fact]
    public void ALevelUpBringsTheNextOneAtOnce()
    {
        Start(15);
        Pass(2);
        Level.PlayerLevel = 16;
        Assert.Equal((int)Hero.HeroIds.Vikings_Voodoo, Player.Instance!.CurrentNation!.GetCurrentHero()?.Id);
    }

    [Fact]
    public void APeriodEndsOnceAndBeginsAnewWithTheNextLead()
    {
        Start(12);
        Pass(2);
        var (timer, ends) = (new HeroTimer(), 0);
        HeroTimer.OnHeroTimerEnded.Add(Count);
        timer.Restart();
        timer.UpdateTimer(101);
        Assert.Equal(0, ends);
        var past = timer.Serialize();
        past["DurationInMinutes"] = 0;
        timer.Deserialize(past);
        timer.UpdateTimer(101);
        timer.UpdateTimer(101);
        HeroTimer.OnHeroTimerEnded.Remove(Count);
        Assert.Equal((1, false), (ends, timer.IsTimerRunning));
        timer.Restart();
        Assert.True(timer.GetTimeLeft().TotalMinutes > 5000);

        void Count(int hero) => ends++;
    }
}
