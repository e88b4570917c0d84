namespace Skirmora.UpgradeSystem;

/// <summary>The state of an upgrade in the forge, and the price of its current level.</summary>
/// <param name="Gold">Null if the smith can't start on it.</param>
/// <param name="Rubies">Null if rubies don't help.</param>
/// <param name="GoldWithFilm">The price to get it at once after a film, whatever the smith is working on. Null if that doesn't help.</param>
public sealed record UpgradeOffer(UpgradeOffer.Reason Why, int? Gold = null, int? Rubies = null, int? GoldWithFilm = null)
{
    public enum Reason
    {
        /// <summary>The player's level is too low.</summary>
        Locked,

        /// <summary>Another upgrade comes first.</summary>
        NeedsAnother,

        /// <summary>The smith is working on another one.</summary>
        SmithIsBusy,
        ForSale,
        UnderWay,

        /// <summary>Complete for the next battle.</summary>
        Rented,

        /// <summary>Complete for good.</summary>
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
