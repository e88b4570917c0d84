namespace Skirmora.ActiveSkills;

public enum ActiveSkillState
{
    CanUse,
    CoolDown,

    /// <summary>The army isn't fit for it.</summary>
    NotUsable,
}
