/*
 * Plays out how prizes change hands: an army stands near one, a countdown runs, the prize pays and
 * then cools down until it opens again. The constructor sets up the controllers and a listener
 * that collects the winners' ids in conquerors. A test builds a prize, puts armies down with the
 * inherited Place, moves them with Send and lets game time run with Pass before it looks at the
 * state. Most waits stop a little before or after a limit, so the passes of one test add up and
 * can't be reordered or changed singly.
 */
namespace Skirmora.Tests;

/// <summary>How armies win camps, treasures and other prizes by standing near them.</summary>
public sealed class ConquerTests : BattleTest
{
    /// <summary>
    /// The two points lie about 72 units apart, so an army at Away, or at its mirror image -Away,
    /// is out of reach of a prize at Here.
    /// </summary>
    static readonly Vector2 Here = new(0, 0), Away = new(60, 40);

    readonly List<int> conquerors = [];

    public ConquerTests()
    {
        Add(new BattlefieldInfo());
        Add(new GameController());
        // Notes the winner of each conquest, so a test can tell one win from two and a win from
        // none.
        ConquerObject.OnObjectSuccessfulConquered.Add((army, type, place, id) => conquerors.Add(army));
    }

    static T Build<T>(SceneObject thing) where T : ConquerObject
    {
        // A prize is added by way of NetworkView.Number, and whatever that yields goes into the
        // scene, before its component is fetched.
        foreach (var item in NetworkView.Number([thing]))
            Scenes.Current.Add(item);
        return thing.Get<T>()!;
    }

    /// <summary>
    /// Starts the swarm anew at the place with its present number of soldiers. It is there at once
    /// instead of marching, so short passes of 0.1 or 0.2 seconds are enough afterwards.
    /// </summary>
    static void Send(SwarmController swarm, Vector2 place) =>
        swarm.InitSwarm(new() { BoidCount = (ushort)swarm.BoidCount, SpawnPosition = place });

    [Fact]
    public void ASoldiersCampJoinsWhoeverStandsThereLongEnough()
    {
        var camp = Build<MercenaryCamp>(ConquerTemplates.BuildCamp());
        var swarm = Place(20, Here);
        // Stops one second before the win: the army is already the owner but has gained no
        // soldiers yet.
        Pass(Tuning.ConquerTimeMercenaryCamp - 1);
        Assert.Equal((ConquerState.Conquering, swarm.GetGroupId(), 20), (camp.ConquerState, camp.GetCurrentOwnerId(), swarm.BoidCount));
        Assert.InRange(camp.Progress, 0.8f, 0.95f);

        // Together with the wait above this is half a second more than the countdown needs, so the
        // cool-down has only just begun.
        Pass(1.5);
        Assert.Equal((ConquerState.CoolDown, 20 + camp.SoldierValue), (camp.ConquerState, swarm.BoidCount));

        // An army that has stayed through the cool-down must leave and come back to win the camp again.
        Pass(Tuning.CoolDownMercenaryCamp);
        Assert.Equal(ConquerState.Open, camp.ConquerState);
        Send(swarm, Away);
        Pass(0.2);
        Send(swarm, Here);
        Pass(0.2);
        Assert.Equal(ConquerState.Conquering, camp.ConquerState);
        // Still a single win, because the second countdown has only started.
        Assert.Equal([swarm.GetGroupId()], conquerors);
    }

