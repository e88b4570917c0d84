using BuffEffectType = Skirmora.BuffEffect.BuffEffectType;
using PowerUpType = Skirmora.ConquerObjects.PowerUp.PowerUpType;

namespace Skirmora.Tests;

/// <summary>The power-ups that armies get from shrines, and their effects.</summary>
public sealed class PowerUpTests : BattleTest
{
    readonly List<string> news = [];

    public PowerUpTests()
    {
        SwarmGroupController.OnPowerUpAdded.Add(NoteHelp);
        SwarmGroupController.OnPowerUpRemoved.Add(NoteEnd);
        PowerUpManager.OnPowerUpAvailable.Add(NoteSlots);
    }

    public override void Dispose()
    {
        SwarmGroupController.OnPowerUpAdded.Remove(NoteHelp);
        SwarmGroupController.OnPowerUpRemoved.Remove(NoteEnd);
        PowerUpManager.OnPowerUpAvailable.Remove(NoteSlots);
        base.Dispose();
    }

    void NoteHelp(TempBuff buff) => news.Add($"{buff.Type} for {buff.Duration}");
    void NoteEnd(BuffEffectType type) => news.Add($"{type} ends");
    void NoteSlots(PowerUpType first, PowerUpType second, int army) => news.Add($"{first} {second}");

    static SwarmController PlaceOwn(int soldiers = 100) => Place(soldiers, default, Vector2.UnitX, isPlayers: true);

    static void Give(SwarmController swarm, PowerUpType first, PowerUpType second = PowerUpType.None) =>
        swarm.ParentGroup!.CurrentPowerUpManager.SetNewPowerUp(first, second, number: 1);

    [Fact]
    public void AnArmyWithAStarWinsEveryFightAndNothingHarmsItForTenSeconds()
    {
        var swarm = PlaceOwn(20);
        Give(swarm, PowerUpType.PowerStar);
        swarm.ParentGroup!.SendUsePowerUp();
        swarm.ParentGroup.SendUsePowerUp();
        var enemy = Place(200, new(5, 0), -Vector2.UnitX);
        enemy.CurrentSubSwarmState = SwarmController.SubSwarmState.Normal;
        Pass(2);
        Assert.True(swarm.BoidCount > 20);
        Assert.True(enemy.BoidCount < 200);

        var before = swarm.BoidCount;
        enemy.ParentGroup!.Object.Destroy();
        var arrows = SkillCardController.Instance!.GetActiveSkillData(ActiveSkillType.RangeAttack)!.Id;
        UnitCreator.Instance!.CreateBots(1, new(60, 0, 40), boids: 200, skillId1: arrows, skillId2: 0);
        var archers = SwarmsController.Instance!.GetAllSwarmGroups()[^1];
        archers.AiVision.DisableAi();
        Assert.True(archers.UseActiveSkill(ActiveSkillType.RangeAttack, swarm.GetSwarmPosition()));
        Pass(5);
        swarm.ParentGroup.UseActiveSkill(ActiveSkillType.Split);
        Pass(2.5);
        Assert.Equal((before, 2), (swarm.ParentGroup.GetGroupBoidCount(), swarm.ParentGroup.GetSwarmCount()));
        Assert.All(swarm.ParentGroup.GetSwarms(), half => Assert.Equal(SwarmController.SubSwarmState.PowerStar, half.CurrentSubSwarmState));
        Assert.True(swarm.ParentGroup.CurrentPowerUpManager.HasPowerFistActive);

        Pass(1);
        Assert.All(swarm.ParentGroup.GetSwarms(), half => Assert.Equal(SwarmController.SubSwarmState.Normal, half.CurrentSubSwarmState));
        Assert.False(swarm.ParentGroup.CurrentPowerUpManager.HasPowerFistActive);
        Assert.Equal(["PowerStar None", "PowerUpPowerStar for 10", "None None", "PowerUpPowerStar ends"], news);
    }

    [Fact]
    public void AMagnetBringsSoldiersAtOnceAndForAWhileThoseFromAfar()
    {
        var swarm = PlaceOwn(100);
        var far = swarm.GetRadius() * Tuning.PowerUpBoidMagnetDistanceIncreaseFactor * 0.8f;
        Give(swarm, PowerUpType.BoidMagnet);
        swarm.ParentGroup!.SendUsePowerUp();
        Assert.Equal(100 + Tuning.PowerUpBoidMagnetBoidCount, swarm.BoidCount);
        Assert.True(FindsSoldierAt(far));
        Pass(Tuning.PowerUpBoidMagnetDuration);
        Assert.False(FindsSoldierAt(far));

        bool FindsSoldierAt(float distance)
        {
            var before = swarm.BoidCount;
            var group = MapThings.BuildMercenary();
            group.LocalPosition = new(0, 0, distance);
            Scenes.Current.Add(group);
            Pass(0.2);
            group.Destroy();
            return swarm.BoidCount > before;
        }
    }

