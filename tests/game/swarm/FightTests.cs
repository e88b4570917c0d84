using static Skirmora.SwarmLogic.SwarmController;

namespace Skirmora.Tests;

public sealed class FightTests : BattleTest
{
    static readonly Vector2 North = new(0, 1), South = new(0, -1);

    // The first army stands in the south and walks north into the second one.
    [Theory]
    [InlineData(30, 60, "south", "second")] // Face to face, the stronger one wins,
    [InlineData(60, 30, "south", "first")]
    [InlineData(30, 31, "south", "second")] // at the same level the larger one,
    [InlineData(30, 60, "north", "first")] // but an army that is struck from behind loses.
    public void WhoWinsDependsOnTheSide(int first, int second, string secondLooks, string winner)
    {
        var attacker = Place(first, new(0, -40), North);
        var other = Place(second, default, secondLooks == "north" ? North : South);
        attacker.MoveToPoint(new(0, 0, 100));
        PassUntil(() => attacker.GetCurrentBoidCount() != first);
        Assert.Equal(winner, attacker.GetCurrentBoidCount() > first ? "first" : "second");
        Assert.Equal(first + second, attacker.GetCurrentBoidCount() + other.GetCurrentBoidCount());
    }

    [Theory]
    [InlineData(30, "north", 1)] // The enemy is weaker,
    [InlineData(60, "north", 1)] // as strong,
    [InlineData(100, "north", 1)] // or stronger.
    [InlineData(30, "south", 0)]
    public void EveryWonStrikeFromBehindIsACriticalHit(int enemies, string enemyLooks, int strikes)
    {
        var (own, counted) = (Place(60, new(0, -40), North, isPlayers: true), 0);
        var enemy = Place(enemies, default, enemyLooks == "north" ? North : South);
        void Count(float delay) => counted++;
        SwarmsController.OnPlayerSwarmHitCritical.Add(Count);
        own.MoveToPoint(new(0, 0, 100));
        PassUntil(() => enemy.GetCurrentBoidCount() != enemies);
        SwarmsController.OnPlayerSwarmHitCritical.Remove(Count);
        Assert.Equal(strikes, counted);
    }

    [Fact]
    public void EqualsWinAsOftenAsEachOther()
    {
        var (first, second) = (Place(400, new(0, -50), North), Place(400, new(0, 50), South));
        var won = 0;
        for (var fight = 0; fight < 100; fight++)
        {
            first.InitSwarm(new() { BoidCount = 400, SpawnPosition = new(0, -50), SwarmDirection = North });
            second.InitSwarm(new() { BoidCount = 400, SpawnPosition = new(0, 50), SwarmDirection = South });
            first.MoveToPoint(new(0, 0, 100));
            second.MoveToPoint(new(0, 0, -100));
            PassUntil(() => Math.Min(first.GetCurrentBoidCount(), second.GetCurrentBoidCount()) < 250);
            won += first.GetCurrentBoidCount() > second.GetCurrentBoidCount() ? 1 : 0;
        }
        Assert.InRange(won, 35, 65);
    }

    [Fact]
    public void WhoIsAboveTheLimitLosesNobodyByGatheringMore()
    {
        var swarm = Place(450, default);
        swarm.AddBoids(5);
        Assert.Equal(450, swarm.GetCurrentBoidCount());
    }

    [Fact]
    public void OneSoldierAloneDoesntSplit()
    {
        Tuning.MinSizeForSplit = 1;
        var swarm = Place(1, default);
        swarm.ParentGroup!.Object.Get<ActiveSkills.ActiveSkillSplit>()!.UseSkill();
        Assert.Equal([1], swarm.ParentGroup.GetSwarms().Select(part => part.GetCurrentBoidCount()));
    }

    [Fact]
    public void WhoIsHitFromAfarFeelsIt()
    {
        var (own, felt) = (Place(50, default, isPlayers: true), 0);
        void Feel(int soldiers) => felt += soldiers;
        SwarmController.OnPlayerSwarmHitFromAfar.Add(Feel);
        own.HitByRangeAttack(77, 20, HitByType.RangeAttack);
        Place(50, new(50, 0)).HitByRangeAttack(77, 20, HitByType.RangeAttack);
        SwarmController.OnPlayerSwarmHitFromAfar.Remove(Feel);
        Assert.Equal(20, felt);
    }

