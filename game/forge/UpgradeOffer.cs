namespace Skirmora.UpgradeSystem;

/// <summary>The state of an upgrade in the forge, and the price of its current level.</summary>
/// <param name="Gold">The price in gold; null if the smith can't start on the upgrade.</param>
/// <param name="Rubies">The price in rubies; null if it can't be bought for rubies.</param>
/// <param name="GoldWithFilm">
/// The price in gold if the player watches a video to get the level immediately, even while the smith is busy; null if that isn't possible.
/// </param>
public sealed record UpgradeOffer(UpgradeOffer.Reason Why, int? Gold = null, int? Rubies = null, int? GoldWithFilm = null)
{
    public enum Reason
    {
        /// <summary>The player's level is too low.</summary>
        Locked,

        /// <summary>The player needs another upgrade first.</summary>
        NeedsAnother,

        /// <summary>The smith is working on another upgrade.</summary>
        SmithIsBusy,
        ForSale,
        UnderWay,

        /// <summary>The player has all levels, but only for the next battle.</summary>
        Rented,

        /// <summary>The player has all levels permanently.</summary>
        Owned,
    }

    public static UpgradeOffer Of(ArmyUpgrade upgrade, bool isSmithBusy)
    {
        var (gold, rubies) = (upgrade.GetUpgradePrice(), upgrade.GetUpgradeSkipPrice());
        return upgrade.UpgradeState switch
        {
            UpgradeState.Locked => new(Reason.Locked),
            UpgradeState.Upgrading => new(Reason.UnderWay, Rubies: rubies),
            UpgradeState.Rented => new(Reason.Rented, Rubies: rubies),
            UpgradeState.Open when !upgrade.CanUpgrade() => new(Reason.NeedsAnother),
            UpgradeState.Open when isSmithBusy => new(Reason.SmithIsBusy, GoldWithFilm: gold),
            UpgradeState.Open => new(Reason.ForSale, gold, rubies, gold),
            _ => new(Reason.Owned),
        };
    }
}
