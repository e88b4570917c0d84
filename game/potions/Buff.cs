using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>A potion in the catalogue, or a pack of several.</summary>
public sealed class Buff
{
    public int Id { get; private init; }

    /// <summary>The text key of the name.</summary>
    public string Title { get; private init; } = "";

    /// <summary>The text key of the description. The text has a placeholder for the effect's value.</summary>
    public string Description { get; private init; } = "";

    public Picture? Icon { get; private init; }

    /// <summary>The colour of the bubbles around an army that has drunk this potion.</summary>
    public Color Color { get; private init; }

    public BuffEffect Effect { get; private init; } = new();
    public BuffEffect.BuffEffectType EffectType => Effect.EffectType;

    public RewardType Currency { get; private init; }
    public int Price { get; private init; }

    /// <summary>The number of potions in the pack.</summary>
    public int Usages { get; private init; }

    public static Buff ParseBuff(JsonNode? row) => new()
    {
        Id = row.Int("ID"),
        Title = row.Text("Title"),
        Description = row.Text("Description"),
        Icon = row.Text("Icon") is var icon and not "" ? Pictures.Find("potion/" + icon) : null,
        Color = row.Text("HexColor") is var color and not "" ? Helpers.HexToColor(color) : Color.Clear,
        Effect = BuffEffect.ParseBuffEffect(row.Object("Effect")),
        Currency = Enum.Parse<RewardType>(row.Text("Currency", nameof(RewardType.Rubies))),
        Price = row.Int("Price"),
        Usages = row.Int("Usages", 1),
    };

    /// <summary>The description in the player's language.</summary>
    /// <param name="withUsageCount">Whether to append the number of potions in the pack.</param>
    public string BuffLoca(bool withUsageCount) =>
        Texts.Get(Description, Math.Abs(Effect.EffectValue)) + (withUsageCount ? Phrase.Of($" (x{Usages})") : "");
}
