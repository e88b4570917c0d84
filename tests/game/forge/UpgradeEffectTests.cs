namespace Skirmora.Tests;

/// <summary>Everything that the forge sells makes a difference in battle.</summary>
public sealed class UpgradeEffectTests : BattleTest
{
    static IEnumerable<SubUpgrade> Levels => new ForgeCatalogue().ParseUpgrades(Enums.NationType.Vikings).SelectMany(upgrade => upgrade.GetSubUpgradeList());

    /// <summary>
    /// For each effect, the smallest amount that the forge sells. Gold and XP are left out, because they are only counted after the battle.
    /// </summary>
    public static TheoryData<UpgradeEffectType, int> Sold => [.. Levels.SelectMany(level => level.UpgradeEffects)
        .Where(effect => effect.UpgradeEffectType is not (UpgradeEffectType.GoldRate or UpgradeEffectType.XpRate))
        .GroupBy(effect => effect.UpgradeEffectType, effect => effect.EffectValue)
        .Select(type => (type.Key, type.MinBy(Math.Abs)))];

    [Theory]
    [MemberData(nameof(Sold))]
    public void EvenTheSmallestStepHelps(UpgradeEffectType type, int percent)
    {
        var (plain, better) = (Place(60, new(-60, -50), Vector2.UnitX), Place(60, new(-60, 50), Vector2.UnitX));
        var factors = new ArmyUpgradeEffect(basic: true);
        factors[type] += percent / 100f;
        better.ParentGroup!.SwarmUpgrades = factors;
        if (type is UpgradeEffectType.AttackPower or UpgradeEffectType.Defense)
            Assert.Equal(10, CountVictories(better, plain));
        else
            Assert.True(Measure(type, better) > Measure(type, plain));
    }

    /// <summary>Counts how many fights the better armed of two otherwise equal armies wins.</summary>
    static int CountVictories(SwarmController better, SwarmController plain)
    {
        var won = 0;
        for (var fight = 0; fight < 10; fight++)
        {
            better.InitSwarm(new() { BoidCount = 60, SpawnPosition = new(0, -15), SwarmDirection = new(0, 1) });
            plain.InitSwarm(new() { BoidCount = 60, SpawnPosition = new(0, 15), SwarmDirection = new(0, -1) });
            better.MoveToPoint(new(0, 0, 100));
            plain.MoveToPoint(new(0, 0, -100));
            for (var end = Time.Now + 10; better.GetCurrentBoidCount() == 60 && Time.Now < end;)
                Pass(Time.Step);
            won += better.GetCurrentBoidCount() > 60 ? 1 : 0;
        }
        return won;
    }

    static float Measure(UpgradeEffectType type, SwarmController swarm)
    {
        var army = swarm.ParentGroup!;
        switch (type)
        {
            case UpgradeEffectType.Speed:
                army.MoveToPoint(swarm.GetSwarmPosition() + new Vector3(100, 0, 0));
                return SpeedOf(swarm);
            case UpgradeEffectType.RangeAttackSpeed:
                army.UseActiveSkill(ActiveSkillType.RangeAttack);
                army.MoveToPoint(swarm.GetSwarmPosition() + new Vector3(100, 0, 0));
                return SpeedOf(swarm);
            case UpgradeEffectType.SplitTime or UpgradeEffectType.SplitSpeedUp:
                army.UseActiveSkill(ActiveSkillType.Split);
                Pass(4);
                return army.GetSwarms().Max(half => half.GetSwarmPosition().X);
            case UpgradeEffectType.CoolDown:
                return -army.GetActiveSkill(ActiveSkillType.Split)!.GetCoolDown();
            case UpgradeEffectType.RangeAttackPower:
                var target = Place(400, new(40, swarm.GetSwarmPosition().Z));
                army.UseActiveSkill(ActiveSkillType.RangeAttack, target.GetSwarmPosition());
                Pass(4);
                return 400 - target.GetCurrentBoidCount();
            default:
                throw new ArgumentOutOfRangeException(nameof(type), type, "Nobody has tried it.");
        }
    }

    [Fact]
    public void NobodyClaimsMoreThanForgeAndHeroesCanGive()
    {
        var full = new ArmyUpgradeEffect(basic: true);
        foreach (var level in Levels)
            full.Add(level.GetUpgradeEffects());
        Assert.Equal(full.ToString(), Receive(full).ToString());

        full.Add(new() { Attack = 0.5f, CoolDown = -0.5f, GoatDamage = 9 });
        var cut = Receive(full);
        Assert.Equal(FactorLimits.Highest.Attack, cut.Attack);
        Assert.Equal(FactorLimits.Lowest.CoolDown, cut.CoolDown);
        Assert.Equal(FactorLimits.Highest.GoatDamage, cut.GoatDamage);
        Assert.InRange(cut.Attack + cut.Defense, 2, 2.6f);

        static ArmyUpgradeEffect Receive(ArmyUpgradeEffect sent) => ArmyUpgradeEffect.DeserializeFromHashtable(sent.SerializeToHashtable().ToDictionary());
    }

    [Fact]
    public void BotsHaveNoMoreThanAPlayerOfTheirLevelCanHavePaidFor()
    {
        var last = 0f;
        for (var level = 1; level <= Tuning.MaxPlayerLevel; level++)
        {
            var bot = BotForge.GetEffects(new ForgeCatalogue().ParseUpgrades(Enums.NationType.Vikings), level);
            var sum = bot.Attack + bot.Defense - 2;
            Assert.InRange(sum, last, 0.36f);
            last = sum;
        }
        Assert.True(last > 0.1f);
        Assert.Equal(0, BotForge.GetGoldUntil(1));
    }
}
