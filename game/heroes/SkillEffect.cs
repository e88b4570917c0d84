using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>An effect of a hero's skill on an army.</summary>
/// <param name="EffectValue">The change in percent.</param>
public readonly record struct SkillEffect(Enums.EffectType EffectType, int EffectValue)
{
    public static SkillEffect ParseSkillEffect(JsonNode? row) =>
        new(Enum.Parse<Enums.EffectType>(row.Text("EffectType", nameof(Enums.EffectType.None))), row.Int("EffectValue"));
}
