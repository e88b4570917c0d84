using System.Text.Json.Nodes;

namespace Skirmora.UpgradeSystem;

// If the last level of an upgrade is bought with gold, all its levels that were bought with gold are lost after one battle. The player can buy them back.
public sealed partial class UpgradeController
{
    /// <summary>The upgrades that expired after the last battle and can still be bought back. Only winners get this offer.</summary>
    public List<EndedRental> RentedUpgradesLastRound { get; } = [];

    /// <summary>The usual price in rubies of everything that can be bought back.</summary>
    public int FullPriceOfRentals => RentedUpgradesLastRound.Sum(rental => rental.Missing.Sum(level => level.SkipPrice));

    /// <summary>The reduced price in rubies, which is valid until the next battle has ended.</summary>
    public int PriceOfRentals => (FullPriceOfRentals + 1) / 2;

    public bool IsBuyBackOffered => PriceOfRentals > 0;

    /// <summary>Takes away everything that the player only had for one battle.</summary>
    public void EndRentals(bool hasWon)
    {
        if (!Rental.HasHadBattle)
            return;
        RentedUpgradesLastRound.Clear();
        foreach (var upgrade in ArmyUpgrades.Values)
            if (upgrade.CountMatch() is { Length: > 0 } levels && hasWon)
                RentedUpgradesLastRound.Add(new(upgrade, levels));
        SaveValues();
    }

    /// <summary>Sells the next level for gold, and gives it to the player immediately. Called after the player has watched a video.</summary>
    public bool RentUpgrade(ArmyUpgrade upgrade)
    {
        if (GetOffer(upgrade).GoldWithFilm is not { } price || !CurrencyGold.RemoveGold(price, SinkType.Forge))
            return false;
        Rental.OnRented.Raise();
        Finish(upgrade, isPermanent: false);
        return true;
    }

    /// <summary>Sells the lost upgrades back to the player for rubies. This time, they are permanent.</summary>
    public bool UnlockRentedUpgrades()
    {
        if (RentedUpgradesLastRound.Count == 0 || !CurrencyRuby.RemoveRubies(PriceOfRentals, SinkType.Promo))
            return false;
        EndedRental[] rentals = [.. RentedUpgradesLastRound];
        RentedUpgradesLastRound.Clear();
        foreach (var rental in rentals)
            rental.Upgrade.BuyBack([.. rental.Missing]);
        SaveController.Instance?.Save();
        foreach (var rental in rentals)
            Announce(rental.Upgrade);
        return true;
    }

    /// <summary>Withdraws the offer to buy back upgrades, because the player has declined it.</summary>
    public void DeclineRentals()
    {
        RentedUpgradesLastRound.Clear();
        SaveValues();
    }

    /// <summary>The ids of all levels that can be bought back.</summary>
    JsonArray SaveRentals() => new([.. RentedUpgradesLastRound.SelectMany(static rental => rental.Levels).Select(static level => JsonValue.Create(level.ID))]);

    void LoadRentals(JsonArray? saved)
    {
        HashSet<int> ids = [.. (saved ?? []).Select(static id => id.AsInt())];
        RentedUpgradesLastRound.Clear();
        foreach (var upgrade in ArmyUpgrades.Values)
            if (upgrade.GetSubUpgradeList().Where(level => ids.Contains(level.ID)).ToArray() is { Length: > 0 } levels)
                RentedUpgradesLastRound.Add(new(upgrade, levels));
    }
}
