namespace Skirmora.Tests;

public sealed class HidingTests : BattleTest
{
    static SceneObject[] Plant(int trees, Vector3 place = default)
    {
        var grove = Enumerable.Range(0, trees)
            .Select(_ => MapThings.MakeHidingPlace(new("tree") { LocalPosition = place, Components = { new Sprite("tree/fir/0") } })).ToArray();
        foreach (var tree in grove)
            Scenes.Current.Add(tree);
        return grove;
    }

    [Theory]
    [InlineData(5, 1, true)]
    [InlineData(15, 1, false)]
    [InlineData(15, 2, true)]
    [InlineData(80, 3, false)]
    [InlineData(80, 4, true)]
    [InlineData(81, 60, false)] // An army this large never hides.
    public void TheMoreSoldiersTheMoreTreesHideThem(int soldiers, int trees, bool areHidden)
    {
        var swarm = Place(soldiers, default);
        Plant(trees);
        Pass(0.1);
        Assert.Equal(areHidden, swarm.IsHiddenInTrees);
    }

    [Fact]
    public void TreesAtTheEdgeHideNobodyAndNoneHideWhoMeetsAnEnemy()
    {
        var (aside, fighter) = (Place(80, new(-50, 0)), Place(80, new(50, 0)));
        Plant(6, new(-50, 0, 8));
        Plant(6, new(50, 0, 0));
        Pass(0.5);
        Assert.Equal((false, true), (aside.IsHiddenInTrees, fighter.IsHiddenInTrees));
        // An army that fights among trees can be seen, even if it wins.
        Place(30, new(64, 0));
        Pass(0.5);
        Assert.True(fighter.GetCurrentBoidCount() > 80);
        Assert.False(fighter.IsHiddenInTrees);
    }

    [Fact]
    public void WhoLeavesTheTreesOrIsHitOrGrowsIsSeen()
    {
        var (walker, victim, eater) = (Place(5, new(-50, 0)), Place(5, new(50, 0)), Place(5, default));
        Plant(1, new(-50, 0, 0));
        Plant(1, new(50, 0, 0));
        Plant(1);
        Pass(0.1);
        victim.RemoveBoids(1);
        Assert.Equal((true, false, true), (walker.IsHiddenInTrees, victim.IsHiddenInTrees, eater.IsHiddenInTrees));
        walker.MoveToPoint(new(-50, 0, 100));
        eater.AddBoids(10);
        Pass(2);
        Assert.Equal((false, false), (walker.IsHiddenInTrees, eater.IsHiddenInTrees));
    }

    [Theory]
    [InlineData(0.4, 0)]
    [InlineData(1, 1)]
    public void OnlyWhoStaysAmongTreesReadsOfHiding(double seconds, float alpha)
    {
        LookAtTheField();
        var swarm = Place(5, default, isPlayers: true);
        Pass(0.1);
        var word = swarm.Object.GetInChildren<IngameGameFeedback>()!;
        var grove = Plant(1);
        Pass(seconds);
        Assert.True(swarm.IsHiddenInTrees);
        Assert.Equal(alpha, ((Element)word.Object).Alpha);
        grove[0].Destroy();
        Pass(1);
        Assert.Equal(0, ((Element)word.Object).Alpha);
    }

    [Fact]
    public void ADeathElsewhereLeavesNobodyHalfSeen()
    {
        LookAtTheField();
        var (swarm, victim) = (Place(5, default), Place(5, new(50, 0)));
        var grove = Plant(1);
        Pass(1);
        grove[0].Destroy();
        Pass(0.3);
        Assert.InRange(OpacityOf(swarm), 0, 250);
        victim.StopAndDeactivateSwarm(false, SwarmController.HitByType.None);
        Assert.Equal(255, OpacityOf(swarm));
    }

    [Fact]
    public void ASwarmThatWasHiddenIsSeenWhenItIsNeededAgain()
    {
        LookAtTheField();
        var swarm = Place(60, default);
        var army = swarm.ParentGroup!;
        army.UseActiveSkill(ActiveSkillType.Split);
        var other = army.GetSwarms()[1];
        var grove = Plant(10);
        other.ParentGroup!.MoveToSwarmCenter(default);
        Pass(0.8);
        Assert.True(other.IsHiddenInTrees);
        Assert.InRange(OpacityOf(other), 0, 60);

        army.FinishMergeSwarms(swarm, other);
        foreach (var tree in grove)
            tree.Destroy();
        army.GetActiveSkill(ActiveSkillType.Split)!.StopCoolDown();
        army.UseActiveSkill(ActiveSkillType.Split);
        Assert.Same(other, army.GetSwarms()[1]);
        Assert.Equal(255, OpacityOf(other));
    }

    static int OpacityOf(SwarmController swarm)
    {
        var rings = new List<Ring>();
        swarm.Object.CollectInChildren(rings);
        return rings[0].Color.A;
    }
}