    [Fact]
    public void WhoComesToAMagnetAcrossTheSeaIsSeenFromTheShoreOn()
    {
        Add(new EnvironmentController(Arena.Field) { Coast = new([new(-25, -25), new(-25, 25), new(25, 25), new(25, -25)], drop: 0) });
        Add(new BoidPool());
        LookAtTheField();
        var swarm = PlaceOwn(20);
        Pass(0.2);
        Give(swarm, PowerUpType.BoidMagnet);
        swarm.ParentGroup!.SendUsePowerUp();
        var swimmers = 0;
        for (var frame = 0; frame < 80; frame++, App.Frame())
            foreach (var soldier in Soldiers().Where(soldier => !EnvironmentController.Instance!.IsWalkable(soldier.Object.Position)))
            {
                swimmers++;
                Assert.Equal(0, soldier.Object.Get<Sprite>()!.Alpha);
            }
        Assert.True(swimmers > 0);
        Assert.All(Soldiers(), soldier => Assert.Equal(1, soldier.Object.Get<Sprite>()!.Alpha));

        List<Boid> Soldiers()
        {
            var soldiers = new List<Boid>();
            swarm.Object.CollectInChildren(soldiers);
            return soldiers;
        }
    }

    [Fact]
    public void AGoatCarriesASecondOneThatFollowsTheFirst()
    {
        var swarm = PlaceOwn();
        Give(swarm, PowerUpType.BoidMagnet, PowerUpType.Bomb);
        for (var uses = 0; uses < 3; uses++)
            swarm.ParentGroup!.SendUsePowerUp();
        Assert.Equal(["BoidMagnet Bomb", "PowerUpBoidMagnet for 20", "Bomb None", "None None"], news);
        // The bomb lies behind the army, which faces east.
        var bomb = SceneObject.Find(BombImpactZone.Name)!;
        Assert.True(bomb.Position.X < -swarm.GetRadius() + 1);
    }

    [Fact]
    public void WhoDiesLosesThemAll()
    {
        var swarm = PlaceOwn();
        Give(swarm, PowerUpType.PowerStar, PowerUpType.Bomb);
        swarm.ParentGroup!.SendUsePowerUp();
        Pass(2);
        swarm.ParentGroup.DeactivateSwarm(swarm, false, SwarmController.HitByType.None, false);
        Assert.Equal((false, false), (PowerUpManager.Instance!.HasPowerUp, PowerUpManager.Instance.IsPowerUpActive));
        Assert.Equal(["PowerUpPowerStar ends", "None None"], news[^2..]);
        Pass(2.1);
        swarm.ParentGroup.Respawn(isBot: false, forceRespawn: true);
        Pass(0.1);
        Assert.NotEqual(SwarmController.SubSwarmState.PowerStar, swarm.ParentGroup.GetSwarms()[0].CurrentSubSwarmState);
    }

    [Fact]
    public void OneShrineRisesAtEachPlaceAndComesBackThere()
    {
        Vector3[] places = [new(60, 0, 40), new(-60, 0, 40)];
        Add(new BattlefieldInfo());
        Add(new PowerUpController(places));
        Add(new TimeController());
        Add(new GameController());
        GameController.Instance!.CurrentMatch = GameController.MatchState.Running;
        Pass(Tuning.PowerUpSpawnFrequence + 0.2);
        Assert.Single(BattlefieldInfo.Instance!.PowerUps);
        Pass(5 * Tuning.PowerUpSpawnFrequence);
        Assert.Equal(places.ToHashSet(), BattlefieldInfo.Instance.PowerUps.Select(shrine => shrine.Object.Position).ToHashSet());

        var swarm = Place(50, new(60, 40), isPlayers: true);
        Pass(Tuning.ConquerTimePowerUp + 0.2);
        Assert.True(PowerUpManager.Instance!.HasPowerUp);
        swarm.InitSwarm(new() { BoidCount = 50 });
        Pass(Tuning.CoolDownPowerUp + 0.2);
        Assert.Equal(2, BattlefieldInfo.Instance.PowerUps.Count(shrine => shrine.ConquerState == ConquerState.Open));
    }
}
