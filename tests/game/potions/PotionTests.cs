using BuffEffectType = Skirmora.BuffEffect.BuffEffectType;

namespace Skirmora.Tests;

/// <summary>What potions do to an army, in a battle with only one game client.</summary>
public sealed class PotionTests : BattleTest
{
    static readonly Vector2 Far = new(60, 0);

    static BuffController Potions => BuffController.Instance!;
    static SwarmGroupController Own => SwarmGroupController.Instance!;

    /// <summary>Measures what a potion's effect changes, such as damage or speed.</summary>
    static float Measure(BuffEffectType effect, SwarmController own, SwarmController enemy) => effect switch
    {
        BuffEffectType.Attack => FightOutcome.Damage(own, enemy, -1),
        BuffEffectType.Defense => FightOutcome.Damage(enemy, own, -1),
        BuffEffectType.Speed => Walk(own),
        BuffEffectType.RangeAttack => Shoot(enemy),
        BuffEffectType.CoolDown => Own.GetActiveSkill(ActiveSkillType.Dragon)!.GetCoolDown(),
        BuffEffectType.Gold => GameController.Instance!.GetBonusGoldAmount(100),
        BuffEffectType.XP => GameController.Instance!.CalcAndGiveBonusXp(100),
        _ => throw new ArgumentOutOfRangeException(nameof(effect)),
    };

    static float Walk(SwarmController swarm)
    {
        Own.MoveToPoint(swarm.GetSwarmPosition() + new Vector3(0, 0, 90));
        Pass(1);
        var speed = SpeedOf(swarm);
        swarm.InitSwarm(new() { BoidCount = 60, SpawnPosition = -Far });
        return speed;
    }

    static float Shoot(SwarmController enemy)
    {
        var before = enemy.GetCurrentBoidCount();
        Own.GetActiveSkill(ActiveSkillType.RangeAttack)!.StopCoolDown();
        Own.UseActiveSkill(ActiveSkillType.RangeAttack, enemy.GetSwarmPosition());
        Pass(5);
        var hit = before - enemy.GetCurrentBoidCount();
        enemy.InitSwarm(new() { BoidCount = 30, SpawnPosition = Far });
        return hit;
    }

    [Theory]
    [InlineData(109, 1.2f)]
    [InlineData(108, 0.8f)]
    [InlineData(105, 1.12f)]
    [InlineData(107, 1.6f)]
    [InlineData(106, 0.65f)]
    [InlineData(101, 50)]
    [InlineData(102, 50)]
    public void EachPotionWorksUntilTheArmyFalls(int id, float change)
    {
        Arena.Equip(ActiveSkillType.RangeAttack, ActiveSkillType.Dragon);
        Scenes.Current.Add(new SceneObject("match") { Components = { new NetworkView(NetworkView.Match), new GameController() } });
        var (own, enemy) = (Place(60, -Far, isPlayers: true), Place(30, Far));
        var effect = Potions.GetBuffByID(id)!.EffectType;
        var before = Measure(effect, own, enemy);

        Own.RequestAddPotionBuff(id);
        Assert.Equal(id, Own.ActiveBuffId);
        var after = Measure(effect, own, enemy);
        // The gold and XP bonuses are 0 without a potion, so there is no ratio to compare.
        Assert.Equal(change, before == 0 ? after : after / before, 0.04);

        Own.RequestDestroyOnMerge(0, default, SwarmController.HitByType.None, isLastManStandingRespawnKill: false);
        Assert.Equal(0, Own.ActiveBuffId);
        Own.RequestRespawn(-Far, legions: 1, heroID: 0, isBot: false);
        own.InitSwarm(new() { BoidCount = 60, SpawnPosition = -Far });
        Assert.Equal(before, Measure(effect, own, enemy), 0.5);
    }

    [Fact]
    public void EveryPotionWithAValueChangesAFactorThatIsShown()
    {
        Place(60, -Far, isPlayers: true);
        foreach (var potion in Potions.GetListOfBuffs().Where(potion => potion.Effect.EffectValue != 0))
        {
            Pass(Own.GetPotionWait(potion.EffectType) + 0.1);
            Own.RequestAddPotionBuff(potion.Id);
            Assert.Equal([potion.EffectType], Own.GetPotionChanges().Select(change => change.Type));
        }
    }

