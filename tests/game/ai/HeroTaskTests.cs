using static Skirmora.AiTasks;

namespace Skirmora.Tests;

/// <summary>How bots use their heroes.</summary>
public sealed class HeroTaskTests : AiTaskTest
{
    static SwarmController Place(Hero.HeroIds hero, int stars)
    {
        var swarm = Place(100, default, Vector2.UnitX);
        swarm.ParentGroup!.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)hero, stars));
        return swarm;
    }

    [Theory]
    [InlineData(60, 50, 0, true)]
    [InlineData(300, 50, 0, false)] // too strong
    [InlineData(60, 75, 0, false)] // too far
    [InlineData(60, 0, 50, false)] // off to the side
    public void AGoatRunsIfSomebodyWeakerStandsInItsWay(int soldiers, float x, float z, bool runs)
    {
        var mine = Place(Hero.HeroIds.Vikings_TerrorGoat, stars: 2);
        Place(soldiers, new(x, z));
        Pass(0.1);
        Assert.Equal(runs ? Outcome.Success : Outcome.Failure, Run(mine, EnemyBeforeGoat(new(null))));
    }

    [Theory]
    [InlineData(1, 50, false, false)]
    [InlineData(2, 50, false, true)]
    [InlineData(2, 110, false, false)] // nobody is near
    [InlineData(2, 50, true, false)] // the enemy is invincible
    public void AGoatExplodesAmongEnemiesIfItsHeroCanSaySo(int stars, float x, bool isEnemySafe, bool explodes)
    {
        var mine = Place(Hero.HeroIds.Vikings_TerrorGoat, stars);
        Place(100, new(x, 16)).SetInvincible(isEnemySafe ? 10 : 0);
        mine.ParentGroup!.UseHeroSkill();
        Pass(1.1);
        mine.ParentGroup.GroupTerrorGoat!.Object.Position = new(50, 0, 0);
        Pass(0.1);
        Run(mine, ActionSetOffGoat());
        Assert.Equal(explodes, mine.ParentGroup.GroupTerrorGoat.IsExploded);
    }

    [Theory]
    [InlineData(17, false)] // the bot stands there
    [InlineData(26, true)]
    [InlineData(26, false, 100)] // the bot is walking there
    public void LightningSparesItsOwnArmy(float x, bool isSafe, float goal = 0)
    {
        var mine = Place(Hero.HeroIds.Vikings_Mjolnar, stars: 1);
        if (goal > 0)
            mine.MoveToPoint(new(goal, 0, 0));
        Pass(0.1);
        Assert.Equal(isSafe ? Outcome.Failure : Outcome.Success, Run(mine, WillMyLightningHitMe(new Vector3(x, 0, 0))));
    }

    [Fact]
    public void ALeapLeadsNoFartherThanTheArmySees()
    {
        var (mine, point) = (Place(100, new(110, 80)), new Shared<Vector3>(default));
        for (var i = 0; i < 50; i++)
        {
            Run(mine, ActionCalcTeleportPoint(point));
            Assert.Equal(point.Value, EnvironmentController.Instance!.KeepInField(point.Value));
            Assert.InRange(Vector3.Distance(point.Value, mine.GetSwarmPosition()), 0, mine.ParentGroup!.AiVision.GetVisibilityRange());
        }
    }
}
