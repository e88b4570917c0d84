using HitIntensity = Skirmora.SwarmLogic.Balancing.HitIntensity;
using SubSwarmState = Skirmora.SwarmLogic.SwarmController.SubSwarmState;

namespace Skirmora.Tests;

/// <summary>Attacks that strike an area: whom they hit, how many times, and who scores.</summary>
public sealed class ZoneTests : BattleTest
{
    static readonly Vector3 Target = new(40, 0, 0);

    /// <summary>Creates the player's army of 200 soldiers, equipped with three-star cards.</summary>
    static SwarmGroupController Begin(ActiveSkillType skill, Vector2 place = default)
    {
        Scenes.Current.Add(new SceneObject { Components = { new NetworkView(NetworkView.Match), new LeaderboardController() } });
        Arena.Equip(skill, skill == ActiveSkillType.Split ? ActiveSkillType.Dragon : ActiveSkillType.Split, stars: 3);
        return Place(200, place, Vector2.UnitX, isPlayers: true).ParentGroup!;
    }

    static uint Points => LeaderboardController.Instance!.GetScoreOfPlayer(SwarmGroupController.Instance!.GetGroupID());

    // The player gets a point for every ten soldiers whom the arrows kill, or would have killed without a shield.
    [Theory]
    [InlineData("", 100, 60, 4)]
    [InlineData("few", 20, 0, 47)] // 2 for the soldiers, and 45 for destroying the army.
    [InlineData("shielded", 100, 100, 4)]
    [InlineData("invincible", 100, 100, 0)]
    [InlineData("gone in time", 100, 100, 0)]
    public void ArrowsHitOnceWhoStandsThereWhenTheyComeDown(string enemy, int before, int after, int points)
    {
        var (archers, victim) = (Begin(ActiveSkillType.RangeAttack), Place(before, new(40, 0)));
        archers.UseActiveSkill(ActiveSkillType.RangeAttack, Target);
        Pass(2.8);
        Assert.Equal(before, victim.BoidCount);
        switch (enemy)
        {
            case "shielded": victim.ActivateShield(1); break;
            case "invincible": victim.SetInvincible(5); break;
            case "gone in time": victim.InitSwarm(new() { BoidCount = (ushort)before, SpawnPosition = new(-60, 50) }); break;
        }
        Pass(3);
        Assert.Equal((after, (uint)points), (victim.IsAlive() ? victim.BoidCount : 0, Points));
        Assert.Equal(0, victim.ShieldCount);
    }

    [Theory]
    [InlineData(0, 0)] // The bot hasn't moved yet, so it has no direction.
    [InlineData(0, 1)]
    public void ABotRunsOutOfTheAreaThatArrowsWillHit(float x, float y)
    {
        var (archers, bot) = (Begin(ActiveSkillType.RangeAttack), Place(30, new(40, 0), new(x, y)).ParentGroup!);
        bot.UpdateBotDifficulty(AiStrength.VeryHard);
        bot.AiVision.EnableAi();
        Pass(0.4);
        archers.UseActiveSkill(ActiveSkillType.RangeAttack, Target);
        Pass(3.5);
        Assert.True(bot.IsAlive());
    }

    [Fact]
    public void ArrowsAlsoHitTheirOwnArmyWithoutPoints()
    {
        var archers = Begin(ActiveSkillType.RangeAttack);
        archers.UseActiveSkill(ActiveSkillType.RangeAttack, Vector3.Zero);
        Pass(3.5);
        Assert.Equal((160, 0u), (archers.GetGroupBoidCount(), Points));
    }

    [Fact]
    public void TheLossesOfAllWhoAreHitTogetherMakePoints()
    {
        var archers = Begin(ActiveSkillType.RangeAttack);
        Place(15, new(40, -8));
        Place(15, new(40, 8));
        archers.UseActiveSkill(ActiveSkillType.RangeAttack, Target);
        Pass(3.5);
        // 3 for the 30 soldiers together, and 45 for each destroyed army.
        Assert.Equal(3u + 2 * 45, Points);
    }

    static void LayBomb(SwarmGroupController army, Vector3 place)
    {
        army.CurrentPowerUpManager.SetNewPowerUp(PowerUp.PowerUpType.Bomb, PowerUp.PowerUpType.None, number: 1);
        army.StartDropBomb(place);
    }

