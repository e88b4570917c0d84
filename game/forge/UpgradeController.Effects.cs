namespace Skirmora.UpgradeSystem;

// How upgrades change an army.
public sealed partial class UpgradeController
{
    /// <summary>The factors of the player's army. The caller may change them.</summary>
    public ArmyUpgradeEffect GetActiveArmyUpgradEffects() => Sum(ArmyUpgrades.Values, onlyActive: true);

    /// <summary>The factors of an army with everything that the forge can do.</summary>
    public ArmyUpgradeEffect GetAllArmyUpgradeEffectsForPotion() => Sum(ArmyUpgrades.Values, onlyActive: false);

    /// <summary>The factors of a bot whose forge is at that level.</summary>
    public ArmyUpgradeEffect GetArmyUpgradeEffectsMaxedToLevelForAi(int level) => BotForge.GetEffects(ArmyUpgrades.Values, level);

    /// <summary>Whether the player has a level of the goat.</summary>
    public bool HasGoatUpgrade() => GetUpgradeByID(Goat)?.GetSubUpgradesCount() > 0;

    /// <summary>Whether a bot whose forge is at that level has the goat.</summary>
    public bool HasGoatUpgradeForAi(int level) =>
        GetUpgradeByID(Goat) is { } goat && BotForge.GetBought(ArmyUpgrades.Values, level).Any(goat.GetSubUpgradeList().Contains);

    static ArmyUpgradeEffect Sum(IEnumerable<ArmyUpgrade> upgrades, bool onlyActive)
    {
        var sum = new ArmyUpgradeEffect(basic: true);
        foreach (var upgrade in upgrades)
            sum.Add(upgrade.GetActiveUpgradeEffects(onlyActive));
        return sum;
    }
}