    // A swarm of 30 is at level 2 and kills 12 soldiers per blow, a swarm of 60 kills 20.
    [Theory]
    [InlineData(30, 30, 1, 1, -1, 12)]
    [InlineData(60, 30, 1, 1, -1, 20)]
    [InlineData(60, 30, 1.2f, 1, -1, 24)]
    [InlineData(60, 30, 1, 1.5f, -1, 10)]
    [InlineData(60, 30, 1, 3, -1, 1)]
    [InlineData(60, 8, 1, 1, -1, 8)]
    [InlineData(60, 30, 1, 1, 25, 25)]
    public void ABlowCostsSoManySoldiers(int winners, int losers, float attack, float defense, int ordered, int damage)
    {
        var (winner, loser) = (Place(winners, new(-50, 0)), Place(losers, new(50, 0)));
        winner.ParentGroup!.SwarmUpgrades = new(basic: true) { Attack = attack };
        loser.ParentGroup!.SwarmUpgrades = new(basic: true) { Defense = defense };
        Assert.Equal(damage, FightOutcome.Damage(winner, loser, ordered));
    }

    [Fact]
    public void AShieldTakesOneWholeBlow()
    {
        var (winner, loser) = (Place(60, new(-50, 0)), Place(30, new(50, 0)));
        loser.ActivateShield(1);
        winner.ParentGroup!.SendFightSwarms(winner.GetSwarmId(), loser.GetSwarmId(), false, -1, FightType.Direct);
        Assert.Equal((30, 0), (loser.GetCurrentBoidCount(), loser.ShieldCount));
        winner.ParentGroup.SendFightSwarms(winner.GetSwarmId(), loser.GetSwarmId(), false, -1, FightType.Direct);
        Assert.Equal((10, 80), (loser.GetCurrentBoidCount(), winner.GetCurrentBoidCount()));
    }

    [Fact]
    public void WhoWasHitIsSafeForAMomentAndThenFightsOn()
    {
        var (winner, loser) = (Place(100, new(0, -15), North), Place(60, default, South));
        winner.MoveToPoint(new(0, 0, 100));
        PassUntil(() => loser.GetCurrentBoidCount() < 60);
        Assert.True(loser.IsInvincible());
        var left = loser.GetCurrentBoidCount();
        Pass(Tuning.TimeSwarmsStaysInvincibleIfHit - 0.2f);
        Assert.Equal(left, loser.GetCurrentBoidCount());
        PassUntil(() => loser.GetCurrentBoidCount() < left);
    }

    [Fact]
    public void ABeatenBotComesBackSmallAndProtected()
    {
        var (winner, loser) = (Place(400, new(-50, 0)), Place(5, new(50, 0)));
        var (army, killed) = (loser.ParentGroup!, new List<(int, int)>());
        void Note(int victim, int killer, bool isPlayer, HitByType by) => killed.Add((victim, killer));
        SwarmGroupController.OnPlayerKilled.Add(Note);
        winner.ParentGroup!.SendFightSwarms(winner.GetSwarmId(), loser.GetSwarmId(), false, -1, FightType.Direct);
        SwarmGroupController.OnPlayerKilled.Remove(Note);
        Assert.Equal([(army.GetGroupID(), winner.GetGroupId())], killed);
        Pass(7.9);
        Assert.False(army.IsAlive());
        Pass(0.2);
        var back = Assert.Single(army.GetSwarms());
        Assert.Equal((5, true), (back.GetCurrentBoidCount(), back.IsInvincible()));
        Pass(Tuning.TimeInInvincibleStateAtRespawn);
        Assert.False(back.IsInvincible());
    }

