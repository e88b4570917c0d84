using SwarmState = Skirmora.SwarmLogic.SwarmController.SwarmState;

namespace Skirmora.Tests;

/// <summary>What an army does with its cards.</summary>
public sealed class SkillTests : BattleTest
{
    static SkillCardController Cards => SkillCardController.Instance!;

    /// <summary>Creates the player's army, large enough to use any skill.</summary>
    static SwarmGroupController Begin(ActiveSkillType first, ActiveSkillType second = ActiveSkillType.Dragon, int stars = 1)
    {
        Arena.Equip(first, second, stars);
        return Place(100, default, Vector2.UnitX, isPlayers: true).ParentGroup!;
    }

    static ActiveSkillData CardOf(ActiveSkillType skill) => Cards.GetCurrentActiveSkillData(skill)!;

    public static TheoryData<ActiveSkillType> Usable => [.. SkillKind.All.Where(kind => kind is { BelongsToHero: false, IsLasting: false }).Select(kind => kind.Type)];

    [Theory]
    [MemberData(nameof(Usable))]
    public void AUseWearsTheCardAndCoolsDown(ActiveSkillType skill)
    {
        var army = Begin(skill, skill == ActiveSkillType.Dragon ? ActiveSkillType.Split : ActiveSkillType.Dragon);
        var card = CardOf(skill);
        army.SwarmUpgrades.CoolDown = 0.5f;

        Assert.True(army.UseActiveSkill(skill, new Vector3(30, 0, 0)));
        Assert.False(army.UseActiveSkill(skill, new Vector3(30, 0, 0)));
        Assert.Equal(ActiveSkillData.MaxHealth - card.UsageCost, card.Health);
        Pass(card.CoolDown * 0.5 - 0.2);
        Assert.False(army.CanUseSkill(skill));
        Pass(0.3);
        Assert.Equal(ActiveSkillState.CanUse, army.GetActiveSkill(skill)!.SkillState);
    }

    [Fact]
    public void OthersDontWearThePlayersCards()
    {
        Begin(ActiveSkillType.Split);
        var bot = Place(100, new(60, 0)).ParentGroup!;
        Assert.True(bot.UseActiveSkill(ActiveSkillType.Split));
        Assert.Equal(ActiveSkillData.MaxHealth, CardOf(ActiveSkillType.Split).Health);
        Assert.Equal([ActiveSkillType.RangeAttack, ActiveSkillType.Split], bot.GetActiveSkills().Select(skill => skill.Type));
    }

    [Fact]
    public void TheLastUseHappensInFullAndThenTheSkillIsGone()
    {
        var army = Begin(ActiveSkillType.Schild, stars: 3);
        CardOf(ActiveSkillType.Schild).Health = 1;
        Assert.True(army.UseActiveSkill(ActiveSkillType.Schild));
        Assert.Null(Cards.GetCurrentActiveSkillData(ActiveSkillType.Schild));
        Pass(1.2);
        Assert.Null(army.GetActiveSkill(ActiveSkillType.Schild));
        Assert.Equal(2, army.GetSwarms()[0].ShieldCount);

        army.GetSwarms()[0].HitByRangeAttack(attackerSwarmGroupID: 7, 50, SwarmController.HitByType.RangeAttack);
        Assert.Equal((100, 1), (army.GetGroupBoidCount(), army.GetSwarms()[0].ShieldCount));
    }

    [Theory]
    [InlineData(1, 0.2)]
    [InlineData(2, 0.3)]
    [InlineData(3, 0.375)]
    public void ASwordWithMoreStarsSwingsForLonger(int stars, double seconds)
    {
        LookAtTheField();
        Scenes.Current.Add(new SceneObject { Components = { new FXPool(BattleEffects.All) } });
        var army = Begin(ActiveSkillType.Sword, stars: stars);
        Pass(1);
        army.UseActiveSkill(ActiveSkillType.Sword);
        // The sword is drawn for 0.2 seconds before the swing, and rests for a moment after it.
        Pass(0.2);
        var (moved, before) = (0.0, float.NaN);
        for (var end = Time.Now + 0.5; Time.Now < end; before = Angle())
        {
            App.Frame(0.005f);
            moved += Angle() == before ? 0 : Time.Delta;
        }
        Assert.Equal(seconds, moved, 0.02);

        float Angle() => army.GetSwarms()[0].Object.GetInChildren<ActiveSkillSwordFx>()!.Object.Children[0].LocalAngle;
    }

