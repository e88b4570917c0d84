using Skirmora.ActiveSkills;

namespace Skirmora.UI;

/// <summary>The button of a skill.</summary>
public class UISkillButton : Component
{
    public ActiveSkillType GetActiveSkillType() => ActiveSkillType.None;

    public virtual void UseButton()
    {
    }
}
