namespace Skirmora.Tests;

public sealed class SkillButtonTests : HudTest
{
    readonly Element controls = new UISkillButtonController();

    void Open(ActiveSkillType left, ActiveSkillType right)
    {
        Begin(firstSkill: ActiveSkillType.Split);
        Arena.Equip(left, right);
        Own.SendRemoveActiveSkill(ActiveSkillType.Split);
        Own.SendRemoveActiveSkill(ActiveSkillType.Dragon);
        foreach (var card in SkillCardController.Instance!.GetCurrentSelectedSkillCards())
            Own.QuickEquipActiveSkill(card.Id);
        Own.GetSwarms()[0].AddBoids(100);
        Show(controls);
        Pass(0.5);
    }

    /// <summary>The visible buttons, with the text on each.</summary>
    string[] Buttons
    {
        get
        {
            var buttons = new List<UISkillButton>();
            controls.CollectInChildren(buttons);
            return [.. buttons.Select(button => $"{button.GetActiveSkillType()} {string.Join(' ', Read(button.Element))}".Trim())];
        }
    }

    static void Press(Key key)
    {
        Input.Press(key);
        Input.Release(key);
        Pass(0.1);
    }

    [Fact]
    public void AKeyUsesTheSkillInItsPlace()
    {
        Open(ActiveSkillType.Speed, ActiveSkillType.Schild);
        Assert.Equal(["Schild E"], Buttons);
        Press(Key.W);
        Press(Key.E);
        Assert.Equal(1, Own.GetSwarms()[0].ShieldCount);
        Pass(3.5);
        Assert.Equal(["Schild 66 E"], Buttons);
    }

    /// <summary>Holds the mouse button down on a button for this long.</summary>
    static void Hold(Element button, double seconds)
    {
        var pixel = button.GetInParents<Canvas>()!.ToPixel(button.PointAt(Spot.Middle));
        Input.Move(pixel);
        Input.Press(pixel);
        Pass(seconds);
        Input.Release(pixel);
        Pass(0.2);
    }

    [Fact]
    public void ABrokenCardIsReplacedInTheFight()
    {
        Open(ActiveSkillType.Sword, ActiveSkillType.Schild);
        Scenes.Current.Add(new UIFeedbackController());
        var cards = SkillCardController.Instance!;
        cards.GetCurrentActiveSkillData(ActiveSkillType.Sword)!.Health = 1;
        Press(Key.W);
        Pass(1.5);
        Assert.Equal(["Schild E"], Buttons);

        Hold(controls.GetInChildren<UIQuickEquipSkillButton>()!.Element, 0.1);
        var offered = new List<UIQuickEquipSkillCard>();
        UIFeedbackController.Instance!.Element.CollectInChildren(offered);
        Hold(offered.Single(card => card.GetCurrentActiveSkillId() == 1040).Element, 0.1);
        Pass(0.5);
        Assert.Equal(["Dragon W", "Schild E"], Buttons);
    }

    [Fact]
    public void ALongPressOffersCardsEvenWhileTheSkillCoolsDown()
    {
        Open(ActiveSkillType.Sword, ActiveSkillType.Schild);
        Scenes.Current.Add(new UIFeedbackController());
        var panel = UIFeedbackController.Instance!.Find<UIQuickEquipActiveSkill>();
        var button = controls.GetInChildren<UISkillButton>()!.Element;
        Hold(button, 0.25);
        Assert.Equal((ActiveSkillState.CoolDown, false), (Own.GetActiveSkill(ActiveSkillType.Sword)!.SkillState, panel.IsOn));
        Hold(button, 1);
        Assert.True(panel.IsOn);
    }

    [Fact]
    public void WhoAimsSeesOneButtonAndThenAllAsTheyAre()
    {
        Open(ActiveSkillType.Sword, ActiveSkillType.RangeAttack);
        Press(Key.W);
        Press(Key.E);
        Assert.Equal(["RangeAttack E"], Buttons);
        Pass(4);
        Press(Key.E);
        Assert.Equal(["Sword 8 W", "RangeAttack E"], Buttons);
    }

    [Fact]
    public void ABrokenCardLeavesItsPlace()
    {
        Open(ActiveSkillType.Sword, ActiveSkillType.Dragon);
        SkillCardController.Instance!.GetCurrentSelectedSkillCards()[0].Health = 1;
        Press(Key.W);
        Assert.Equal(["Dragon E"], Buttons);
        Pass(2);
        Press(Key.E);
        Assert.Equal(["Dragon 16 E"], Buttons);
    }

    [Fact]
    public void TheLastSecondIsCountedInTenths()
    {
        Open(ActiveSkillType.Sword, ActiveSkillType.Dragon);
        Press(Key.W);
        Pass(Own.GetActiveSkill(ActiveSkillType.Sword)!.GetCoolDown() - 0.1 - 0.55);
        Assert.Equal(["Sword 0.6 W", "Dragon E"], Buttons);
        Pass(0.7);
        Assert.Equal(["Sword W", "Dragon E"], Buttons);
    }

    /// <summary>A respawn makes all skills ready just before or just after the buttons appear. Either way, the button must keep its size.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AButtonStaysWhoseSkillIsReadyWhenItAppears(bool isReadyBefore)
    {
        Open(ActiveSkillType.Sword, ActiveSkillType.Dragon);
        Press(Key.W);
        Pass(0.5);
        controls.IsActiveSelf = false;
        if (isReadyBefore)
            Own.GetActiveSkill(ActiveSkillType.Sword)!.StopCoolDown();
        controls.IsActiveSelf = true;
        Pass(0.05);
        Own.GetActiveSkill(ActiveSkillType.Sword)!.StopCoolDown();
        Pass(1);
        Assert.Equal(1, controls.GetInChildren<UISkillButton>()!.Element.LocalScale.X, 0.01);
    }

    [Fact]
    public void AKillFillsTheBarBeforeThePlayersEyes()
    {
        Open(ActiveSkillType.Sword, ActiveSkillType.Dragon);
        var sword = SkillCardController.Instance!.GetCurrentSelectedSkillCards()[0];
        SkillCardController.Instance.ReduceSkillHealth(sword.Id);
        var (worn, bar) = (sword.GetCurrentHealthProgress(), controls.GetInChildren<CardHealth>()!.Element.Children.OfType<Image>().First());
        Assert.Equal(worn, bar.Fill);
        SwarmGroupController.OnPlayerKilled.Raise(Enemy.GetGroupID(), Own.GetGroupID(), false, SwarmController.HitByType.None);
        Assert.Equal(worn, bar.Fill);
        Pass(0.1);
        Assert.InRange(bar.Fill, worn + 0.01f, sword.GetCurrentHealthProgress() - 0.01f);
        Pass(0.2);
        Assert.Equal(sword.GetCurrentHealthProgress(), bar.Fill, 3);
    }
}
