namespace Skirmora.Heroes;

/// <summary>What the skills of heroes bring.</summary>
/// <remarks>To come.</remarks>
public static class HeroSkillController
{
    /// <summary>Whether the player may have heroes at all.</summary>
    public static bool IsHeroLogicUnlocked() => Level.PlayerLevel >= Balancing.Instance.HeroUnlockLevel;

    /// <summary>What the unlocked skills of that kind add to the factors of the hero's army.</summary>
    public static ArmyUpgradeEffect GetAvailableHeroUpgradeEffects(Hero? hero, Enums.SkillType type) => new();

    /// <summary>The same for a hero who has all his skills.</summary>
    public static ArmyUpgradeEffect GetAllHeroUpgradeEffectsForPotion(Hero? hero, Enums.SkillType type) => new();
}
