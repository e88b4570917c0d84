namespace Skirmora.UpgradeSystem;

/// <summary>
/// Gives bots the upgrades that a player of their level could have bought with the gold of all battles until then, the cheapest first.
/// </summary>
public static class BotForge
{
    /// <summary>Battles bring about one gold for each XP. Half of that goes to the forge, the other half into cards.</summary>
    const float GoldPerXp = 0.5f;

    public static ArmyUpgradeEffect GetEffects(IEnumerable<ArmyUpgrade> upgrades, int level)
    {
        var sum = new ArmyUpgradeEffect(basic: true);
        foreach (var bought in GetBought(upgrades, level))
            sum.Add(bought.GetUpgradeEffects());
        return sum;
    }

    public static IEnumerable<SubUpgrade> GetBought(IEnumerable<ArmyUpgrade> upgrades, int level)
    {
        var gold = GetGoldUntil(level);
        return GetLasting(upgrades, level).OrderBy(next => next.Price).TakeWhile(next => (gold -= next.Price) >= 0);
    }

    /// <summary>Leaves out the last level, which ends with the next battle if it is paid in gold.</summary>
    static IEnumerable<SubUpgrade> GetLasting(IEnumerable<ArmyUpgrade> upgrades, int level) =>
        upgrades.Where(upgrade => upgrade.UnlockLevel <= level).SelectMany(upgrade => upgrade.GetSubUpgradeList().SkipLast(1));

    /// <summary>How much gold a player has spent in the forge by that level.</summary>
    public static int GetGoldUntil(int level)
    {
        var xp = 0;
        for (var i = 1; i < level; i++)
            xp += Level.GetRequiredXpForLevel(i);
        return (int)(xp * GoldPerXp);
    }
}
