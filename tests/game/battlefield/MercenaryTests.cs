namespace Skirmora.Tests;

public sealed class MercenaryTests : BattleTest
{
    static Mercenary Wait(Vector3 place, params int[] probabilities)
    {
        var volume = new Volume();
        var group = new Mercenary(volume) { RespawnTimer = 5, Probabilities = probabilities };
        Scenes.Current.Add(new SceneObject { LocalPosition = place, Layer = BattleLayers.Items, Components = { volume, group } });
        return group;
    }

    [Fact]
    public void AGroupJoinsWhoTouchesItAndOthersComeLater()
    {
        var group = Wait(new(0, 0, 20), 0, 0, 100, 0, 0);
        var swarm = Place(5, default);
        Assert.Equal(3, group.GroupSize);
        swarm.MoveToPoint(new(0, 0, 100));
        Pass(2);
        Assert.Equal((8, 0), (swarm.GetCurrentBoidCount(), group.GroupSize));
        Pass(4.5);
        Assert.Equal(3, group.GroupSize);
    }

    [Fact]
    public void AFewSoldiersMakeAPointTogether()
    {
        Scenes.Current.Add(new SceneObject { Components = { new NetworkView(NetworkView.Match), new LeaderboardController() } });
        var swarm = Place(5, default, isPlayers: true);
        foreach (var (soldiers, points) in new[] { (4, 0), (4, 0), (4, 1), (7, 1), (1, 2) })
        {
            swarm.AddBoids(soldiers);
            Assert.Equal((uint)points, LeaderboardController.Instance!.GetScoreOfPlayer(swarm.GetGroupId()));
        }
    }

    // The chances of groups of 1, 2, 3, 4 and 5 soldiers. They needn't add up to 100. Without exactly five chances, all sizes are equally likely.
    [Theory]
    [InlineData(new[] { 33, 33, 33, 0, 0 }, new[] { 1, 2, 3 })]
    [InlineData(new[] { 100 }, new[] { 1, 2, 3, 4, 5 })]
    public void TheChancesSayHowLargeGroupsAre(int[] probabilities, int[] sizes)
    {
        var groups = Enumerable.Range(0, 60).Select(number => Wait(new(number, 0, 50), probabilities)).ToArray();
        Assert.Equal(sizes, groups.Select(group => group.GroupSize).Distinct().Order());
        Assert.Equal(probabilities.Length == 5 ? 0 : 1, Lines.Count(line => line.StartsWith("Probability-List")));
    }

    [Fact]
    public void NobodyWaitsInsideARock()
    {
        var group = Wait(new(40, 0, 0), 100, 0, 0, 0, 0);
        var rock = MapThings.BuildObstacle("rock/0", 3);
        rock.LocalPosition = new(41, 0, 0);
        Scenes.Current.Add(rock);
        Pass(10);
        Assert.False(group.Object.IsActive);
    }
}
