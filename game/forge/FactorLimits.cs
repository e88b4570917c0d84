namespace Skirmora.UpgradeSystem;

/// <summary>The lowest and highest factors that an army can have, with all upgrades and the most suitable hero for each factor.</summary>
public static class FactorLimits
{
    static (ArmyUpgradeEffect Lowest, ArmyUpgradeEffect Highest)? known;

    static FactorLimits() => App.OnRestart(() => known = null);

    public static ArmyUpgradeEffect Lowest => (known ??= Find()).Lowest;
    public static ArmyUpgradeEffect Highest => (known ??= Find()).Highest;

    /// <summary>The best value of each factor: the highest, or the lowest where lower is better.</summary>
    public static ArmyUpgradeEffect Best
    {
        get
        {
            var best = Highest.GetClone();
            (best.CoolDown, best.RangeAttackSpeed) = (Lowest.CoolDown, Lowest.RangeAttackSpeed);
            return best;
        }
    }

    static (ArmyUpgradeEffect, ArmyUpgradeEffect) Find()
    {
        var (lowest, highest) = (new ArmyUpgradeEffect(basic: true), new ArmyUpgradeEffect(basic: true));
        foreach (var level in new ForgeCatalogue().ParseUpgrades(Enums.NationType.Vikings).SelectMany(upgrade => upgrade.GetSubUpgradeList()))
        {
            var effects = level.GetUpgradeEffects();
            lowest.Add(ArmyUpgradeEffect.Lower(effects, new()));
            highest.Add(ArmyUpgradeEffect.Higher(effects, new()));
        }
        var (least, most) = (new ArmyUpgradeEffect(), new ArmyUpgradeEffect());
        foreach (var hero in Player.Instance?.CurrentNation?.Heroes.Values.ToArray() ?? [])
        {
            var effects = HeroSkillController.GetAllHeroUpgradeEffectsForPotion(hero, Enums.SkillType.Passive);
            (least, most) = (ArmyUpgradeEffect.Lower(least, effects), ArmyUpgradeEffect.Higher(most, effects));
        }
        lowest.Add(least);
        highest.Add(most);
        return (lowest, highest);
    }
}
