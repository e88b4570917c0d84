using System.Text.Json.Nodes;

namespace Skirmora.UpgradeSystem;

// Loading and saving the upgrades, separately for each nation.
public sealed partial class UpgradeController
{
    const string UpgradesKey = "ArmyUpgrades", RentalsKey = "EndedRentals";

    /// <summary>The nation whose upgrades are loaded. Nothing is saved until there is one.</summary>
    Enums.NationType loadedNation;

    static string KeyOf(Enums.NationType nation) => $"ArmyUpgrades_{nation}";

    /// <summary>Loads the upgrades of the player's nation from a saved record or, if there is none, from this machine's settings.</summary>
    public void LoadValues(JsonObject? record)
    {
        if (Player.Instance?.CurrentNation is not { NationType: var nation })
            return;
        Forget(nation);
        if (!SavedRecord.Load(record.Object($"{nation}"), KeyOf(nation), Load))
            UpdateUpgradeUnlockStates();
    }

    /// <summary>Resets the upgrades to the catalogue's list for a nation, with nothing bought yet.</summary>
    void Forget(Enums.NationType nation)
    {
        loadedNation = nation;
        ArmyUpgrades.Clear();
        RentedUpgradesLastRound.Clear();
        CurrentUpgrade = null;
        foreach (var upgrade in catalogue.ParseUpgrades(nation))
            ArmyUpgrades.TryAdd(upgrade.ID, upgrade);
    }

    /// <summary>Stores the current nation's upgrades, and returns them as a record.</summary>
    public JsonObject? SaveValues()
    {
        if (loadedNation == Enums.NationType.None)
            return null;
        var record = new JsonObject
        {
            [UpgradesKey] = new JsonObject(ArmyUpgrades.Values.Select(static upgrade => KeyValuePair.Create($"{upgrade.ID}", (JsonNode?)upgrade.SaveUpgrade()))),
            [RentalsKey] = SaveRentals(),
        };
        SavedRecord.Save(KeyOf(loadedNation), record);
        return new() { [$"{loadedNation}"] = record };
    }

    void Load(JsonObject record)
    {
        foreach (var upgrade in ArmyUpgrades.Values)
            if (record.Object(UpgradesKey).Object($"{upgrade.ID}") is { } saved)
                upgrade.LoadUpgrade(saved);
        UpdateUpgradeUnlockStates();
        LoadRentals(record.List(RentalsKey));
        foreach (var upgrade in ArmyUpgrades.Values.Where(static upgrade => upgrade.UpgradeState == UpgradeState.Upgrading)
            .OrderBy(static upgrade => upgrade.GetCurrentSubUpgrade().StartTime).ToArray())
        {
            // An older version has started the later one, because it didn't know the earlier one. Both are paid for.
            CurrentUpgrade?.FinishUpgrade(isPermanent: false);
            CurrentUpgrade = upgrade;
        }
        if (CurrentUpgrade != null)
            OnUpgradeStarted.Raise(NationId, CurrentUpgrade.ID);
    }
}
