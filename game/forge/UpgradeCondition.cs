using System.Text.Json.Nodes;

namespace Skirmora.UpgradeSystem;

/// <summary>A condition for buying an upgrade or a hero's skill.</summary>
/// <param name="ConditionValue">The required player level, or the id of the required upgrade level or hero's skill.</param>
public sealed record UpgradeCondition(UpgradeConditonType ConditionType, int ConditionValue)
{
    public static UpgradeCondition ParseCondition(JsonNode? row) =>
        new(Enum.Parse<UpgradeConditonType>(row.Text("Type", nameof(UpgradeConditonType.None))), row.Int("Value"));

    /// <param name="nation">The nation whose heroes count; null for the player's current one.</param>
    public bool CheckCondition(Nation? nation = null) => ConditionType switch
    {
        UpgradeConditonType.Skill => (nation ?? Player.Instance?.CurrentNation)?.HasAnyHeroUnlockedSkill(ConditionValue) == true,
        UpgradeConditonType.Upgrade => UpgradeController.Instance?.FindLevel(ConditionValue) is { IsOwned: true },
        UpgradeConditonType.NationLevel => Level.LevelOfAllRounds >= ConditionValue,
        _ => false,
    };

    /// <summary>Whether all conditions are met. If several of them require an upgrade, one of those upgrades is enough.</summary>
    public static bool CheckAll(IReadOnlyList<UpgradeCondition> conditions, Nation? nation = null)
    {
        var upgrades = conditions.Where(condition => condition.ConditionType == UpgradeConditonType.Upgrade).ToList();
        return conditions.Except(upgrades).All(condition => condition.CheckCondition(nation))
            && (upgrades.Count == 0 || upgrades.Exists(condition => condition.CheckCondition(nation)));
    }
}
