namespace Skirmora.UI.Shop;

/// <summary>How each kind of chest looks while it opens.</summary>
static class ChestLooks
{
    public static Picture[] Of(ChestType type) => Pictures.Frames(type switch
    {
        ChestType.ChestGold => "chest-gold",
        ChestType.ChestXp => "chest-xp",
        ChestType.ChestPowerUp => "chest-power-up",
        ChestType.ChestAd => "chest-bonus",
        ChestType.ChestVideo or ChestType.ChestDailyRubyVideo => "chest-free",
        _ => "gift",
    });
}
