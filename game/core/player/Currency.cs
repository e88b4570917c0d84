using System.Text.Json.Nodes;

namespace Skirmora;

/// <summary>One of the player's purses. Its balance is only kept in the settings.</summary>
/// <param name="key">The name of the balance in the settings and in saved records.</param>
/// <param name="type">The currency's type, which is reported when the player spends some of it.</param>
/// <param name="atStart">A new player's balance.</param>
sealed class Currency(string key, RewardType type, Func<int> atStart)
{
    /// <summary>Raised with the new balance and whether it has risen.</summary>
    public Signal<int, bool> Changed { get; } = new();
    public Signal NotEnough { get; } = new();

    /// <summary>Never negative, even if a version with a fault has saved that. The player's other machines would refuse it.</summary>
    public int Balance
    {
        get => Math.Max(0, Settings.Int(key, atStart()));
        private set => Settings.SetInt(key, value);
    }

    public bool HasEnough(int amount)
    {
        if (Balance < amount)
            NotEnough.Raise();
        return Balance >= amount;
    }

    public void Add(int amount)
    {
        if (amount < 0)
            return;
        Balance = (int)Math.Min((long)Balance + amount, int.MaxValue);
        Changed.Raise(Balance, true);
    }

    public bool Remove(int amount, SinkType reason)
    {
        if (amount < 0 || !HasEnough(amount))
            return false;
        Balance -= amount;
        Changed.Raise(Balance, false);
        AnalyticsController.Instance?.LogCurrencySink(type, amount, reason);
        return true;
    }

    public void Reset() => Balance = 0;

    public void LoadFromCloud(JsonNode record) => Balance = record.Int(key, Balance);
}
