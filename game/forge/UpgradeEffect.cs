using System.Text.Json.Nodes;

namespace Skirmora.UpgradeSystem;

/// <summary>A change of one factor.</summary>
/// <param name="EffectValue">In per cent.</param>
public sealed record UpgradeEffect(int ID, UpgradeEffectType UpgradeEffectType, int EffectValue)
{
    /// <summary>Reads an effect; null if its type isn't known.</summary>
    public static UpgradeEffect? ParseUpgradeEffect(JsonNode? row) =>
        Enum.TryParse(row.Text("EffectType"), out UpgradeEffectType type) ? new(row.Int("ID"), type, row.Int("EffectValue")) : null;
}