    [Fact]
    public void TheCountdownFadesOnlyForArmiesThatMarchAcross()
    {
        Scenes.Current.Add(new SceneObject { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = 60 } } });
        var camp = Build<MercenaryCamp>(ConquerTemplates.BuildCamp());
        // Follows the exact nesting of the sign: one canvas below the UIConquerObject, and one
        // Sign below the canvas's first child. Single throws if that layout changes.
        var sign = camp.Object.GetInChildren<UIConquerObject>()!.Object.Children.OfType<Canvas>().Single().Children[0].Children.OfType<UIConquerObject.Sign>().Single();
        var swarm = Place(20, Here);
        Pass(Tuning.ConquerTimeMercenaryCamp + 1);
        // The army stands still on the camp here, and the sign stays fully opaque.
        Assert.Equal((ConquerState.CoolDown, 1), (camp.ConquerState, sign.Alpha));

        // The goal lies far beyond the camp, so the army is still near the sign after half a
        // second, when it is faded, and long past it ten seconds later, when it is opaque again.
        swarm.MoveToPoint(new(0, 0, 1000));
        Pass(0.5);
        Assert.InRange(sign.Alpha, 0.1f, 0.3f);
        Pass(10);
        Assert.Equal(1, sign.Alpha);
    }

    [Fact]
    public void TheLargestSwarmConquers()
    {
        var stone = Build<RuneStone>(ConquerTemplates.BuildRuneStone());
        var (first, equal, larger) = (Place(20, Away), Place(20, -Away), Place(30, Away with { X = -60 }));
        // The armies stand around the stone, too far apart to fight.
        foreach (var (swarm, place, owner) in new[] { (first, new(0, 9), first), (equal, new(-8, -5), first), (larger, new Vector2(8, -5), larger) })
        {
            Send(swarm, place);
            Pass(0.1);
            Assert.Equal(owner.GetGroupId(), stone.GetCurrentOwnerId());
        }
        // Lets the larger army gain some progress, so that the check below can show that the next
        // owner starts again near zero instead of inheriting it.
        Pass(3);
        Send(larger, Away);
        Pass(0.1);
        Assert.Equal((ConquerState.Conquering, first.GetGroupId()), (stone.ConquerState, stone.GetCurrentOwnerId()));
        Assert.InRange(stone.Progress, 0, 0.1f);

        Send(first, Away);
        Send(equal, -Away);
        Pass(0.1);
        // With nobody near, the owner's id is 0.
        Assert.Equal((ConquerState.Open, 0), (stone.ConquerState, stone.GetCurrentOwnerId()));
        Assert.Empty(conquerors);
    }

    static int Gold => GameController.Instance!.GoldCollectedInSession;

    [Fact]
    public void ATreasureComesAfterAWhileAndPaysHalfToWhoPlaysAlone()
    {
        var treasure = Build<Treasure>(ConquerTemplates.BuildTreasure());
        var swarm = Place(20, Here, isPlayers: true);
        // A treasure starts in its cool-down, with its volume switched off, so the army waiting
        // there can't win it yet.
        Pass(Tuning.CoolDownTreasure - 1);
        Assert.Equal((ConquerState.CoolDown, false), (treasure.ConquerState, treasure.Object.Get<Volume>()!.IsEnabled));

        // The army that is already waiting there wins the treasure.
        Pass(1.5 + Tuning.ConquerTimeTreasure);
        Assert.Equal((ConquerState.CoolDown, 12), (treasure.ConquerState, Gold));
        Assert.Equal([swarm.GetGroupId()], conquerors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AHeapOfGoldIsTakenOnceAndComesBack(bool byPlayer)
    {
        var heap = MapThings.BuildGold();
        Scenes.Current.Add(heap);
        var (swarm, taken) = (Place(20, Here, isPlayers: byPlayer), 0);
        // Gold reported for another army or with the wrong isPlayer flag counts as 1000, which
        // pushes the sum out of the range of 1 to 5 checked below.
        CollectableGold.OnPlayerPickedUpGold.Add((army, gold, place, isPlayer) => taken += army == swarm.GetGroupId() && isPlayer == byPlayer ? gold : 1000);
        Pass(29);
        Assert.InRange(taken, 1, 5);
        // A bot's gold is reported by the event too, but doesn't enter the session's gold.
        Assert.Equal(byPlayer ? taken : 0, Gold);

        Send(swarm, Away);
        Pass(32);
        Assert.True(heap.Get<Sprite>()!.IsEnabled);
    }

    [Fact]
    public void AMinePaysWhoWaitsHoweverManyStandThere()
    {
        var mine = ConquerTemplates.BuildMine();
        Scenes.Current.Add(mine);
        var worth = mine.Get<GoldMine>()!.RewardForCapture;
        // The two armies stand 16 units apart on either side of the mine. They are equally strong,
        // and the player is paid all the same.
        var swarm = Place(20, new(8, 0), isPlayers: true);
        var other = Place(20, new(-8, 0));
        // The reward has to fall between the 9th and the 11th second of waiting.
        Pass(9);
        Assert.Equal(0, Gold);
        Pass(2);
        Assert.Equal(worth, Gold);

        // Staying doesn't pay twice. The cart only refills after everybody has left, and then the army has to come back.
        Pass(60);
        Assert.Equal(worth, Gold);
        Send(swarm, Away);
        Send(other, Away);
        // The refill takes between 25 and 31 seconds from the moment both armies are gone: the
        // mine is still cooling down here, and 6 seconds later the returning army can earn a
        // second reward.
        Pass(25);
        Assert.Equal(ConquerState.CoolDown, mine.Get<GoldMine>()!.ConquerState);
        Pass(6);
        Send(swarm, new(8, 0));
        Pass(11);
        Assert.Equal(2 * worth, Gold);
    }

    [Fact]
    public void BotsAreSentToWhatTheyCanTake()
    {
        var (camp, map) = (Build<MercenaryCamp>(ConquerTemplates.BuildCamp()), BattlefieldInfo.Instance!);
        var (strong, weak) = (Place(100, Here), Place(10, Away));
        Pass(1);
        Assert.Equal(camp, map.GetClosest(default, strong.ParentGroup, ConquerObject.Type.MercenaryCamp));
        // The camp is held by 100 soldiers, so 10 aren't sent there. Once the strong army has
        // left, they are.
        Assert.Null(map.GetClosest(default, weak.ParentGroup, ConquerObject.Type.MercenaryCamp));
        // The weak army stands at Away, so the strong one goes to the opposite side.
        Send(strong, -Away);
        Pass(0.2);
        Assert.Equal(camp, map.GetClosest(default, weak.ParentGroup, ConquerObject.Type.MercenaryCamp));

        // Bots are sent to the camp again shortly before it opens.
        Send(strong, Here);
        Pass(Tuning.ConquerTimeMercenaryCamp + 1);
        // One second of the cool-down has already passed, so 11 remain here and the camp isn't
        // offered. After 3 more seconds 8 remain and it is, so the lead time lies between the two.
        // The 9 seconds after that end one second past the opening.
        Pass(Tuning.CoolDownMercenaryCamp - 12);
        Assert.Null(map.GetClosest(default, weak.ParentGroup, ConquerObject.Type.MercenaryCamp));
        Pass(3);
        Assert.Equal(camp, map.GetClosest(default, weak.ParentGroup, ConquerObject.Type.MercenaryCamp));

        // An army that has stayed at the camp since winning it would wait in vain, so it isn't sent there until it has left.
        Pass(9);
        Assert.Equal(ConquerState.Open, camp.ConquerState);
        // The strong army still stands there, yet the weak one is sent: an army that can't win the
        // camp doesn't hold others off.
        Assert.Equal((null, camp), (map.GetClosest(default, strong.ParentGroup, ConquerObject.Type.MercenaryCamp), map.GetClosest(default, weak.ParentGroup, ConquerObject.Type.MercenaryCamp)));
        Send(strong, Away);
        Pass(0.2);
        Assert.Equal(camp, map.GetClosest(default, strong.ParentGroup, ConquerObject.Type.MercenaryCamp));
    }
}
