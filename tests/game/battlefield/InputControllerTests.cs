/*
 * Checks what a tap on the screen makes the player's army do, depending on what lies under it and
 * whether the army is aiming. The constructor sets up a camera, the InputController, the player's
 * swarm at (-40, 0) and an enemy at (40, 0), and the tests rely on these positions. Tap turns a
 * point of the world into a pixel, and TapAt presses and releases there. The results are read from
 * the swarm's position, direction and state, or from the markers below the InputController.
 */
namespace Skirmora.Tests;

public sealed class InputControllerTests : BattleTest
{
    readonly InputController input;
    readonly SwarmController own;

    public InputControllerTests()
    {
        Scenes.Current.Add(new SceneObject { LocalPosition = new(0, 21, -20), Components = { new Camera { Size = 60 } } });
        input = Add(new InputController());
        input.AllowInput(true);
        own = Place(5, new(-40, 0), isPlayers: true);
        Place(5, new(40, 0));
        Pass(0.1);
    }

    static void Tap(Vector3 point) => TapAt(Camera.Main!.ToScreen(point));

    static void TapAt(Vector2 pixel)
    {
        Input.Press(pixel);
        Input.Release(pixel);
        // Gives the game time to act on the tap. It also counts towards the pause that has to lie
        // between two taps.
        Pass(0.1);
    }

    [Theory]
    [InlineData(0, 40, false)] // the ground
    [InlineData(40, 0, false)] // an enemy
    [InlineData(0, -30, false)] // free soldiers
    [InlineData(-40, 0, true)] // the player's swarm
    public void ATapOnTheOwnSwarmGathersAndAnyOtherLeadsOn(float x, float z, bool gathers)
    {
        Scenes.Current.Add(MapThings.BuildMercenary()).Position = new(0, 0, -30);
        Pass(0.1);
        Tap(new(x, 0, z));
        // After 8 seconds an army that was led on is still marching, as a tap only gives it a
        // direction. One that gathers has stayed where it was.
        Pass(8);
        Assert.Equal(gathers, own.SwarmAtTarget);
        Assert.Equal(gathers, Vector3.Distance(own.GetSwarmPosition(), new(-40, 0, 0)) < 1);
    }

    [Fact]
    public void ATapOnATreasureLeadsThereAndNoFurther()
    {
        Vector3 place = new(0, 0, 40);
        // A volume on the ConquerArea layer is enough to be taken for a prize, so nothing else is
        // built.
        Scenes.Current.Add(new SceneObject { Layer = BattleLayers.ConquerArea, LocalPosition = place, Components = { new Volume { Radius = 6 } } });
        Tap(place);
        Pass(8);
        Assert.True(own.SwarmAtTarget && Vector3.Distance(own.GetSwarmPosition(), place) < 1);
    }