    [Fact]
    public void EachSwingOfASwordStrikesAnEnemyOnce()
    {
        var army = Begin(ActiveSkillType.Sword);
        var enemy = Place(100, new(2 * army.GetSwarms()[0].GetRadius() + 2, 0));
        for (var swing = 1; swing <= 2; swing++)
        {
            army.GetActiveSkill(ActiveSkillType.Sword)!.StopCoolDown();
            Assert.True(army.UseActiveSkill(ActiveSkillType.Sword));
            Pass(5);
            Assert.Equal(100 - swing * CardOf(ActiveSkillType.Sword).Damage, enemy.BoidCount);
        }
    }

    [Fact]
    public void ASwordThatBreaksSwingsToTheEnd()
    {
        var (army, swings) = (Begin(ActiveSkillType.Sword), new List<bool>());
        CardOf(ActiveSkillType.Sword).Health = 1;
        ActiveSkillSword.OnUseActiveSkillSword.Add(Note);
        army.UseActiveSkill(ActiveSkillType.Sword);
        Pass(1.2);
        ActiveSkillSword.OnUseActiveSkillSword.Remove(Note);
        Assert.Equal([true, false], swings);
        Assert.Null(army.GetActiveSkill(ActiveSkillType.Sword));

        void Note(SwarmController swarm, bool isSwinging, int stars) => swings.Add(isSwinging);
    }

    /// <summary>However the aiming ends, the army is as fast as before, and the camera zooms back in.</summary>
    [Theory]
    [InlineData("another press")]
    [InlineData("a shot")]
    [InlineData("death")]
    [InlineData("the loss of the skill")]
    [InlineData("the end of the round")]
    [InlineData("a pause")]
    public void AimingEnds(string by)
    {
        var (army, zooms) = (Begin(ActiveSkillType.RangeAttack), 0);
        ActiveSkillRangeAttack.OnZoomInCameraForRangeAttack.Add(Count);
        army.MoveToPoint(new(100, 0, 0));
        var speed = SpeedOf(army.GetSwarms()[0]);
        army.UseActiveSkill(ActiveSkillType.RangeAttack);
        Assert.Equal(SwarmState.RangeAttack, army.GetCurrentSwarmState());
        Assert.InRange(SpeedOf(army.GetSwarms()[0]), 0.3f * speed, 0.7f * speed);

        switch (by)
        {
            case "another press": army.UseActiveSkill(ActiveSkillType.RangeAttack); break;
            case "a shot": army.UseActiveSkill(ActiveSkillType.RangeAttack, new Vector3(0, 0, 40)); break;
            case "death": army.DeactivateSwarm(army.GetSwarms()[0], false, SwarmController.HitByType.Bomb, false); break;
            case "the loss of the skill": army.SendRemoveActiveSkill(ActiveSkillType.RangeAttack); break;
            case "the end of the round": LeaderboardController.OnRoundFinished.Raise(Multiplayer.Client.LocalPlayer); break;
            case "a pause": App.Pause(); break;
        }
        ActiveSkillRangeAttack.OnZoomInCameraForRangeAttack.Remove(Count);
        Assert.Equal((SwarmState.Normal, 1), (army.GetCurrentSwarmState(), zooms));
        Assert.All(army.GetSwarms(), swarm => Assert.Equal(SwarmState.Normal, swarm.CurrentSwarmState));

        void Count() => zooms++;
    }

