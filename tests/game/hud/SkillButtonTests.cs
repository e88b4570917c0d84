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

    /// <summary>The buttons that are shown, and what can be read on each.</summary>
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
        Assert.Equal(["Schild 15 E"], Buttons);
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
}
