using System.Text.Json.Nodes;

namespace Skirmora.UpgradeSystem;

/// <summary>A change to one factor of an army.</summary>
/// <param name="EffectValue">The change in percent.</param>
public sealed record UpgradeEffect(int ID, UpgradeEffectType UpgradeEffectType, int EffectValue)
{
    /// <summary>Reads an effect; null if its type is unknown.</summary>
    public static UpgradeEffect? ParseUpgradeEffect(JsonNode? row) =>
        Enum.TryParse(row.Text("EffectType"), out UpgradeEffectType type) ? new(row.Int("ID"), type, row.Int("EffectValue")) : null;
}
