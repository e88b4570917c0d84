namespace Skirmora.UI;

/// <summary>Texts and pictures for upgrades.</summary>
public static class UpgradeTexts
{
    /// <summary>The coin behind the icon of an upgrade.</summary>
    public static Picture CoinOf(ArmyUpgradeCategory category) => Pictures.Find(category switch
    {
        ArmyUpgradeCategory.Combat => "upgrade/coin/red",
        ArmyUpgradeCategory.ArmySkill => "upgrade/coin/yellow",
        _ => "upgrade/coin/blue",
    });

    /// <summary>The total effect of these levels, with a line such as "+5% attack" for each factor.</summary>
    public static string Effects(IEnumerable<SubUpgrade> levels) => Effects(levels.SelectMany(level => level.UpgradeEffects));

    /// <inheritdoc cref="Effects(IEnumerable{SubUpgrade})"/>
    public static string Effects(IEnumerable<UpgradeEffect> effects) => string.Join('\n', effects
        .GroupBy(effect => effect.UpgradeEffectType, effect => effect.EffectValue)
        .Select(type => Texts.Get($"Forge.Effect.{type.Key}", Math.Abs(type.Sum()))));

    /// <summary>The names of the upgrades that lead to this one. The player needs one of them first.</summary>
    public static string Needs(UpgradeController forge, ArmyUpgrade upgrade)
    {
        string[] names =
        [
            .. upgrade.UpgradeConditions.Where(condition => condition.ConditionType == UpgradeConditonType.Upgrade)
                .Select(condition => FindUpgrade(forge, condition.ConditionValue)).OfType<ArmyUpgrade>().Select(other => Texts.Get(other.Title)),
        ];
        return names.Length == 0 ? "" : names.Aggregate((one, other) => Texts.Get("Forge.Or", one, other));
    }

    static ArmyUpgrade? FindUpgrade(UpgradeController forge, int levelId) =>
        forge.GetArmyUpgrades().FirstOrDefault(upgrade => upgrade.GetSubUpgradeList().Any(level => level.ID == levelId));

    /// <summary>The text for a condition of a hero's skill that isn't met yet.</summary>
    public static string Needs(UpgradeCondition missing)
    {
        var (type, id) = (missing.ConditionType, missing.ConditionValue);
        var name = type == UpgradeConditonType.Skill ? HeroSkillController.Instance?.GetSkillByID(id)?.NameKey
            : UpgradeController.Instance is { } forge ? FindUpgrade(forge, id)?.Title : null;
        return type == UpgradeConditonType.NationLevel ? Texts.Get("Notice.Locked", id) : Texts.Get("Forge.Needs", Texts.Get(name ?? ""));
    }
}