    [Fact]
    public void ABombExplodesOnceWhenItIsArmedAndSetsOffTheNextOne()
    {
        var (army, other) = (Begin(ActiveSkillType.Split), Place(10, new(40, 45)).ParentGroup!);
        var explosions = new List<(int Army, Vector3 Place)>();
        BombImpactZone.OnBombExploded.Add(Note);
        Vector3 near = new(40, 0, 0), next = near + Vector3.UnitZ * (Tuning.PowerUpBombDamageImpactRadius + 1);
        LayBomb(army, near);
        LayBomb(other, next);
        var victim = Place(200, new(40, 0));
        Pass(Tuning.PowerUpBombTimeTillArmed - 0.3);
        Assert.Empty(explosions);
        Pass(0.6);
        Assert.Equal(100, victim.BoidCount);
        Assert.Single(explosions);
        Pass(4);
        BombImpactZone.OnBombExploded.Remove(Note);
        // A bomb that is set off by another one still counts for the army that laid it.
        Assert.Equal([(army.GetGroupID(), near.Z), (other.GetGroupID(), next.Z)], explosions.Select(explosion => (explosion.Army, explosion.Place.Z)));
        Assert.Null(SceneObject.Find(BombImpactZone.Name));

        void Note(int ownerId, Vector3 origin) => explosions.Add((ownerId, origin));
    }

    /// <summary>The army only starts walking a second after it has laid the bomb.</summary>
    [Theory]
    [InlineData(20, true, 20)]
    [InlineData(200, true, 200)]
    [InlineData(4000, true, 4000)]
    [InlineData(200, false, 100)]
    public void AnArmyCanWalkAwayFromItsOwnBomb(int soldiers, bool walks, int left)
    {
        var army = Begin(ActiveSkillType.Split);
        var swarm = army.GetSwarms()[0];
        swarm.InitSwarm(new() { BoidCount = (ushort)soldiers, SpawnPosition = new(-40, 0), SwarmDirection = Vector2.UnitX });
        Pass(0.5);
        LayBomb(army, army.GetBombDropPointBehindSwarms());
        Pass(1);
        if (walks)
            army.MoveToPoint(new(60, 0, 0));
        Pass(4);
        Assert.Equal(left, swarm.BoidCount);
    }

    [Fact]
    public void AnArmyWhoseSwarmsAreFarApartStillDropsItsBomb()
    {
        var army = Begin(ActiveSkillType.Split);
        army.UseActiveSkill(ActiveSkillType.Split);
        Pass(1);
        Assert.Equal(2, army.GetSwarmCount());
        foreach (var (i, swarm) in army.GetSwarms().Index())
            swarm.InitSwarm(new() { BoidCount = 100, SpawnPosition = new(200 * i - 100, 0), SwarmDirection = Vector2.UnitX });
        Pass(0.1);
        LayBomb(army, army.GetBombDropPointBehindSwarms());
        Assert.NotNull(SceneObject.Find(BombImpactZone.Name));
    }

    [Fact]
    public void WhoeverLeavesInTimeHasTouchedABombForNothingButArrowsSetItOffForTheArchers()
    {
        var (archers, owner) = (Begin(ActiveSkillType.RangeAttack), 0);
        var layer = Place(100, new(60, 40)).ParentGroup!;
        BombImpactZone.OnBombExploded.Add(Note);
        LayBomb(layer, Target);
        var victim = Place(200, new(40, 0));
        Pass(0.5);
        victim.InitSwarm(new() { BoidCount = 200, SpawnPosition = new(-60, -50) });
        Pass(4);
        Assert.Equal((200, 0), (victim.BoidCount, owner));

        archers.UseActiveSkill(ActiveSkillType.RangeAttack, Target);
        Pass(3.5);
        BombImpactZone.OnBombExploded.Remove(Note);
        Assert.Equal(archers.GetGroupID(), owner);

        void Note(int ownerId, Vector3 origin) => owner = ownerId;
    }

