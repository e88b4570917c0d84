namespace Skirmora.UI;

/// <summary>Halves the swarms of the player's army.</summary>
public sealed class UISkillSplitButton() : UISkillButton(ActiveSkillType.Split)
{
    static ActiveSkillSplit? Skill => SwarmGroupController.Instance?.Object.Get<ActiveSkillSplit>();

    protected override bool CanUse => Skill?.CanUseSkill() == true;

    public override void UseButton() => Skill?.UseSkill();
}
