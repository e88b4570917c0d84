namespace Skirmora;

/// <summary>What the player has, and pays, of any currency.</summary>
static class Purses
{
    /// <summary>Raised with the new balance of a purse, and with whether it has grown.</summary>
    public static IReadOnlyList<Signal<int, bool>> Changes { get; } =
        [CurrencyGold.OnPlayerGoldChanged, CurrencyRuby.OnPlayerRubiesChanged, CurrencyGlobe.OnPlayerGlobesChanged];

    public static int GetBalance(RewardType currency) => currency switch
    {
        RewardType.Gold => CurrencyGold.Gold,
        RewardType.Rubies => CurrencyRuby.Rubies,
        RewardType.Globes => CurrencyGlobe.Globes,
        _ => 0,
    };

    /// <summary>Takes a price, or tells the player how much is missing.</summary>
    public static bool PayOrTell(Reward costs, SinkType reason)
    {
        if (Pay(costs, reason))
            return true;
        TellWhatIsMissing(costs);
        return false;
    }

    /// <summary>Tells the player how much a price is above what there is, and where to get it.</summary>
    public static void TellWhatIsMissing(Reward costs) => UIFeedbackController.Instance?.OpenFeedbackScreen(FeedbackScreen.NotEnoughCurrency,
        new Reward(costs.RewardType, costs.RewardValue - GetBalance(costs.RewardType)));

    /// <summary>Takes a price. False when the player hasn't so much, or when it is no currency.</summary>
    public static bool Pay(Reward costs, SinkType reason) => costs.RewardType switch
    {
        RewardType.Gold => CurrencyGold.RemoveGold(costs.RewardValue, reason),
        RewardType.Rubies => CurrencyRuby.RemoveRubies(costs.RewardValue, reason),
        RewardType.Globes => CurrencyGlobe.RemoveGlobes(costs.RewardValue, reason),
        _ => false,
    };
}