    [Theory]
    [InlineData(null)]
    [InlineData(40f)]
    public void OverAnArmyThatAimsOneReadsSo(float? shotAt)
    {
        LookAtTheField();
        var (archer, other) = (Place(50, default), Place(50, new(60, 0)));
        archer.ParentGroup!.UseActiveSkill(ActiveSkillType.RangeAttack);
        Pass(1);
        Assert.Equal((Texts.Get("Feedback.RangeAttack"), 1, 0), (WordOver(archer).Text, WordOver(archer).Alpha, WordOver(other).Alpha));
        archer.ParentGroup!.UseActiveSkill(ActiveSkillType.RangeAttack, shotAt is { } z ? new Vector3(0, 0, z) : null);
        Pass(1);
        Assert.Equal(0, WordOver(archer).Alpha);

        static Label WordOver(SwarmController swarm) => (Label)swarm.Object.GetInChildren<IngameGameFeedback>(includeInactive: true)!.Object;
    }

    [Theory]
    [InlineData(1, 1.12f)]
    [InlineData(3, 1.25f)]
    public void ACardMakesFasterAsLongAsItIsThere(int stars, float speed)
    {
        var army = Begin(ActiveSkillType.Speed, stars: stars);
        Assert.Equal(speed, army.SwarmUpgrades.Speed, 3);
        army.SendRemoveActiveSkill(ActiveSkillType.Speed);
        Assert.Equal(1, army.SwarmUpgrades.Speed, 3);
    }

    [Fact]
    public void AnArmyInPiecesSplitsOnlyWhenItIsFitAgain()
    {
        var army = Begin(ActiveSkillType.Split);
        army.UseActiveSkill(ActiveSkillType.Split);
        Pass(6);
        Assert.Equal(2, army.GetSwarmCount());
        Assert.True(army.UseActiveSkill(ActiveSkillType.Split));
        Assert.Equal((4, ActiveSkillState.NotUsable), (army.GetSwarmCount(), army.GetActiveSkill(ActiveSkillType.Split)!.SkillState));
        // An army in four parts can't split until some of them have merged. The potion that ends cool-downs makes the skill ready all the same.
        BuffController.OnCooldownIsUsed.Raise(army.GetGroupID());
        Assert.Equal(ActiveSkillState.CanUse, army.GetActiveSkill(ActiveSkillType.Split)!.SkillState);
        army.MoveToSwarmCenter(default);
        Pass(20);
        Assert.Equal(1, army.GetSwarmCount());
        Assert.True(army.CanUseSkill(ActiveSkillType.Split));
    }

    [Fact]
    public void InTheArrowFestivalEverybodyShoots()
    {
        var (army, archer) = (Begin(ActiveSkillType.Split), Place(50, new(80, 0)).ParentGroup!);
        foreach (var each in (SwarmGroupController[])[army, archer])
            each.UpdateActiveSkills(LiveMissionType.ArrowFestival);
        Assert.Equal((3, 1), (StarsOf(army), StarsOf(archer)));
        Assert.True(army is { HasBallista: true, HasCatapult: true });
        foreach (var each in (SwarmGroupController[])[army, archer])
            each.UpdateActiveSkills(LiveMissionType.None);
        Assert.Equal((null, 1), (StarsOf(army), StarsOf(archer)));
        Assert.False(army.HasBallista || army.HasCatapult);

        static int? StarsOf(SwarmGroupController army) => army.GetActiveSkill(ActiveSkillType.RangeAttack)?.GetActiveSkillData().Stars;
    }

    /// <summary>Skills, the arrow festival and a potion each give an army companions. The ones from the potion stay when the festival ends.</summary>
    [Fact]
    public void WithEachSwarmGoesWhatItsArmyHas()
    {
        LookAtTheField();
        Scenes.Current.Add(new SceneObject { Components = { new BoidPool() } });
        var army = Begin(ActiveSkillType.Split);
        Pass(0.1);
        Assert.Equal("Dragon", Companions());
        army.UseActiveSkill(ActiveSkillType.Split);
        Assert.Equal("Dragon, Dragon", Companions());
        army.UpdateActiveSkills(LiveMissionType.ArrowFestival);
        Assert.Equal("Ballista Catapult Dragon, Ballista Catapult Dragon", Companions());
        army.RequestAddPotionBuff(111);
        Assert.Equal("Ballista Catapult Dragon Goat, Ballista Catapult Dragon Goat", Companions());
        army.UpdateActiveSkills(LiveMissionType.None);
        Assert.Equal("Ballista Catapult Dragon Goat, Ballista Catapult Dragon Goat", Companions());

        string Companions() => string.Join(", ", army.GetSwarms().Select(swarm =>
        {
            var units = new List<Boid>();
            swarm.Object.CollectInChildren(units);
            return string.Join(' ', units.Select(unit => $"{unit.Kind}").Where(kind => !kind.StartsWith("Soldier")).Order());
        }));
    }

