namespace Skirmora.UpgradeSystem;

/// <summary>The forge: what the player's armies have been upgraded with.</summary>
/// <remarks>To come.</remarks>
public sealed class UpgradeController : Component
{
    /// <summary>Raised with the nation and the upgrade.</summary>
    public static Signal<int, int> OnUpgradeFinished { get; } = new();

    public static UpgradeController? Instance => null;

    /// <summary>The factors of the player's army.</summary>
    public ArmyUpgradeEffect GetActiveArmyUpgradEffects() => new(basic: true);

    /// <summary>Something that the player could buy now; none when there is nothing.</summary>
    public ArmyUpgrade? GetRandomBuyableUpgrade() => null;

    public void LoadUpgradeForNation(Enums.NationType newNation, Enums.NationType lastNation)
    {
    }

    /// <summary>The factors of a bot whose forge is at that level.</summary>
    public ArmyUpgradeEffect GetArmyUpgradeEffectsMaxedToLevelForAi(int level) => new(basic: true);
}
