using System.Text.Json.Nodes;

namespace Skirmora.UpgradeSystem;

/// <summary>An upgrade for a nation's armies, which the player buys in the forge.</summary>
public sealed class ArmyUpgrade : Upgrade
{
    /// <summary>How many battles a rented upgrade lasts.</summary>
    public const int MaxMatchAmoutForRenting = 1;

    const string LevelsKey = "SubUpgrades";

    /// <summary>Raised when the player gains or loses levels of an upgrade.</summary>
    public static Signal<ArmyUpgrade> OnArmyUpgradeValueChanged { get; } = new();

    /// <summary>Raised with the id of an upgrade that the player's level has unlocked.</summary>
    public static Signal<int> OnArmyUpgradeUnlocked { get; } = new();

    public ArmyUpgradeCategory UpgradeCategory { get; private init; }

    /// <summary>How many more battles the upgrade lasts, if it is rented.</summary>
    public int RentedForThisAmountOfMatches { get; private set; } = MaxMatchAmoutForRenting;

    /// <summary>
    /// For how many more battles the army keeps at least one level of this upgrade: 0 if it has none, int.MaxValue if there is no limit.
    /// </summary>
    public int BattlesLeft =>
        GetSubUpgradesCount() == 0 ? 0
        : UpgradeState == UpgradeState.Rented && Levels.All(static level => level.UpgradeState == UpgradeState.Rented) ? RentedForThisAmountOfMatches
        : int.MaxValue;

    /// <param name="parseLevel">Creates the level with a given id; returns null if it doesn't exist.</param>
    public static ArmyUpgrade ParseArmyUpgrade(JsonNode? row, Func<int, SubUpgrade?> parseLevel) => new()
    {
        ID = row.Int("ID"),
        Title = row.Text("Title"),
        Description = row.Text("Description"),
        Icon = row.Text("Icon"),
        UpgradeCategory = Enum.Parse<ArmyUpgradeCategory>(row.Text("Type")),
        UpgradeState = Enum.Parse<UpgradeState>(row.Text("State")),
        UnlockLevel = row.Int("UnlockLevel"),
        UpgradeConditions = [.. (row.List("Conditions") ?? []).Select(UpgradeCondition.ParseCondition)],
        Levels = [.. (row.List("SubUpgrades") ?? []).Select(id => parseLevel(id.AsInt())).OfType<SubUpgrade>()],
    };

    /// <summary>Unlocks the upgrade if the player's level is high enough.</summary>
    public void UpdateUnlockState(int level)
    {
        if (UpgradeState != UpgradeState.Locked || UnlockLevel > level)
            return;
        (UpgradeState, IsNew, HasSeenUnlock) = (UpgradeState.Open, true, false);
        foreach (var locked in Levels.Where(static level => level.UpgradeState == UpgradeState.Locked))
            locked.UpgradeState = UpgradeState.Open;
        OnArmyUpgradeUnlocked.Raise(ID);
    }

    public void StartUpgrade(DateTime time)
    {
        IsNew = false;
        GetCurrentSubUpgrade().UpgradeState = UpgradeState = UpgradeState.Upgrading;
        GetCurrentSubUpgrade().StartTime = time;
    }

    /// <summary>Gives the player the level that is in progress or comes next.</summary>
    /// <param name="isPermanent">Whether the player paid with rubies.</param>
    public void FinishUpgrade(bool isPermanent) => Give([GetCurrentSubUpgrade()], isPermanent ? UpgradeState.Premium : UpgradeState.Rented);

    /// <summary>Gives lost levels back to the player permanently.</summary>
    public void BuyBack(SubUpgrade[] levels) => Give(levels, UpgradeState.Premium);

    void Give(SubUpgrade[] levels, UpgradeState state)
    {
        IsNew = false;
        foreach (var level in levels)
            level.UpgradeState = state;
        if (AllSubUpgradesDone())
            (UpgradeState, RentedForThisAmountOfMatches) = (state, MaxMatchAmoutForRenting);
        else
            UpgradeState = Levels.Any(static level => level.UpgradeState == UpgradeState.Upgrading) ? UpgradeState.Upgrading : UpgradeState.Open;
    }

    /// <summary>
    /// Counts one battle of the rental. After the last one, the player loses the levels that were bought with gold. Returns the lost levels.
    /// </summary>
    public SubUpgrade[] CountMatch()
    {
        if (UpgradeState != UpgradeState.Rented || --RentedForThisAmountOfMatches > 0)
            return [];
        (UpgradeState, RentedForThisAmountOfMatches) = (UpgradeState.Open, MaxMatchAmoutForRenting);
        SubUpgrade[] ended = [.. Levels.Where(static level => level.UpgradeState == UpgradeState.Rented)];
        foreach (var level in ended)
            level.UpgradeState = UpgradeState.Open;
        return ended;
    }

    /// <summary>Takes away all levels, and locks the upgrade.</summary>
    public void Reset()
    {
        (UpgradeState, IsNew) = (UpgradeState.Locked, false);
        foreach (var level in Levels)
            level.UpgradeState = UpgradeState.Locked;
    }

    /// <summary>Whether the next level is the last one. If it is bought with gold, it only lasts one battle.</summary>
    public bool IsNextForOneBattle => GetSubUpgradesCount() == GetSubUpgradeCount() - 1;

    /// <summary>The factors that the upgrade adds to an army.</summary>
    /// <param name="onlyActive">Whether to count only the levels that the player has.</param>
    public ArmyUpgradeEffect GetActiveUpgradeEffects(bool onlyActive)
    {
        var sum = new ArmyUpgradeEffect();
        foreach (var level in Levels.Where(level => !onlyActive || UpgradeState != UpgradeState.Locked && level.IsOwned))
            sum.Add(level.GetUpgradeEffects());
        return sum;
    }

    public JsonObject SaveUpgrade() => new()
    {
        ["IsNew"] = IsNew,
        ["HasSeenUnlock"] = HasSeenUnlock,
        [SubUpgrade.StateKey] = $"{UpgradeState}",
        ["RentedForThisAmountOfMatches"] = RentedForThisAmountOfMatches,
        [LevelsKey] = new JsonObject(Levels.Select(static level => KeyValuePair.Create($"{level.ID}", (JsonNode?)level.Save()))),
    };

    /// <summary>Loads a saved state. Invalid values are ignored.</summary>
    public void LoadUpgrade(JsonNode? record)
    {
        UpgradeState = SubUpgrade.StateOf(record, UpgradeState);
        IsNew = record.Bool("IsNew");
        HasSeenUnlock = record.Bool("HasSeenUnlock");
        RentedForThisAmountOfMatches = Math.Clamp(record.Int("RentedForThisAmountOfMatches"), 1, MaxMatchAmoutForRenting);
        foreach (var level in Levels)
            if (record.Object(LevelsKey).Object($"{level.ID}") is { } saved)
                level.Load(saved);
        // Follows from the levels, because another version may have more or fewer of them.
        if (UpgradeState != UpgradeState.Locked)
            UpgradeState = Levels.Any(static level => level.UpgradeState == UpgradeState.Upgrading) ? UpgradeState.Upgrading
                : !AllSubUpgradesDone() ? UpgradeState.Open
                : UpgradeState == UpgradeState.Rented ? UpgradeState.Rented
                : UpgradeState.Premium;
    }
}
