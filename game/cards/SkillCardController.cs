using Skirmora.ActiveSkills;

namespace Skirmora;

/// <summary>Owns the player's skill cards.</summary>
public sealed class SkillCardController : Component
{
    public static SkillCardController? Instance => null;

    /// <summary>The cards in the two slots.</summary>
    public List<ActiveSkillData> GetCurrentSelectedSkillCards() => [];
}
