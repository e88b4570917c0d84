namespace Skirmora.UI.Shop;

/// <summary>The opening animation of each kind of chest.</summary>
static class ChestLooks
{
    /// <param name="content">What the chest contains.</param>
    public static Picture[] Of(ChestType type, RewardType content = RewardType.Rubies) => Pictures.Frames(type switch
    {
        ChestType.ChestGold => "chest-gold",
        ChestType.ChestXp => "chest-xp",
        ChestType.ChestPowerUp => "chest-power-up",
        ChestType.ChestAd => "chest-bonus",
        ChestType.ChestVideo or ChestType.ChestDailyRubyVideo => content switch
        {
            RewardType.Gold => "chest-free-gold",
            RewardType.Globes => "chest-free-globes",
            _ => "chest-free",
        },
        _ => "gift",
    });
}
