namespace Skirmora.ActiveSkills;

public enum ActiveSkillState
{
    CanUse,
    CoolDown,

    /// <summary>The army doesn't meet the skill's conditions.</summary>
    NotUsable,
}
