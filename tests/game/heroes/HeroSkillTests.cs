using System.Text.Json.Nodes;
using SwarmState = Skirmora.SwarmLogic.SwarmController.SwarmState;

namespace Skirmora.Tests;

/// <summary>What heroes do for their armies.</summary>
public sealed class HeroSkillTests : BattleTest
{
    static SwarmGroupController Begin(ActiveSkillType hero, int stars = 1, int soldiers = 100)
    {
        var army = Place(soldiers, default, Vector2.UnitX, isPlayers: true).ParentGroup!;
        army.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)hero, stars));
        return army;
    }

    static SwarmController Enemy(float x, int soldiers = 100) => Place(soldiers, new(x, 0));

    [Theory]
    [InlineData(ActiveSkillType.WildStrike)]
    [InlineData(ActiveSkillType.LightningStrike)]
    [InlineData(ActiveSkillType.ProtectiveShield)]
    [InlineData(ActiveSkillType.PoisonCloud)]
    [InlineData(ActiveSkillType.Teleporter)]
    [InlineData(ActiveSkillType.TerrorGoat)]
    public void ASkillCoolsDownAndWorksAgainAfterADeath(ActiveSkillType hero)
    {
        var army = Begin(hero);
        Assert.True(army.UseHeroSkill(new Vector3(30, 0, 0)));
        Assert.False(army.UseHeroSkill(new Vector3(30, 0, 0)));
        Pass(0.3);
        army.DeactivateSwarm(army.GetSwarms()[0], false, SwarmController.HitByType.Bomb, false);
        Pass(3);
        Assert.False(army.CanUseHeroSkill());
        army.Respawn(isBot: false, forceRespawn: true);
        Pass(0.1);
        Assert.Equal((SwarmState.Normal, false), (army.GetCurrentSwarmState(), army.IsBusy));
        Assert.True(army.UseHeroSkill(new Vector3(30, 0, 0)));
    }

    [Fact]
    public void NurgrimCharges()
    {
        var army = Begin(ActiveSkillType.WildStrike);
        army.MoveToPoint(new(100, 0, 0));
        var speed = SpeedOf(army.GetSwarms()[0]);
        army.UseHeroSkill();
        Assert.InRange(SpeedOf(army.GetSwarms()[0]), 1.4f * speed, 3 * speed);
        Pass(0.9);
        Assert.Equal(speed, SpeedOf(army.GetSwarms()[0]), 0);
        // The charge is over, but whoever falls in the next moment still counts as beaten by it.
        Assert.Equal(Enums.EffectType.WildStrike, army.CurrentActiveHeroEffectType);
        Pass(0.2);
        Assert.Equal(Enums.EffectType.None, army.CurrentActiveHeroEffectType);
    }

    [Fact]
    public void WhoHasntWalkedYetChargesIntoTheField()
    {
        var army = Begin(ActiveSkillType.WildStrike);
        var swarm = Place(100, new(-60, 0), isPlayers: true);
        swarm.ParentGroup!.LeadBy(army.HeroSkillData!);
        swarm.ParentGroup.UseHeroSkill();
        Pass(1);
        Assert.InRange(swarm.GetSwarmPosition().X, -50, -20);
    }

    /// <summary>The shield mustn't replace a power star, or the longer protection after a respawn.</summary>
    [Fact]
    public void BjornsShieldTakesNoBetterProtectionAway()
    {
        var army = Begin(ActiveSkillType.ProtectiveShield, stars: 2);
        var swarm = army.GetSwarms()[0];
        swarm.SetInvincible(20);
        army.UseHeroSkill();
        Pass(5.1);
        Assert.Equal((true, false), (swarm.IsInvincible(), swarm.IsInvincibleWithProtectiveShield));

        swarm.SetPowerStar(2);
        army.HeroSkill!.StopCoolDown();
        army.UseHeroSkill();
        Assert.Equal(SwarmController.SubSwarmState.PowerStar, swarm.CurrentSubSwarmState);
        Pass(2.1);
        Assert.Equal((true, true), (swarm.IsInvincible(), swarm.IsInvincibleWithProtectiveShield));
        Pass(3);
        Assert.False(swarm.IsInvincible());
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 10)]
    public void BjornProtectsAndStrikesBack(int stars, int won)
    {
        var army = Begin(ActiveSkillType.ProtectiveShield, stars);
        army.UseHeroSkill();
        var enemy = Enemy(45, soldiers: 100);
        enemy.CurrentSubSwarmState = SwarmController.SubSwarmState.Normal;
        enemy.MoveToPoint(default);
        Pass(3.9);
        Assert.Equal((100 + won, 100 - won), (army.GetGroupBoidCount(), enemy.BoidCount));
    }

    [Fact]
    public void WhoSplitsUnderBjornsShieldIsSafeWithBothHalvesForAsLongAsTheDomesAreSeen()
    {
        Add(new FXPool(BattleEffects.All));
        LookAtTheField();
        var army = Begin(ActiveSkillType.ProtectiveShield, soldiers: 200);
        army.UseHeroSkill();
        Pass(1);
        Assert.True(army.UseActiveSkill(ActiveSkillType.Split));
        Pass(0.2);
        Assert.Equal((2, 2), (CountSafe(), CountDomes()));
        Pass(3);
        Assert.Equal((0, 0), (CountSafe(), CountDomes()));

        int CountSafe() => army.GetSwarms().Count(swarm => swarm.IsInvincible());

        int CountDomes()
        {
            var domes = new List<HeroAuraFx>();
            army.Object.CollectInChildren(domes);
            return domes.Count;
        }
    }

    [Fact]
    public void WhoTouchesBjornsShieldLearnsOfHim()
    {
        var own = Place(100, new(45, 0), isPlayers: true);
        var bjorn = Place(100, default).ParentGroup!;
        bjorn.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)Hero.HeroIds.Vikings_Bjoern, stars: 2));
        var striker = 0;
        SwarmGroupController.OnStruckByHero.Add(Note);
        bjorn.UseHeroSkill();
        own.MoveToPoint(default);
        Pass(3.9);
        SwarmGroupController.OnStruckByHero.Remove(Note);
        Assert.Equal((90, bjorn.GetGroupID()), (own.BoidCount, striker));

        void Note(int attackerId) => striker = attackerId;
    }

    [Fact]
    public void LightningStrikesFriendAndFoeWhoStay()
    {
        var army = Begin(ActiveSkillType.LightningStrike);
        var (near, far) = (Enemy(34), Enemy(70));
        army.UseHeroSkill(new Vector3(17, 0, 0));
        Pass(1.3);
        Assert.Equal((100, 100), (army.GetGroupBoidCount(), near.BoidCount));
        Pass(0.5);
        Assert.Equal((75, 75, 100), (army.GetGroupBoidCount(), near.BoidCount, far.BoidCount));
    }

    [Fact]
    public void PoisonHurtsWhoFollows()
    {
        var army = Begin(ActiveSkillType.PoisonCloud);
        army.SwarmUpgrades.PoisonDamage = 2;
        army.MoveToPoint(new(100, 0, 0));
        var pursuer = Enemy(-28);
        army.UseHeroSkill();
        Pass(4);
        Assert.InRange(pursuer.BoidCount, 70, 90);
        Assert.Equal(100, army.GetGroupBoidCount());
    }

    // Whoever was hit can't be harmed for 3 s. The goal counts those who then fall within 6 s, whoever beats them.
    [Theory]
    [InlineData(true, 20, 8.5, 1)]
    [InlineData(true, 20, 9.5, 0)]
    [InlineData(true, 100, 0, 1)]
    [InlineData(false, 20, 8.5, 0)]
    public void WhoeverIsWeakenedByPoisonFallsToIt(bool isOwn, int damage, double pause, int counts)
    {
        var (own, other, victim) = (Place(100, new(-60, 0), isPlayers: true), Place(100, new(60, 0)), Place(100, default));
        Add(new MissionController());
        MissionController.Instance!.LoadValues(new()
        {
            ["BattleQuest"] = new JsonArray(MissionController.Instance.GetAllMissionsForOverview().Find(goal => goal.MissionTarget == MissionTarget.KillWithPoisonCloud)!.Save()),
        });
        victim.HitByRangeAttack((isOwn ? own : other).GetGroupId(), damage, SwarmController.HitByType.PoisonCloud);
        Pass(pause);
        if (victim.IsAlive())
            victim.HitByRangeAttack(other.GetGroupId(), 100, SwarmController.HitByType.Bomb);
        Assert.Equal((false, counts), (victim.IsAlive(), MissionController.Instance.GetCurrentMission()!.CurrentValue));
    }

    [Theory]
    [InlineData(1, 100)]
    [InlineData(2, 80)]
    public void FreyaLeapsAndLandsOnEnemies(int stars, int left)
    {
        var army = Begin(ActiveSkillType.Teleporter, stars);
        var enemy = Enemy(63);
        army.UseHeroSkill(new Vector3(40, 0, 0));
        army.MoveToPoint(new(-100, 0, 0));
        Pass(0.7);
        Assert.InRange(army.GetGroupCenter().X, 35, 45);
        // Armies at the landing place have a moment to leave before the hero strikes.
        Pass(0.7);
        Assert.Equal(100, enemy.BoidCount);
        Pass(0.3);
        Assert.Equal((100, left), (army.GetGroupBoidCount(), enemy.BoidCount));
    }

    [Fact]
    public void FreyaStrikesOnASlowMachineToo()
    {
        var army = Begin(ActiveSkillType.Teleporter, stars: 2);
        var enemy = Enemy(63);
        army.UseHeroSkill(new Vector3(40, 0, 0));
        for (var frames = 0; frames < 14; frames++)
            App.Frame(0.3f);
        Assert.Equal(80, enemy.BoidCount);
    }

    /// <summary>An order that is given during a dash waits until the dash ends. If the army leaps before that, the order is cancelled.</summary>
    [Fact]
    public void AfterALeapTheArmyStaysWhereItWas()
    {
        var army = Begin(ActiveSkillType.Teleporter);
        army.GetSwarms()[0].StartSpeedUp(2, 1);
        army.MoveToPoint(new(0, 0, -90));
        army.UseHeroSkill(new Vector3(40, 0, 0));
        Pass(4);
        Assert.InRange(Vector3.Distance(army.GetGroupCenter(), new(40, 0, 0)), 0, 1);
    }

    [Fact]
    public void ALeapIntoTheSeaEndsOnLand()
    {
        var army = Begin(ActiveSkillType.Teleporter);
        army.UseHeroSkill(new Vector3(500, 0, 0));
        Pass(1);
        Assert.InRange(army.GetGroupCenter().X, 80, Arena.Field.X / 2);
    }

    [Fact]
    public void TheGoatTramplesAndExplodesOnceAndTheArmyWaitsForIt()
    {
        Scenes.Current.Add(new SceneObject { Components = { new NetworkView(NetworkView.Match), new LeaderboardController() } });
        var army = Begin(ActiveSkillType.TerrorGoat, stars: 2);
        var enemy = Enemy(40);
        army.UseHeroSkill();
        Assert.True(army.IsBusy);
        army.MoveToPoint(new(0, 0, 90));
        Pass(1.2);
        Assert.Equal(100 - 20, enemy.BoidCount);
        Assert.Equal(2u, LeaderboardController.Instance!.GetScoreOfPlayer(army.GetGroupID()));
        army.GroupTerrorGoat!.Object.Position = new(20, 0, 0);
        Pass(0.1);
        army.GroupTerrorGoat.InitExplosion();
        army.GroupTerrorGoat.InitExplosion();
        Assert.InRange(army.GetGroupCenter().Length(), 0, 1);
        Pass(1.2);
        Assert.False(army.IsBusy);
        army.MoveToPoint(new(0, 0, 90));
        Assert.InRange(SpeedOf(army.GetSwarms()[0]), 3, 30);
    }

    /// <summary>Armies are slower while they aim, so the aiming has to end when the goat starts running.</summary>
    [Fact]
    public void AGoatEndsTheAiming()
    {
        Arena.Equip(ActiveSkillType.RangeAttack, ActiveSkillType.Dragon);
        var army = Begin(ActiveSkillType.TerrorGoat, stars: 2);
        army.UseActiveSkill(ActiveSkillType.RangeAttack);
        Assert.True(army.UseHeroSkill());
        Assert.Equal(SwarmState.TerrorGoat, army.GetCurrentSwarmState());
        Pass(1.2);
        army.GroupTerrorGoat!.InitExplosion();
        Pass(1.2);
        Assert.Equal((SwarmState.Normal, SwarmState.Normal), (army.GetCurrentSwarmState(), army.GetSwarms()[0].CurrentSwarmState));
    }

    /// <summary>If the player aims just after the army has split, its halves mustn't merge again.</summary>
    [Fact]
    public void HalvesThatDashApartStayTwoWhateverIsAimedMeanwhile()
    {
        var army = Begin(ActiveSkillType.LightningStrike);
        army.UseActiveSkill(ActiveSkillType.Split);
        Pass(0.1);
        for (var press = 0; press < 4; press++)
        {
            army.UseHeroSkill();
            Pass(0.1);
        }
        Assert.Equal((2, SwarmState.Split), (army.GetSwarmCount(), army.GetSwarms()[0].CurrentSwarmState));
    }

    /// <summary>A player whose goat explodes early gets the next one sooner, but nobody ever has two.</summary>
    [Fact]
    public void TheArmyWaitsForItsNextGoatFromTheExplosionOn()
    {
        var army = Begin(ActiveSkillType.TerrorGoat, stars: 2);
        army.UseHeroSkill();
        var skill = (ActiveHeroSkillTerrorGoat)army.HeroSkill!;
        Pass(2);
        UnitCreator.Instance!.CreateTerrorGoat(default, skill.GetGoat(Vector3.UnitX));
        Assert.Single(Multiplayer.Client.Room.Objects.All, made => made.Template == TerrorGoat.Name);
        Assert.Equal(ActiveSkillState.CanUse, skill.SkillState);
        army.GroupTerrorGoat!.InitExplosion();
        Pass(skill.GetCoolDown() - 0.2);
        Assert.False(army.UseHeroSkill());
        Pass(0.3);
        Assert.True(army.UseHeroSkill());
    }

    [Fact]
    public void TheGoatStaysInTheFieldUntilItsTimeIsOver()
    {
        var army = Begin(ActiveSkillType.TerrorGoat);
        army.UseHeroSkill();
        var way = 0f;
        for (var step = 0; step < 70; step++)
        {
            var from = army.GroupTerrorGoat!.Object.Position;
            Pass(0.05);
            var to = army.GroupTerrorGoat!.Object.Position;
            Assert.InRange(MathF.Abs(to.X), 0, Arena.Field.X / 2);
            Assert.InRange(MathF.Abs(to.Z), 0, Arena.Field.Y / 2);
            way += Vector3.Distance(from, to);
        }
        Assert.InRange(way, 70, 110);
        Pass(3);
        Assert.Null(army.GroupTerrorGoat);
    }

    /// <summary>A running goat explodes when the hunt for a golden goat begins, so that its army can take part.</summary>
    [Fact]
    public void TheGoatExplodesWhenAGoldenOneIsToBeHunted()
    {
        var army = Begin(ActiveSkillType.TerrorGoat);
        army.UseHeroSkill();
        Pass(1.2);
        LiveMissionController.OnLiveMissionStarted.Raise(new() { LiveMissionType = LiveMissionType.KillerKing });
        Assert.False(army.GroupTerrorGoat!.IsExploded);
        LiveMissionController.OnLiveMissionStarted.Raise(new() { LiveMissionType = LiveMissionType.GoldenGoat });
        Assert.True(army.GroupTerrorGoat.IsExploded);
    }

    [Theory]
    [InlineData(ActiveSkillType.LightningStrike, "another press")]
    [InlineData(ActiveSkillType.LightningStrike, "death")]
    [InlineData(ActiveSkillType.LightningStrike, "a contest of arrows")]
    [InlineData(ActiveSkillType.Teleporter, "another press")]
    [InlineData(ActiveSkillType.Teleporter, "death")]
    [InlineData(ActiveSkillType.Teleporter, "a pause")]
    [InlineData(ActiveSkillType.Teleporter, "a strike")]
    public void AimingEnds(ActiveSkillType hero, string by)
    {
        var (army, zooms) = (Begin(hero), 0);
        ActiveHeroSkillLightningStrike.OnZoomInCameraForRangeAttack.Add(Count);
        ActiveHeroSkillTeleport.OnZoomInCameraForTeleport.Add(Count);
        army.UseHeroSkill();
        Assert.True(army.HeroSkill is AimedSkill { IsAiming: true });
        switch (by)
        {
            case "another press": army.UseHeroSkill(); break;
            case "death": army.DeactivateSwarm(army.GetSwarms()[0], false, SwarmController.HitByType.Bomb, false); break;
            case "a pause": App.Pause(); break;
            case "a contest of arrows": LiveMissionController.OnLiveMissionStarted.Raise(new() { LiveMissionType = LiveMissionType.ArrowFestival }); break;
            case "a strike": army.UseHeroSkill(new Vector3(30, 0, 0)); break;
        }
        ActiveHeroSkillLightningStrike.OnZoomInCameraForRangeAttack.Remove(Count);
        ActiveHeroSkillTeleport.OnZoomInCameraForTeleport.Remove(Count);
        Assert.Equal((SwarmState.Normal, 1), (army.GetCurrentSwarmState(), zooms));

        void Count() => zooms++;
    }

    /// <summary>An army can only use its own hero's attack, and no stronger, wider or more often than that hero allows.</summary>
    [Theory]
    [InlineData(ActiveSkillType.LightningStrike, 25, 9, true)]
    [InlineData(ActiveSkillType.LightningStrike, 26, 9, false)]
    [InlineData(ActiveSkillType.LightningStrike, 25, 12, false)]
    [InlineData(ActiveSkillType.Teleporter, 25, 9, false)]
    public void OnlyAnHonestStrikeIsMade(ActiveSkillType hero, int damage, float size, bool isMade)
    {
        var army = Begin(hero);
        for (var strikes = 0; strikes < 3; strikes++)
            UnitCreator.Instance!.CreateHeroRangeAttackTargetZone(default, damage, size, ActiveHeroSkillLightningStrike.Delay, army.GetGroupID());
        Pass(2);
        Assert.Equal(isMade ? 100 - damage : 100, army.GetGroupBoidCount());
    }

    /// <summary>A client accepts another player's skill a little before it should be ready, but only once.</summary>
    [Fact]
    public void NobodyStrikesTwiceInTheLastMomentBeforeHisHeroIsReady()
    {
        var army = Begin(ActiveSkillType.LightningStrike);
        army.UseHeroSkill(new Vector3(60, 0, 0));
        Pass(army.HeroSkill!.GetCoolDown() - 1);
        for (var strikes = 0; strikes < 3; strikes++)
            UnitCreator.Instance!.CreateHeroRangeAttackTargetZone(default, 25, 9, ActiveHeroSkillLightningStrike.Delay, army.GetGroupID());
        Assert.Single(Multiplayer.Client.Room.Objects.All, made => made.Template == HeroRangeAttackTargetZone.Name);
    }

    [Fact]
    public void APotionEndsTheCoolDownAlsoWhilePoisonStillFalls()
    {
        var army = Begin(ActiveSkillType.PoisonCloud);
        Assert.True(army.UseHeroSkill());
        Pass(0.5);
        army.HeroSkill!.StopCoolDown();
        Assert.False(army.UseHeroSkill());
        Pass(3);
        Assert.Equal(3, Multiplayer.Client.Room.Objects.All.Count(made => made.Template == PoisonCloudZone.Name));
        Assert.True(army.UseHeroSkill());
    }

    [Fact]
    public void WhenThePlayerComesBackOnlyHisOwnArmyIsReady()
    {
        var (own, bot) = (Begin(ActiveSkillType.ProtectiveShield), Place(100, new(60, 0)).ParentGroup!);
        bot.LeadBy(own.HeroSkillData!);
        Assert.True(own.UseHeroSkill() && bot.UseHeroSkill());
        LogoAnimationCanvas.OnMatchCountdownEnded.Raise(true);
        Assert.Equal((true, false), (own.CanUseHeroSkill(), bot.CanUseHeroSkill()));
    }
}
