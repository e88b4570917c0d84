namespace Skirmora.Tests;

/// <summary>What must be true at every moment of a battle with eight armies, whatever they do to each other.</summary>
public sealed class WholeBattleTests : GameTest
{
    readonly List<Boid> drawn = [];

    static void Begin()
    {
        App.Restart();
        // With a fake web, the tuning file is applied in the first frame, and not at a random moment.
        PlayerTest.CutOffWeb();
        Registry.Fill();
        FirstScene.OpenWithoutScreens(levelWithoutTutorial: 1);
        Scenes.Load(Skirmish.Name);
        Pass(3);
    }

    [Fact]
    public void ItMakesNoDifferenceWhoLooks()
    {
        var unseen = Play();
        Assert.Equal(unseen, Play(LookAtTheField));

        static string[] Play(Action? look = null)
        {
            Begin();
            look?.Invoke();
            for (var orders = 0; orders < 10; orders++)
            {
                SwarmsController.Instance!.GetAllSwarmGroups().ForEach(army => army.GetSwarms().ForEach(Attract));
                GiveOrder(SwarmGroupController.Instance!);
                Pass(5);
            }
            return Arena.CountSoldiers();
        }

        static void Attract(SwarmController swarm) => swarm.AttractBoids(3);
    }

    [Fact]
    public void ArmiesStayWhole()
    {
        Begin();
        LookAtTheField();
        for (var seconds = 0; seconds < 300; seconds++)
        {
            if (seconds % 5 == 0)
                GiveOrder(SwarmGroupController.Instance!);
            Pass(1);
            SwarmsController.Instance!.GetAllSwarmGroups().ForEach(Check);
        }
    }

    static void LookAtTheField()
    {
        var camera = Camera.Main!;
        camera.Object.Get<CameraController>()!.IsEnabled = false;
        (camera.Object.Position, camera.Size) = (new(0, 21, -20), 100);
    }

    static void GiveOrder(SwarmGroupController army)
    {
        army.MoveToPoint(Arena.Somewhere());
        army.UseActiveSkill(ActiveSkillType.Split);
    }

    void Check(SwarmGroupController army)
    {
        var (swarms, spare) = (army.GetSwarms(), army.GetSwarmPool());
        Assert.Equal(4, swarms.Union(spare).Count());
        Assert.Equal(4, swarms.Count + spare.Count);
        Assert.Equal(army.IsAlive() ? 1 : 0, swarms.Count(swarm => swarm.HasHero));
        Assert.All(swarms, swarm => Assert.InRange(swarm.GetCurrentBoidCount(), 1, Balancing.Instance.MaxBoidAmount));
        Assert.All(swarms, swarm => Assert.DoesNotContain(swarm.StayAwayFromThisSwarms, enemy => !enemy.IsAlive()));
        Assert.All(swarms, swarm => Assert.InRange(CountDrawn(swarm), 0, swarm.GetCurrentBoidCount() + 1 + Companions));
        Assert.All(spare, swarm => Assert.Equal(0, CountDrawn(swarm)));
    }

    /// <summary>The most companions that a swarm can have here: ballista, catapult and dragon. The hero is counted separately.</summary>
    const int Companions = 3;

    int CountDrawn(SwarmController swarm)
    {
        drawn.Clear();
        swarm.Object.CollectInChildren(drawn);
        return drawn.Count;
    }
}
