using System.Text.Json.Nodes;

namespace Skirmora.UpgradeSystem;

/// <summary>All upgrades that the forge sells, read from a file.</summary>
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

    /// <summary>Creates a nation's upgrades, in the order of the file.</summary>
    public IEnumerable<ArmyUpgrade> ParseUpgrades(Enums.NationType nation) =>
        (file.Object($"{nation}").List("ArmyUpgrades") ?? []).Select(row => ArmyUpgrade.ParseArmyUpgrade(row, ParseLevel));

    SubUpgrade? ParseLevel(int id) => levels.TryGetValue(id, out var row) ? SubUpgrade.ParseSubUpgrade(row, effects) : null;
}
