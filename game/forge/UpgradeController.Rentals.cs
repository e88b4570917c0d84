using System.Text.Json.Nodes;

namespace Skirmora.UpgradeSystem;

// An upgrade whose last level was paid in gold lasts one battle. After that the player can buy back what has ended.
public sealed partial class UpgradeController
{
    /// <summary>The upgrades that ended with the last battle, as long as the player may keep them. Only winners may.</summary>
    public List<EndedRental> RentedUpgradesLastRound { get; } = [];

    /// <summary>In rubies, for everything that ended with the last battle.</summary>
    public int FullPriceOfRentals => RentedUpgradesLastRound.Sum(rental => rental.Missing.Sum(level => level.SkipPrice));

    /// <summary>The reduced price, which lasts until the next battle has ended.</summary>
    public int PriceOfRentals => (FullPriceOfRentals + 1) / 2;

    public bool IsBuyBackOffered => PriceOfRentals > 0;

    /// <summary>Ends everything that was paid for one battle.</summary>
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

    /// <summary>Takes the gold for the next level, and gives it at once, because the player has watched a film for it.</summary>
    public bool RentUpgrade(ArmyUpgrade upgrade)
    {
        if (GetOffer(upgrade).GoldWithFilm is not { } price || !CurrencyGold.RemoveGold(price, SinkType.Forge))
            return false;
        Rental.OnRented.Raise();
        Finish(upgrade, isPermanent: false);
        return true;
    }

    /// <summary>Takes the rubies for everything that ended with the last battle, and gives it back for good.</summary>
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

    /// <summary>The player doesn't want to keep what has ended.</summary>
    public void DeclineRentals()
    {
        RentedUpgradesLastRound.Clear();
        SaveValues();
    }

    JsonArray SaveRentals() => new([.. RentedUpgradesLastRound.Select(static rental => new JsonObject
    {
        ["Id"] = rental.Upgrade.ID,
        ["SubUpgrades"] = new JsonArray([.. rental.Levels.Select(static level => JsonValue.Create(level.ID))]),
    })]);

    void LoadRentals(JsonArray? saved)
    {
        RentedUpgradesLastRound.Clear();
        foreach (var rental in saved ?? [])
            if (GetUpgradeByID(rental.Int("Id")) is { } upgrade)
            {
                HashSet<int> ids = [.. (rental.List("SubUpgrades") ?? []).Select(static id => id.AsInt())];
                RentedUpgradesLastRound.Add(new(upgrade, [.. upgrade.GetSubUpgradeList().Where(level => ids.Contains(level.ID))]));
            }
    }
}
