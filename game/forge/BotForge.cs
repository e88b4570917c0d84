namespace Skirmora.UpgradeSystem;

/// <summary>
/// Gives bots the upgrades that a player of their level can have paid for: they spend the gold of all battles until then, the cheapest first.
/// </summary>
public static class BotForge
{
    /// <summary>Battles bring about two gold for each XP. Half of that goes into the forge.</summary>
    const int GoldPerXp = 1;

    public static ArmyUpgradeEffect GetEffects(IEnumerable<ArmyUpgrade> upgrades, int level)
    {
        var (sum, gold) = (new ArmyUpgradeEffect(basic: true), GetGoldUntil(level));
        foreach (var next in GetLasting(upgrades, level).OrderBy(next => next.Price))
        {
            gold -= next.Price;
            if (gold < 0)
                break;
            sum.Add(next.GetUpgradeEffects());
        }
        return sum;
    }

    /// <summary>Without the last level: paid in gold, that ends with the next battle.</summary>
    static IEnumerable<SubUpgrade> GetLasting(IEnumerable<ArmyUpgrade> upgrades, int level) =>
        upgrades.Where(upgrade => upgrade.UnlockLevel <= level).SelectMany(upgrade => upgrade.GetSubUpgradeList().SkipLast(1));

    /// <summary>What a player has spent in the forge on the way to that level.</summary>
    public static int GetGoldUntil(int level)
    {
        var xp = 0;
        for (var i = 1; i < level; i++)
            xp += Level.GetRequiredXpForLevel(i);
        return xp * GoldPerXp;
    }
}
