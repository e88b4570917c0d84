namespace Skirmora.UpgradeSystem;

/// <summary>The forge: what the player's armies have been upgraded with.</summary>
public sealed class UpgradeController : Component
{
    public static UpgradeController? Instance => null;

    public void LoadUpgradeForNation(Enums.NationType newNation, Enums.NationType lastNation)
    {
    }

    /// <summary>The factors of a bot whose forge is at that level.</summary>
    public ArmyUpgradeEffect GetArmyUpgradeEffectsMaxedToLevelForAi(int level) => new(basic: true);
}
