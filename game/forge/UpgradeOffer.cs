namespace Skirmora.UpgradeSystem;

/// <summary>How an upgrade stands in the forge now, and what its current level costs.</summary>
/// <param name="Gold">None when the smith can't begin it.</param>
/// <param name="Rubies">None when rubies don't help.</param>
/// <param name="GoldWithFilm">The player has it at once after a film, whatever the smith works on. None when that doesn't help.</param>
public sealed record UpgradeOffer(UpgradeOffer.Reason Why, int? Gold = null, int? Rubies = null, int? GoldWithFilm = null)
{
    public enum Reason
    {
        /// <summary>The player's level is too low.</summary>
        Locked,

        /// <summary>Another upgrade comes first.</summary>
        NeedsAnother,

        /// <summary>The smith works on another one.</summary>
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
