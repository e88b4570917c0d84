using System.Text.Json.Nodes;

namespace Skirmora.UpgradeSystem;

/// <summary>One level of an upgrade.</summary>
public sealed class SubUpgrade
{
    public int ID { get; private init; }

    /// <summary>The price in gold.</summary>
    public int Price { get; private init; }

    /// <summary>The price in rubies, for which the player gets the level immediately and permanently.</summary>
    public int SkipPrice { get; private init; }

    /// <summary>How many seconds the smith works on the level if it is bought with gold.</summary>
    public int UpgradeTime => Balancing.Instance.CalcTimeOnPrice(Price);

    public UpgradeState UpgradeState { get; set; }
    public IReadOnlyList<UpgradeEffect> UpgradeEffects { get; private init; } = [];

    public bool IsOwned => UpgradeState is UpgradeState.Done or UpgradeState.Rented or UpgradeState.Premium;

    public static SubUpgrade ParseSubUpgrade(JsonNode? row, IReadOnlyDictionary<int, UpgradeEffect> effects) => new()
    {
        ID = row.Int("ID"),
        Price = row.Int("Price"),
        SkipPrice = row.Int("SkipPrice"),
        UpgradeState = Enum.Parse<UpgradeState>(row.Text("State", nameof(UpgradeState.Open))),
        UpgradeEffects = [.. (row.List("UpgradeEffects") ?? []).Select(id => effects.GetValueOrDefault(id.AsInt())).OfType<UpgradeEffect>()],
    };

    /// <summary>The factors that this level alone adds to an army.</summary>
    public ArmyUpgradeEffect GetUpgradeEffects()
    {
        var sum = new ArmyUpgradeEffect();
        foreach (var effect in UpgradeEffects)
            sum[effect.UpgradeEffectType] = effect.EffectValue / 100f;
        return sum;
    }
}
