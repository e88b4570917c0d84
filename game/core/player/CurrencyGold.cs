using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The player's gold.</summary>
public static class CurrencyGold
{
    static readonly Currency Purse = new("Gold", RewardType.Gold, () => Balancing.Instance.GoldAtStart);

    /// <summary>Raised with the new balance and whether it has risen.</summary>
    public static Signal<int, bool> OnPlayerGoldChanged => Purse.Changed;

    /// <summary>Raised when the player couldn't afford something.</summary>
    public static Signal OnPlayerNotEnoughGold => Purse.NotEnough;

    public static int Gold => Purse.Balance;

    public static bool HasEnoughGold(int amount) => Purse.HasEnough(amount);

    public static void AddGold(int amount) => Purse.Add(amount);

    /// <summary>Deducts the amount, if the player has enough gold.</summary>
    public static bool RemoveGold(int amount, SinkType reason) => Purse.Remove(amount, reason);

    public static void ResetGold() => Purse.Reset();

    public static void LoadFromCloud(JsonNode record) => Purse.LoadFromCloud(record);
}
