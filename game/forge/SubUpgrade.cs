using System.Text.Json.Nodes;

namespace Skirmora.UpgradeSystem;

/// <summary>One level of an upgrade.</summary>
public sealed class SubUpgrade
{
    public const string StateKey = "UpgradeState";

    public int ID { get; private init; }

    /// <summary>The price in gold.</summary>
    public int Price { get; private init; }

    /// <summary>The price in rubies, for which the player gets the level immediately and permanently.</summary>
    public int SkipPrice { get; private init; }

    /// <summary>How many seconds the smith works on the level if it is bought with gold.</summary>
    public int UpgradeTime => Balancing.Instance.CalcTimeOnPrice(Price);

    public UpgradeState UpgradeState { get; set; }

    /// <summary>When the smith started, while he is working on the level.</summary>
    public DateTime StartTime { get; set; }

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

    public JsonObject Save() => new()
    {
        [StateKey] = $"{UpgradeState}",
        ["StartTime"] = UpgradeState == UpgradeState.Upgrading ? Json.Seconds(StartTime) : 0,
    };

    /// <summary>Loads a saved level. One in progress was forgotten by the smith if nothing says when he started.</summary>
    public void Load(JsonNode? record)
    {
        StartTime = record.Date("StartTime");
        UpgradeState = StateOf(record, UpgradeState) is var state && state == UpgradeState.Upgrading && StartTime == DateTime.UnixEpoch ? UpgradeState.Open : state;
    }

    /// <summary>The saved state of an upgrade or a level; <paramref name="missing"/> if it is invalid.</summary>
    public static UpgradeState StateOf(JsonNode? record, UpgradeState missing) =>
        Enum.TryParse(record.Text(StateKey), out UpgradeState state) && Enum.IsDefined(state) ? state : missing;

    /// <summary>The factors that this level alone adds to an army.</summary>
    public ArmyUpgradeEffect GetUpgradeEffects()
    {
        var sum = new ArmyUpgradeEffect();
        foreach (var effect in UpgradeEffects)
            sum[effect.UpgradeEffectType] = effect.EffectValue / 100f;
        return sum;
    }
}
