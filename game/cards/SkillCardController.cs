namespace Skirmora;

/// <summary>Owns the player's skill cards.</summary>
/// <remarks>To come.</remarks>
public sealed class SkillCardController : Component
{
    public static SkillCardController? Instance => null;

    /// <summary>The cards in the two slots.</summary>
    public List<ActiveSkillData> GetCurrentSelectedSkillCards() => [];

    /// <summary>The best card of a skill that there is in the catalogue.</summary>
    public ActiveSkillData? GetActiveSkillData(ActiveSkillType type) => null;

    /// <summary>Both slots hold a card.</summary>
    public bool HasEquipedSkills() => false;

    /// <summary>The first card that is worn out; none when all are fine.</summary>
    public ActiveSkillData? CheckForRepairEquipdSkills(bool onlySelected) => null;
}