    [Fact]
    public void AnArmyDiesOnceHoweverManyHitItsLastSwarm()
    {
        var (victim, deaths) = (Place(5, default), 0);
        void Count(int id, int killer, bool isPlayer, HitByType by) => deaths++;
        SwarmGroupController.OnPlayerKilled.Add(Count);
        victim.HitByRangeAttack(1, 50, HitByType.Bomb);
        victim.HitByRangeAttack(1, 50, HitByType.Bomb);
        SwarmGroupController.OnPlayerKilled.Remove(Count);
        Assert.Equal(1, deaths);
    }

    [Fact]
    public void AStunnedSwarmIsSlowForAWhile()
    {
        var (winner, loser) = (Place(30, new(-50, 0)), Place(60, new(50, 0)));
        loser.MoveToPoint(new(50, 0, 1000));
        var speed = SpeedOf(loser);
        winner.ParentGroup!.SendFightSwarms(winner.GetSwarmId(), loser.GetSwarmId(), true, 0, FightType.Direct);
        Assert.Equal(speed / 5, SpeedOf(loser), 0.01);
        Pass(1);
        Assert.Equal(speed, SpeedOf(loser), 0.01);
    }

    /// <summary>The drawn soldiers who are about to fall, or have fallen.</summary>
    static SceneObject[] Fallen => [.. BoidPool.Instance!.Object.Children.Where(unit => unit.IsActive)];

    static (SwarmController Winner, SwarmController Loser) PlaceInView(int winners, int losers)
    {
        Add(new BoidPool());
        Scenes.Current.Add(new SceneObject { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = 60 } } });
        var swarms = (Place(winners, new(-15, 0)), Place(losers, new(15, 0)));
        Pass(0.5);
        return swarms;
    }

    static void Fight(SwarmController winner, SwarmController loser) =>
        winner.ParentGroup!.SendFightSwarms(winner.GetSwarmId(), loser.GetSwarmId(), false, -1, FightType.Direct);

    [Fact]
    public void TheBeatenFallOneAfterTheOtherWhereTheWinnerStands()
    {
        var (winner, loser) = PlaceInView(60, 60);
        Fight(winner, loser);
        var (fallen, left) = (Fallen, new List<Boid>());
        loser.Object.CollectInChildren(left);
        Assert.True(fallen.Length > 3 && left.Count > 3);
        float Way(SceneObject unit) => Vector3.Distance(unit.Position, winner.GetSwarmPosition());
        Assert.True(fallen.Max(Way) <= left.Where(unit => !BoidPool.IsHero(unit.Kind)).Min(unit => Way(unit.Object)));

        // The fallen are drawn below the living.
        int Lying() => fallen.Count(unit => unit.Get<Sprite>()!.Order < 0);
        Pass(0.3);
        Assert.InRange(Lying(), 1, fallen.Length - 1);
        Pass(0.3);
        Assert.Equal(fallen.Length, Lying());
        Pass(1.5);
        Assert.Empty(Fallen);
    }

    [Theory]
    [InlineData(60)] // The lost soldiers fall.
    [InlineData(100)] // The lost soldiers change sides.
    public void TheSurvivorsCloseTheGapThatTheLostLeave(int winners)
    {
        var (winner, loser) = PlaceInView(winners, 60);
        // How far to the right of their swarm's middle the survivors stand on average, as a share of its radius.
        float Shift()
        {
            var left = new List<Boid>();
            loser.Object.CollectInChildren(left);
            left.RemoveAll(unit => BoidPool.IsHero(unit.Kind));
            return left.Average(unit => unit.CurrentLocalPosition.X) / loser.GetRadius();
        }

        Fight(winner, loser);
        var shift = Shift();
        Pass(6);
        Assert.True(shift > 0.1f && Shift() < shift / 2, $"From {shift} to {Shift()}");
    }

    [Fact]
    public void NobodyVanishesWhenAnArmyIsWipedOut()
    {
        var (winner, loser) = PlaceInView(60, 5);
        var drawn = new List<Boid>();
        loser.Object.CollectInChildren(drawn);
        Fight(winner, loser);
        Assert.False(loser.ParentGroup!.IsAlive());
        Assert.All(drawn, unit => Assert.True(unit.Object.IsActive));
    }
}
