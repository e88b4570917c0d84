using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>The player's globes.</summary>
public static class CurrencyGlobe
{
    static readonly Currency Purse = new("Globes", RewardType.Globes, () => Balancing.Instance.GlobesAtStart);

    /// <summary>Raised with the new balance and whether it has risen.</summary>
    public static Signal<int, bool> OnPlayerGlobesChanged => Purse.Changed;

    /// <summary>Raised when the player couldn't afford something.</summary>
    public static Signal OnPlayerNotEnoughGlobes => Purse.NotEnough;

    public static int Globes => Purse.Balance;

    public static bool HasEnoughGlobes(int amount) => Purse.HasEnough(amount);

    public static void AddGlobes(int amount) => Purse.Add(amount);

    /// <summary>Deducts the amount, if the player has enough globes.</summary>
    public static bool RemoveGlobes(int amount, SinkType reason) => Purse.Remove(amount, reason);

    [Unused] public static void ResetGlobes() => Purse.Reset();

    public static void LoadFromCloud(JsonNode record) => Purse.LoadFromCloud(record);
}
