using System.Text.Json.Nodes;

namespace Skirmora.UpgradeSystem;

// Loading and saving the upgrades, separately for each nation.
public sealed partial class UpgradeController
{
    readonly NewerRows newerUpgrades = new();

    /// <summary>What keeps the smith busy, if only a newer version knows it.</summary>
    JsonNode? newerWork;

    /// <summary>The nation whose upgrades are loaded. Nothing is saved until there is one.</summary>
    Enums.NationType loadedNation;

    static string KeyOf(Enums.NationType nation) => $"ArmyUpgrades_{nation}";

    /// <summary>Switches to a nation, and loads its upgrades from this machine.</summary>
    public void LoadUpgradeForNation(Enums.NationType newNation, Enums.NationType lastNation)
    {
        if (newNation != lastNation)
        {
            SaveValues();
            Forget(newNation);
        }
        loadedNation = newNation;
        if (!SavedRecord.Load(KeyOf(newNation), Load))
            UpdateUpgradeUnlockStates();
    }

    /// <summary>Resets the upgrades to the catalogue's list for a nation, with nothing bought yet.</summary>
    void Forget(Enums.NationType nation)
    {
        ArmyUpgrades.Clear();
        RentedUpgradesLastRound.Clear();
        CurrentUpgrade = null;
        foreach (var upgrade in catalogue.ParseUpgrades(nation))
            ArmyUpgrades.TryAdd(upgrade.ID, upgrade);
    }

    /// <summary>Loads a saved record. Without one, the upgrades stay as they were loaded together with the nation.</summary>
    public void LoadValues(JsonObject? record)
    {
        foreach (var (nation, saved) in record ?? [])
            if (saved is JsonObject own && nation == $"{loadedNation}")
            {
                Forget(loadedNation);
                Load(own);
            }
    }

    /// <summary>Stores the current nation's upgrades, and returns them as a record.</summary>
    public JsonObject? SaveValues()
    {
        if (loadedNation == Enums.NationType.None)
            return null;
        var record = new JsonObject
        {
            ["CurrentUpgrade"] = CurrentUpgrade == null && newerWork != null ? newerWork.DeepClone() : new JsonObject
            {
                ["Id"] = CurrentUpgrade?.ID ?? -1,
                ["StartTime"] = CurrentUpgrade == null ? 0 : new DateTimeOffset(upgradeStartTime, TimeSpan.Zero).ToUnixTimeSeconds(),
            },
            ["ArmyUpgrades"] = newerUpgrades.AddTo(
                [.. ArmyUpgrades.Values.Where(upgrade => upgrade.UpgradeState != UpgradeState.Locked).Select(upgrade => upgrade.SaveUpgrade())]),
            ["EndedRentals"] = SaveRentals(),
        };
        SavedRecord.Save(KeyOf(loadedNation), record);
        return new() { [$"{loadedNation}"] = record };
    }

    void Load(JsonObject record)
    {
        newerUpgrades.Load(record.List("ArmyUpgrades"), ArmyUpgrades.ContainsKey);
        foreach (var saved in record.List("ArmyUpgrades") ?? [])
            GetUpgradeByID(saved.Int("Id"))?.LoadUpgrade(saved);
        UpdateUpgradeUnlockStates();
        LoadRentals(record.List("EndedRentals"));

        var running = record["CurrentUpgrade"];
        newerWork = running.Int("Id", -1) >= 0 && GetUpgradeByID(running.Int("Id")) == null ? running!.DeepClone() : null;
        CurrentUpgrade = GetUpgradeByID(running.Int("Id")) is { UpgradeState: UpgradeState.Upgrading } upgrade ? upgrade : null;
        upgradeStartTime = DateTime.UnixEpoch.AddSeconds(Math.Clamp(running.Long("StartTime"), 0, uint.MaxValue));
        // Cancel all other upgrades in progress. They have no timer, so they would never be finished.
        foreach (var other in ArmyUpgrades.Values.Where(other => other != CurrentUpgrade))
            other.StopUpgrade();
        if (CurrentUpgrade != null)
            OnUpgradeStarted.Raise(NationId, CurrentUpgrade.ID);
    }
}
