using System.Text.Json.Nodes;

namespace Skirmora.UpgradeSystem;

/// <summary>Everything that the forge sells, before anything was bought.</summary>
public sealed class ForgeCatalogue
{
    readonly JsonNode? file = Content.ReadJson("data/forge.json");
    readonly Dictionary<int, UpgradeEffect> effects = [];
    readonly Dictionary<int, JsonNode?> levels = [];

    public ForgeCatalogue()
    {
        foreach (var effect in (file.List("UpgradeEffects") ?? []).Select(UpgradeEffect.ParseUpgradeEffect).OfType<UpgradeEffect>())
            effects.Add(effect.ID, effect);
        foreach (var row in file.List("SubUpgrades") ?? [])
            levels.Add(row.Int("ID"), row);
    }

    /// <summary>New copies of a nation's upgrades, in the order of the file.</summary>
    public IEnumerable<ArmyUpgrade> ParseUpgrades(Enums.NationType nation) =>
        (file.Object($"{nation}").List("ArmyUpgrades") ?? []).Select(row => ArmyUpgrade.ParseArmyUpgrade(row, ParseLevel));

    SubUpgrade? ParseLevel(int id) => levels.TryGetValue(id, out var row) ? SubUpgrade.ParseSubUpgrade(row, effects) : null;
}