    [Fact]
    public void AFireballPassesFriendsAndTheInvincibleAndBurnsTheFirstEnemy()
    {
        var army = Begin(ActiveSkillType.Dragon, new(-90, 0));
        var (safe, first, second) = (Place(100, new(-40, 0)), Place(100, default), Place(100, new(50, 0)));
        safe.SetInvincible(10);
        army.UseActiveSkill(ActiveSkillType.Dragon);
        Pass(5);
        Assert.Equal((200, 100, 40, 100), (army.GetGroupBoidCount(), safe.BoidCount, first.BoidCount, second.BoidCount));
        Assert.Equal(6u, Points);
        Assert.Null(SceneObject.Find(DragonAttackTargetZone.Name));
    }

    [Fact]
    public void AFireballThatMeetsNobodyEndsAtTheBorder()
    {
        Begin(ActiveSkillType.Dragon).UseActiveSkill(ActiveSkillType.Dragon);
        Pass(5);
        Assert.Null(SceneObject.Find(DragonAttackTargetZone.Name));
    }

    // The army looks to the right. Three enemies stand 5, 35 and 90 degrees off that direction, and the flags say which of them are hit.
    [Theory]
    [InlineData(1, true, false, false)]
    [InlineData(2, true, true, false)]
    [InlineData(3, true, true, true)]
    public void ASwordReachesFartherAroundWithMoreStars(int stars, params bool[] isHit)
    {
        Arena.Equip(ActiveSkillType.Sword, ActiveSkillType.Split, stars);
        var army = Place(100, default, Vector2.UnitX, isPlayers: true).ParentGroup!;
        var enemies = ((float[])[90, 35, 5]).Select(angle => Place(8, Helpers.Vector3ToVector2(Helpers.PolarToCartVec3(angle, 27)))).Reverse().ToArray();
        var behind = Place(8, new(-27, 0));
        army.UseActiveSkill(ActiveSkillType.Sword);
        Pass(1);
        Assert.Equal(isHit, enemies.Select(enemy => !enemy.IsAlive() || enemy.BoidCount < 8));
        Assert.Equal(8, behind.BoidCount);
    }

    [Fact]
    public void ASplitSlowsDownWhoStandsNearButNotFriends()
    {
        var (army, slowed) = (Begin(ActiveSkillType.Split), new List<SwarmController>());
        var reach = army.GetSwarms()[0].GetRadius();
        var (near, far) = (Place(50, new(reach + 12, 0)), Place(50, new(-80, 60)));
        SwarmController.OnSlowDown.Add(Note);
        army.UseActiveSkill(ActiveSkillType.Split);
        Pass(1);
        SwarmController.OnSlowDown.Remove(Note);
        Assert.Equal([near], slowed);
        Assert.NotEqual(near, far);

        void Note(SwarmController swarm, bool isSlow) => slowed.Add(swarm);
    }

    [Fact]
    public void PoisonTakesSoldiersEverySecondFromEnemiesAlone()
    {
        // Makes the game accept the poison, although the army has no hero who could use it.
        Multiplayer.Register(PoisonCloudZone.Name, ZoneTemplates.BuildPoison, ofPlayer: 4, ofRoom: 4, isHonest: _ => true);
        var (army, victim) = (Begin(ActiveSkillType.Split, new(40, 0)), Place(100, new(40, 0)));
        army.GetSwarms()[0].SetInvincible(20);
        UnitCreator.Instance!.CreatePoisonCloudZone(Target, 5, lifetime: 5, radius: 10, timeToActivate: 1, army.GetGroupID());
        for (var pulse = 0; pulse < 8; pulse++)
        {
            victim.CurrentSubSwarmState = SubSwarmState.Normal;
            Pass(1);
        }
        Assert.Equal(80, victim.BoidCount);
        Assert.Equal(200, army.GetGroupBoidCount());
    }

    [Theory]
    [InlineData(HitIntensity.Critical, 12)] // 12.5 is rounded to the even number.
    [InlineData(HitIntensity.Regular, 6)]
    [InlineData(HitIntensity.Weak, 3)]
    public void AttacksFromAfarGrowWithStrength(HitIntensity intensity, int soldiers)
    {
        Tuning.BaseDamageByLevel = [1, 2, 3, 4, 5];
        Assert.Equal(soldiers, SwarmRangeAttack.GetRangeAttackDamage(4, intensity, new(basic: true) { RangeAttackPower = 1.25f }));
        Assert.Equal(Tuning.BaseRadius + 4 * Tuning.RadiusSteps, SwarmRangeAttack.GetRangeAttackRadius(4));
    }
}
