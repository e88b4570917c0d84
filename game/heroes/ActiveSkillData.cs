namespace Skirmora.ActiveSkills;

/// <summary>A skill card.</summary>
public sealed class ActiveSkillData
{
    public ActiveSkillType SkillType { get; init; }
}