    [Fact]
    public void APotionReplacesTheLastOneAndLeavesNothingBehind()
    {
        var own = Place(60, default, isPlayers: true);
        Own.RequestAddPotionBuff(109);
        Own.RequestAddPotionBuff(108);
        Assert.Equal(109, Own.ActiveBuffId);
        Pass(5);
        Own.RequestAddPotionBuff(108);
        Assert.Equal((108, 1, 1.2f), (Own.ActiveBuffId, Own.SwarmUpgrades.Attack, Own.SwarmUpgrades.Defense));
        Pass(5);
        Own.RequestAddPotionBuff(111);
        Assert.True(Own is { HasGoat: true, HasCatapult: true });
        Pass(5);
        Own.RequestAddPotionBuff(4711);
        Assert.Equal(111, Own.ActiveBuffId);
        Own.RequestAddPotionBuff(105);
        Assert.True(Own is { HasGoat: false, HasCatapult: false });
        Assert.Equal((1, 112), (Own.SwarmUpgrades.Defense, (int)MathF.Round(own.SwarmUpgrades.Speed)));
    }

    [Fact]
    public void APotionIsOnlySaidToGiveWhatItAdds()
    {
        Place(60, default, isPlayers: true);
        Own.SetSpeedOfCard(1.3f);
        Own.RequestAddPotionBuff(105);
        Assert.Equal([(BuffEffectType.Speed, 12)], Own.GetPotionChanges().Select(change => (change.Type, (int)MathF.Round(change.Change * 100))));
    }

    [Fact]
    public void AFocusPotionMakesOnlyItsOwnArmysSkillsReady()
    {
        Place(60, default, isPlayers: true);
        var enemy = Place(60, Far).ParentGroup!;
        var (own, other) = (Own.GetActiveSkill(ActiveSkillType.Dragon)!, enemy.GetActiveSkill(ActiveSkillType.Split)!);
        own.NoteUse();
        other.NoteUse();
        Own.RequestAddPotionBuff(106);
        Assert.Equal((true, false), (own.CanUseSkill(), other.CanUseSkill()));
    }

    [Theory]
    [InlineData(false, PowerUp.PowerUpType.None)]
    [InlineData(true, PowerUp.PowerUpType.PowerStar)]
    public void APotionGivesAPowerUpAsOftenAsAShrineAndAnotherOneToAGoat(bool hasGoat, PowerUp.PowerUpType second)
    {
        Place(60, default, isPlayers: true);
        Own.HasGoat = hasGoat;
        Own.RequestAddPotionBuff(114);
        Assert.Equal((PowerUp.PowerUpType.PowerStar, second), (Own.CurrentPowerUpManager.PowerUpType1, Own.CurrentPowerUpManager.PowerUpType2));
        Own.SendUsePowerUp();
        Potions.AddPotionToInventory(114, 1);
        Pass(15);
        Potions.UsePotionOfEffect(BuffEffectType.PowerUpPowerStar);
        Assert.Equal((5, second), (BuffController.GetWait(BuffEffectType.PowerUpPowerStar), Own.CurrentPowerUpManager.CurrentPowerUpType));
        Pass(5);
        Own.SendUsePowerUp();
        Potions.UsePotionOfEffect(BuffEffectType.PowerUpPowerStar);
        Assert.Equal((false, PowerUp.PowerUpType.PowerStar), (Potions.HasPotion(114), Own.CurrentPowerUpManager.CurrentPowerUpType));

        // If the army can't drink yet when it respawns, the selected potion waits.
        Potions.AddPotionToInventory(112, 1);
        Own.RequestDeactivateSwarm(Own.GetSwarms()[0].GetSwarmId(), false, SwarmController.HitByType.None, false);
        Potions.SelectedBuffPotionId = 112;
        Pass(2.1);
        Own.Respawn(isBot: false, forceRespawn: true);
        Assert.False(Own.CurrentPowerUpManager.HasPowerUp);

        // The potion also waits until the army has used its current power-up.
        Own.CurrentPowerUpManager.SetNewPowerUp(PowerUp.PowerUpType.PowerStar, PowerUp.PowerUpType.None, number: 1);
        Pass(21);
        Assert.Equal(PowerUp.PowerUpType.PowerStar, Own.CurrentPowerUpManager.CurrentPowerUpType);
        Own.SendUsePowerUp();
        Pass(0.1);
        Assert.Equal(PowerUp.PowerUpType.Bomb, Own.CurrentPowerUpManager.CurrentPowerUpType);
    }

