using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The player's rubies.</summary>
public static class CurrencyRuby
{
    static readonly Currency Purse = new("Rubies", RewardType.Rubies, () => Balancing.Instance.RubiesAtStart);

    /// <summary>Raised with the new balance and whether it has risen.</summary>
    public static Signal<int, bool> OnPlayerRubiesChanged => Purse.Changed;

    /// <summary>Raised when the player couldn't afford something.</summary>
    public static Signal OnPlayerNotEnoughRubies => Purse.NotEnough;

    public static int Rubies => Purse.Balance;

    public static bool HasEnoughRubies(int amount) => Purse.HasEnough(amount);

    public static void AddRubies(int amount) => Purse.Add(amount);

    /// <summary>Deducts the amount, if the player has enough rubies.</summary>
    public static bool RemoveRubies(int amount, SinkType reason) => Purse.Remove(amount, reason);

    public static void ResetRubies() => Purse.Reset();

    public static void LoadFromCloud(JsonNode record) => Purse.LoadFromCloud(record);
}
