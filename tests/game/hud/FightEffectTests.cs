namespace Skirmora.Tests;

public class FightEffectTests : HudTest
{
    readonly SceneObject effects = new() { Components = { new FightFxController() } };

    static SwarmController OwnSwarm => Own.GetSwarms()[0];
    static SwarmController EnemySwarm => Enemy.GetSwarms()[0];

    int Brawls => effects.Children.Count(effect => effect.IsActive);

    void BeginFights(bool areSeen = true, int bots = 2)
    {
        Begin(bots);
        Scenes.Current.Add(effects);
        LookAt(areSeen ? OwnSwarm.GetSwarmPosition() : new Vector3(1000, 0, 0));
        Pass(0.2);
    }

    static void Touch(SwarmController one, SwarmController other) =>
        SwarmsController.OnEnemyArmyCollision.Raise(one, other, Vector3.Zero);

    static void Part(SwarmController one, SwarmController other) =>
        SwarmsController.OnEnemyArmySeparation.Raise(one, other, Vector3.Zero);

    [Fact]
    public void APairBrawlsOnceUntilItParts()
    {
        BeginFights();
        Touch(OwnSwarm, EnemySwarm);
        Touch(EnemySwarm, OwnSwarm);
        Assert.Equal(1, Brawls);
        Pass(3);
        Assert.Equal(1, Brawls);
        Part(EnemySwarm, OwnSwarm);
        Pass(2);
        Assert.Equal(0, Brawls);
    }

    [Theory]
    [InlineData(0.3, 0)]
    [InlineData(0.6, 1)]
    public void ANewBrawlNeedsABreak(double seconds, int newBrawls)
    {
        BeginFights();
        Touch(OwnSwarm, EnemySwarm);
        Pass(0.1);
        Part(OwnSwarm, EnemySwarm);
        Pass(seconds);
        var old = Brawls;
        Touch(OwnSwarm, EnemySwarm);
        Assert.Equal(newBrawls, Brawls - old);
    }

    [Fact]
    public void NobodySeesWhatIsOutOfView()
    {
        BeginFights(areSeen: false);
        Touch(OwnSwarm, EnemySwarm);
        Assert.Equal(0, Brawls);
    }

    [Fact]
    public void ABrawlEndsWithASwarm()
    {
        BeginFights();
        Touch(OwnSwarm, EnemySwarm);
        EnemySwarm.StopAndDeactivateSwarm(false, SwarmController.HitByType.None);
        Pass(2);
        Assert.Equal(0, Brawls);
    }

    [Fact]
    public void AllBrawlsOfASwarmEndWithIt()
    {
        BeginFights(bots: 3);
        OwnSwarm.BoidCount = 200;
        var (middle, angle) = (Helpers.Vector3ToVector2(OwnSwarm.GetSwarmPosition()), 0f);
        foreach (var enemy in Armies.Where(army => army != Own))
        {
            enemy.RequestRespawn(middle + Helpers.PolarToCart(angle += MathF.Tau / 3, OwnSwarm.GetRadius()), legions: 3, heroID: 100, isBot: true);
            enemy.AiVision.DisableAi();
        }
        // Armies can't be harmed right after a respawn, so the test waits until the fights can begin.
        Pass(Balancing.Instance.TimeInInvincibleStateAtRespawn + 1);
        Assert.Equal(3, Brawls);
        OwnSwarm.StopAndDeactivateSwarm(false, SwarmController.HitByType.None);
        Pass(2);
        Assert.Equal(0, Brawls);
    }

    [Theory]
    [InlineData(50, 90, false, "-30")]
    [InlineData(90, 50, true, "-20\n<size=46>From behind!</size>")]
    [InlineData(90, 50, false, "+30")]
    [InlineData(390, 50, false, "+50")]
    [InlineData(400, 50, false, "<size=46>+5 points</size>")]
    public void ThePlayerReadsWhatAFightHasBroughtAndWhy(int own, int enemy, bool isFromBehind, string text)
    {
        BeginFights();
        (OwnSwarm.BoidCount, EnemySwarm.BoidCount) = (own, enemy);
        Touch(OwnSwarm, EnemySwarm);
        var (winner, loser) = own > enemy != isFromBehind ? (OwnSwarm, EnemySwarm) : (EnemySwarm, OwnSwarm);
        winner.ParentGroup!.RequestFightSwarms(winner.GetSwarmId(), loser.GetSwarmId(), isFromBehind, -1, SwarmController.FightType.Direct);
        Assert.Equal([text], ReadLosses());
    }

    [Fact]
    public void ThePlayerReadsOnceWhatAFightHasCost()
    {
        BeginFights();
        Touch(OwnSwarm, EnemySwarm);
        SwarmGroupController.OnSwarmReceiveDamage.Raise(OwnSwarm, EnemySwarm, 7);
        SwarmGroupController.OnSwarmReceiveDamage.Raise(OwnSwarm, EnemySwarm, 3);
        Assert.Equal(["-7"], ReadLosses());
    }

    /// <summary>Reads the losses shown on the field, after moving the camera there: texts off the screen can't be read.</summary>
    string[] ReadLosses()
    {
        var losses = effects.GetInChildren<Canvas>()!;
        LookAt(losses.Parent!.Position);
        Pass(0.5);
        return Read(losses);
    }
}
