namespace Skirmora.UpgradeSystem;

/// <summary>Chooses upgrades for bots: the cheapest ones that a player of the same level could have bought with the gold earned so far.</summary>
public static class BotForge
{
    /// <summary>Players earn about one gold per XP in battles, and spend about half of it in the forge.</summary>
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

    /// <summary>
    /// All levels that are unlocked at a player level, except the last one of each upgrade, which only lasts one battle if it is bought with gold.
    /// </summary>
    static IEnumerable<SubUpgrade> GetLasting(IEnumerable<ArmyUpgrade> upgrades, int level) =>
        upgrades.Where(upgrade => upgrade.UnlockLevel <= level).SelectMany(upgrade => upgrade.GetSubUpgradeList().SkipLast(1));

    /// <summary>How much gold a player has typically spent in the forge by this level.</summary>
    public static int GetGoldUntil(int level)
    {
        var xp = 0;
        for (var i = 1; i < level; i++)
            xp += Level.GetRequiredXpForLevel(i);
        return (int)(xp * GoldPerXp);
    }
}