    [Fact]
    public void ThePlayerDrinksFromTheLargestPackAndLosesNothingWhereNobodyCanDrink()
    {
        Potions.AddPotionToInventory(109, 3);
        Potions.AddPotionToInventory(4, 2);
        Potions.UsePotionOfEffect(BuffEffectType.Attack);
        Assert.Equal((3, 10), (Potions.GetAmountOfPotionById(109), Potions.GetAmountOfPotionById(4)));

        Place(60, default, isPlayers: true);
        Potions.UsePotionOfEffect(BuffEffectType.Attack);
        Assert.Equal((4, 3, 9), (Own.ActiveBuffId, Potions.GetAmountOfPotionById(109), Potions.GetAmountOfPotionById(4)));
        Pass(10);
        // Drinks nothing: an attack potion is already working, and the player has none for speed.
        Potions.UsePotionOfEffect(BuffEffectType.Attack);
        Potions.UsePotionOfEffect(BuffEffectType.Speed);
        Assert.Equal((4, 12), (Own.ActiveBuffId, Potions.GetAmountOfPotions(BuffEffectType.Attack)));
    }

    [Fact]
    public void WhatWasChosenIsDrunkWhenTheArmyIsBack()
    {
        var own = Place(60, default, isPlayers: true);
        Potions.AddPotionToInventory(110, 1);
        Own.RequestDeactivateSwarm(own.GetSwarmId(), false, SwarmController.HitByType.None, false);
        Assert.False(Own.IsAlive());
        Potions.SelectedBuffPotionId = 110;
        Potions.UseSelectedPotion();
        Assert.True(Potions.HasPotion(110));

        Pass(2.1);
        Own.Respawn(isBot: false, forceRespawn: true);
        Assert.Equal((110, 0, true), (Own.ActiveBuffId, Potions.SelectedBuffPotionId, Potions.HasSwarmScanActive));
        Assert.False(Potions.HasPotion(110));

        // The potion lasts into the next battle, until the army falls.
        Own.Object.Destroy();
        SwarmsController.Instance!.Object.Destroy();
        Pass(0.1);
        Add(new SwarmsController());
        Place(60, default, isPlayers: true);
        Potions.AddPotionToInventory(110, 1);
        Assert.Equal((true, false), (Potions.HasSwarmScanActive, Potions.CanUse(BuffEffectType.PowerUpScan)));
        Own.RequestDestroyOnMerge(0, default, SwarmController.HitByType.None, isLastManStandingRespawnKill: false);
        Assert.False(Potions.HasSwarmScanActive);
    }

    [Fact]
    public void BotsDrinkWhenTheyComeBack()
    {
        Place(60, default, isPlayers: true);
        var bot = Place(60, Far).ParentGroup!;
        bot.AiVision.BotDifficulty.SkillSet.PotionBuffUsageOnRespawnProbability = 1;
        var drunk = new HashSet<int>();
        for (var lives = 0; lives < 40; lives++)
        {
            bot.RequestDestroyOnMerge(0, default, SwarmController.HitByType.None, isLastManStandingRespawnKill: false);
            Pass(6);
            bot.RequestRespawn(default, legions: 1, heroID: 0, isBot: true);
            drunk.Add(bot.ActiveBuffId);
        }
        Assert.Equal([105, 106, 107, 108, 109, 111], drunk.Order());
    }
}
