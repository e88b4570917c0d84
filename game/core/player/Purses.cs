namespace Skirmora;

/// <summary>Balances and payments in any currency.</summary>
static class Purses
{
    /// <summary>One signal for each purse, raised with the new balance and whether it has risen.</summary>
    public static IReadOnlyList<Signal<int, bool>> Changes { get; } =
        [CurrencyGold.OnPlayerGoldChanged, CurrencyRuby.OnPlayerRubiesChanged, CurrencyGlobe.OnPlayerGlobesChanged];

    public static int GetBalance(RewardType currency) => currency switch
    {
        RewardType.Gold => CurrencyGold.Gold,
        RewardType.Rubies => CurrencyRuby.Rubies,
        RewardType.Globes => CurrencyGlobe.Globes,
        _ => 0,
    };

    /// <summary>Deducts a price, or shows the player how much is missing.</summary>
    public static bool PayOrTell(Reward costs, SinkType reason) => HasOrTell(costs) && Pay(costs, reason);

    /// <summary>Whether the player can afford a price. If not, the purse flashes, and the player sees how much is missing and where to get it.</summary>
    public static bool HasOrTell(Reward costs)
    {
        if (HasEnough(costs))
            return true;
        UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.NotEnoughCurrency,
            new Reward(costs.RewardType, costs.RewardValue - GetBalance(costs.RewardType)));
        return false;
    }

    static bool HasEnough(Reward costs) => costs.RewardType switch
    {
        RewardType.Gold => CurrencyGold.HasEnoughGold(costs.RewardValue),
        RewardType.Rubies => CurrencyRuby.HasEnoughRubies(costs.RewardValue),
        RewardType.Globes => CurrencyGlobe.HasEnoughGlobes(costs.RewardValue),
        _ => false,
    };

    /// <summary>Deducts a price. Returns false if the player doesn't have enough, or the price isn't in a currency.</summary>
    public static bool Pay(Reward costs, SinkType reason) => costs.RewardType switch
    {
        RewardType.Gold => CurrencyGold.RemoveGold(costs.RewardValue, reason),
        RewardType.Rubies => CurrencyRuby.RemoveRubies(costs.RewardValue, reason),
        RewardType.Globes => CurrencyGlobe.RemoveGlobes(costs.RewardValue, reason),
        _ => false,
    };
}
