namespace Skirmora.ActiveSkills;

public enum ActiveSkillState
{
    CanUse,
    CoolDown,

    /// <summary>The army isn't in a state to use it.</summary>
    NotUsable,
}