    /// <summary>The sign hangs far above the prize, so the ground behind it is elsewhere. Only an army that aims strikes there.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void ATapOnTheSignOfAPrizeLeadsToThePrize(bool aims, bool isGone)
    {
        var mine = Scenes.Current.Add(ConquerTemplates.BuildMine());
        mine.Position = new(0, 0, 20);
        // A prize that is gone has no volume to hit, but its sign still leads to it.
        mine.Get<Volume>()!.IsEnabled = !isGone;
        Pass(1);
        var sign = mine.GetInChildren<UIConquerObject>()!.Object.Children.OfType<Canvas>().Single().Center;
        if (aims)
        {
            // With this hero's skill in use the army aims, so the tap picks the spot for the skill
            // instead of a goal for a march.
            own.ParentGroup!.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)Hero.HeroIds.Vikings_Teleporter, stars: 1));
            own.ParentGroup.UseHeroSkill();
        }
        TapAt(sign);
        Pass(8);
        Assert.True(own.SwarmAtTarget);
        // An aiming army ends on the ground seen behind the sign, any other at the mine itself.
        Assert.InRange(Vector3.Distance(own.GetSwarmPosition(), aims ? Camera.Main!.ToGround(sign) : mine.Position), 0, 1);
    }

    /// <summary>The label of the player's own army is too close to it: whoever taps there wants to go that way.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATapOnTheLabelOfAnEnemyLeadsToTheEnemy(bool isOwn)
    {
        List<Vector3> goals = [];
        SwarmGroupController.OnNewSwarmGroupMoveOrder.Add((_, goal) => goals.Add(goal));
        Pass(1);
        // The enemy was placed last in the constructor, so its group is the last in the list.
        var swarm = isOwn ? own : SwarmsController.Instance!.GetAllSwarmGroups()[^1].GetSwarms()[0];
        var strength = swarm.Object.GetInChildren<SwarmThreat>()!.Object;
        var pixel = ((Element)strength).GetInParents<Canvas>()!.ToPixel(((Element)strength).PointAt(Spot.Middle));
        TapAt(pixel);
        // The goal must match exactly: the enemy's own position, or for the player's label the
        // ground behind that pixel. Single also makes sure that one tap gives one order.
        Assert.Equal(isOwn ? Camera.Main!.ToGround(pixel) : swarm.GetSwarmPosition(), Assert.Single(goals));
    }

    [Fact]
    public void ATapOfAnArmyThatAimsShoots()
    {
        var army = own.ParentGroup!;
        army.SendRemoveActiveSkill(ActiveSkillType.Dragon);
        army.QuickEquipActiveSkill(1010);
        army.UseActiveSkill(ActiveSkillType.RangeAttack);
        // This tap is used up by the shot, so the army stays where it is and returns to its normal
        // state.
        Tap(new(0, 0, 40));
        Assert.Equal(ActiveSkillState.CoolDown, army.GetActiveSkill(ActiveSkillType.RangeAttack)!.SkillState);
        Assert.Equal(SwarmController.SwarmState.Normal, army.GetCurrentSwarmState());
        Assert.True(own.SwarmAtTarget);
        // A tap too soon after the last one is ignored, so the next one waits. With the skill
        // cooling down it is an ordinary order again.
        Pass(0.3);
        Tap(new(0, 0, 40));
        Assert.False(own.SwarmAtTarget);
    }

    /// <summary>While the player chooses where to leap, the mark under the pointer turns red over an army, and a tap there does nothing.</summary>
    [Fact]
    public void NobodyLeapsOntoASwarm()
    {
        var army = own.ParentGroup!;
        army.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)Hero.HeroIds.Vikings_Teleporter, stars: 1));
        army.UseHeroSkill();
        Input.Move(Camera.Main!.ToScreen(new(0, 0, 40)));
        Pass(0.1);
        // The colour over free ground, to compare with the one over the enemy.
        var free = Mark.Color;
        Tap(new(40, 0, 0));
        Assert.NotEqual(free, Mark.Color);
        // The refused tap leaves the army aiming, so the player can still choose another spot.
        Assert.True(army.HeroSkill is AimedSkill { IsAiming: true });
        Pass(0.3);
        Tap(new(0, 0, 40));
        Pass(1);
        Assert.Equal(40, own.GetSwarmPosition().Z, 1f);
        Assert.False(Mark.Object.IsActive);
    }

    [Fact]
    public void WhoWaitsForHisGoatIsShownNoWay()
    {
        own.ParentGroup!.LeadBy(SkillCardController.Instance!.GetHeroSkillDataByHeroId((int)Hero.HeroIds.Vikings_TerrorGoat, stars: 1));
        Tap(new(0, 0, 40));
        Assert.True(IsWayShown());
        Assert.True(own.ParentGroup.UseHeroSkill());
        // The marker of the first tap has to be gone by now, as any visible one would fail the
        // check below.
        Pass(1.5);
        Tap(new(-40, 0, 40));
        Assert.False(IsWayShown());

        // A marker that has faded out may still be active, so its alpha is looked at too.
        bool IsWayShown() => input.Object.Children.OfType<TapMarker>().Any(marker => marker.IsActiveSelf && marker.Get<Sprite>()!.Alpha > 0);
    }

    Ring Mark => input.Object.Children.OfType<AimMarker>().Single().Get<Ring>()!;

    [Fact]
    public void TapsDontCountWhileTheyAreShutOutOrTooFast()
    {
        input.AllowInput(false);
        Tap(default);
        Assert.True(own.SwarmAtTarget);
        input.AllowInput(true);
        // Set by hand here, the freeze ends by itself after the time given in Tuning.
        input.ActionFreezeCoolDownIsActive = true;
        Tap(default);
        Assert.True(own.SwarmAtTarget);
        Pass(Tuning.GlobalActionFreezeCoolDown);
        // From (-40, 0) this leads straight along z, so the direction has no x part. The tap right
        // after it comes too early: had it counted, x would be close to 1.
        Tap(new(-40, 0, 50));
        Tap(new(50, 0, 0));
        Assert.Equal(0, own.GetSwarmDirection().X, 0.01);
        // With the 0.1 seconds after each tap this makes 0.4 since the one that counted, which is
        // long enough.
        Pass(0.2);
        Tap(new(50, 0, 0));
        Assert.True(own.GetSwarmDirection().X > 0.9f);
    }
}
