namespace Skirmora.ActiveSkills;

/// <summary>A skill card.</summary>
/// <remarks>To come.</remarks>
public sealed class ActiveSkillData
{
    public int Id { get; init; }
    public ActiveSkillType SkillType { get; init; }

    /// <summary>Soldiers that a hit costs.</summary>
    public int Damage { get; init; }
}
