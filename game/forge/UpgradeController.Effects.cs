namespace Skirmora.UpgradeSystem;

// The effects of upgrades on an army.
public sealed partial class UpgradeController
{
    /// <summary>The factors of the player's army. The result is a copy that the caller may change.</summary>
    public ArmyUpgradeEffect GetActiveArmyUpgradEffects() => Sum(ArmyUpgrades.Values, onlyActive: true);

    /// <summary>The factors of an army with all upgrades.</summary>
    public ArmyUpgradeEffect GetAllArmyUpgradeEffectsForPotion() => Sum(ArmyUpgrades.Values, onlyActive: false);

    /// <summary>The factors of a bot's army at this level.</summary>
    public ArmyUpgradeEffect GetArmyUpgradeEffectsMaxedToLevelForAi(int level) => BotForge.GetEffects(ArmyUpgrades.Values, level);

    /// <summary>Whether the player has at least one level of the goat upgrade.</summary>
    public bool HasGoatUpgrade() => GetUpgradeByID(Goat)?.GetSubUpgradesCount() > 0;

    /// <summary>Whether a bot of this level has the goat upgrade.</summary>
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