    [Fact]
    public void ACatapultThrowsFire()
    {
        LookAtTheField();
        Scenes.Current.Add(new SceneObject { Components = { new BoidPool(), new FXPool(BattleEffects.All) } });
        var army = Begin(ActiveSkillType.RangeAttack, stars: 2);
        Pass(0.1);
        army.UseActiveSkill(ActiveSkillType.RangeAttack, new Vector3(0, 0, 40));
        Pass(0.6);
        Assert.NotNull(SceneObject.Find("thrown fireball"));
    }

    [Fact]
    public void AnotherCardCanTakeAPlaceInTheMiddleOfABattle()
    {
        var army = Begin(ActiveSkillType.Split);
        Cards.AddSkillCardToInventory(1051, 1, refillHealth: true);
        Cards.ReplaceSkillFromSelection(Cards.FindSlot(ActiveSkillType.Split), 1051);
        Assert.Equal([ActiveSkillType.Dragon, ActiveSkillType.Sword], army.GetActiveSkills().Select(skill => skill.Type));
        // An army can't have a third skill, so this one isn't added.
        army.QuickEquipActiveSkill(1020);
        Assert.Equal(2, army.GetActiveSkills().Count);
    }

    [Fact]
    public void ASecondCardOfAKindIsReadyNoSoonerThanTheFirst()
    {
        var army = Begin(ActiveSkillType.Schild);
        Cards.AddSkillCardToInventory(1021, 1, refillHealth: true);
        Assert.True(army.UseActiveSkill(ActiveSkillType.Schild));
        Cards.ReplaceSkillFromSelection(Cards.FindSlot(ActiveSkillType.Schild), 1021);
        Pass(1);
        Assert.False(army.UseActiveSkill(ActiveSkillType.Schild));
        Pass(Cards.GetSkillDataById(1020).CoolDown);
        Assert.True(army.UseActiveSkill(ActiveSkillType.Schild));
        // The potion that ends cool-downs also works for a card that is out of its slot: once the card is back, its skill is ready.
        Cards.ReplaceSkillFromSelection(Cards.FindSlot(ActiveSkillType.Schild), 0);
        BuffController.OnCooldownIsUsed.Raise(army.GetGroupID());
        Cards.ReplaceSkillFromSelection(Cards.FindSlot(ActiveSkillType.None), 1021);
        Assert.True(army.UseActiveSkill(ActiveSkillType.Schild));
    }

    [Theory]
    [InlineData(ActiveSkillType.Split)]
    [InlineData(ActiveSkillType.Sword)]
    public void ACardThatTakesABrokenOnesPlaceAtOnceBringsItsSkill(ActiveSkillType next)
    {
        var army = Begin(ActiveSkillType.Split);
        var slot = Cards.FindSlot(ActiveSkillType.Split);
        Cards.GetCurrentActiveSkillData(ActiveSkillType.Split)!.Health = 1;
        Assert.True(army.UseActiveSkill(ActiveSkillType.Split));
        Pass(0.3);
        var card = Cards.GetActiveSkillData(next)!;
        Cards.AddSkillCardToInventory(card.Id, 1, refillHealth: true);
        Cards.ReplaceSkillFromSelection(slot, card.Id);
        Pass(1);
        Assert.Equal([ActiveSkillType.Dragon, next], army.GetActiveSkills().Select(skill => skill.Type));
    }
}
