namespace Skirmora.ActiveSkills;

public enum ActiveSkillState
{
    CanUse,
    CoolDown,

    /// <summary>The army doesn't meet the conditions for using the skill.</summary>
    NotUsable,
}
