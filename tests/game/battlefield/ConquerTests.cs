namespace Skirmora.Tests;

/// <summary>What happens to armies that stand where there is something to win.</summary>
public sealed class ConquerTests : BattleTest
{
    static readonly Vector2 Here = new(0, 0), Away = new(60, 40);

    readonly List<int> conquerors = [];

    public ConquerTests()
    {
        Add(new BattlefieldInfo());
        ConquerObject.OnObjectSuccessfulConquered.Add((army, type, place, id) => conquerors.Add(army));
    }

    static T Build<T>(SceneObject thing) where T : ConquerObject
    {
        foreach (var item in NetworkView.Number([thing]))
            Scenes.Current.Add(item);
        return thing.Get<T>()!;
    }

    static void Send(SwarmController swarm, Vector2 place) =>
        swarm.InitSwarm(new() { BoidCount = (ushort)swarm.BoidCount, SpawnPosition = place });

    [Fact]
    public void ASoldiersCampJoinsWhoeverStandsThereLongEnough()
    {
        var camp = Build<MercenaryCamp>(ConquerTemplates.BuildCamp());
        var swarm = Place(20, Here);
        Pass(Tuning.ConquerTimeMercenaryCamp - 1);
        Assert.Equal((ConquerState.Conquering, swarm.GetGroupId(), 20), (camp.ConquerState, camp.GetCurrentOwnerId(), swarm.BoidCount));
        Assert.InRange(camp.Progress, 0.8f, 0.95f);

        Pass(1.5);
        Assert.Equal((ConquerState.CoolDown, 20 + camp.SoldierValue), (camp.ConquerState, swarm.BoidCount));

        // Who stays through the cool-down has to enter again.
        Pass(Tuning.CoolDownMercenaryCamp);
        Assert.Equal(ConquerState.Open, camp.ConquerState);
        Send(swarm, Away);
        Pass(0.2);
        Send(swarm, Here);
        Pass(0.2);
        Assert.Equal(ConquerState.Conquering, camp.ConquerState);
        Assert.Equal([swarm.GetGroupId()], conquerors);
    }

    [Fact]
    public void TheLargestSwarmConquers()
    {
        var stone = Build<RuneStone>(ConquerTemplates.BuildRuneStone());
        var (first, equal, larger) = (Place(20, Away), Place(20, -Away), Place(30, Away with { X = -60 }));
        // Around the stone, too far from each other to fight.
        foreach (var (swarm, place, owner) in new[] { (first, new(0, 9), first), (equal, new(-8, -5), first), (larger, new Vector2(8, -5), larger) })
        {
            Send(swarm, place);
            Pass(0.1);
            Assert.Equal(owner.GetGroupId(), stone.GetCurrentOwnerId());
        }
        Pass(3);
        Send(larger, Away);
        Pass(0.1);
        Assert.Equal((ConquerState.Conquering, first.GetGroupId()), (stone.ConquerState, stone.GetCurrentOwnerId()));
        Assert.InRange(stone.Progress, 0, 0.1f);

        Send(first, Away);
        Send(equal, -Away);
        Pass(0.1);
        Assert.Equal((ConquerState.Open, 0), (stone.ConquerState, stone.GetCurrentOwnerId()));
        Assert.Empty(conquerors);
    }
}
