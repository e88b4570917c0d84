using System.Text.Json.Nodes;

namespace Skirmora.UpgradeSystem;

/// <summary>Something that the forge can do for a nation's armies.</summary>
public sealed class ArmyUpgrade : Upgrade
{
    /// <summary>So many battles a rented upgrade lasts.</summary>
    public const int MaxMatchAmoutForRenting = 1;

    /// <summary>Raised when the player has another level, for whatever reason.</summary>
    public static Signal<ArmyUpgrade> OnArmyUpgradeValueChanged { get; } = new();

    /// <summary>Raised with the upgrade's id when the player's level is high enough.</summary>
    public static Signal<int> OnArmyUpgradeUnlocked { get; } = new();

    public ArmyUpgradeCategory UpgradeCategory { get; private init; }

    /// <summary>Battles that are left while the upgrade is rented.</summary>
    public int RentedForThisAmountOfMatches { get; private set; } = MaxMatchAmoutForRenting;

    /// <summary>For so many battles the army still has a level of it, also if the player buys nothing.</summary>
    public int BattlesLeft =>
        GetSubUpgradesCount() == 0 ? 0
        : UpgradeState == UpgradeState.Rented && Levels.All(static level => level.UpgradeState == UpgradeState.Rented) ? RentedForThisAmountOfMatches
        : int.MaxValue;

    /// <param name="parseLevel">Makes the level with that id; none when there is none.</param>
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

    /// <summary>Opens the lock when the player's level is high enough.</summary>
    public void UpdateUnlockState(int level)
    {
        if (UpgradeState != UpgradeState.Locked || UnlockLevel > level)
            return;
        (UpgradeState, IsNew, HasSeenUnlock) = (UpgradeState.Open, true, false);
        foreach (var locked in Levels.Where(static level => level.UpgradeState == UpgradeState.Locked))
            locked.UpgradeState = UpgradeState.Open;
        OnArmyUpgradeUnlocked.Raise(ID);
    }

    public void StartUpgrade()
    {
        IsNew = false;
        GetCurrentSubUpgrade().UpgradeState = UpgradeState = UpgradeState.Upgrading;
    }

    /// <summary>Gives the player the current level.</summary>
    /// <param name="isPermanent">Paid in rubies.</param>
    public void FinishUpgrade(bool isPermanent) => Give([GetCurrentSubUpgrade()], isPermanent ? UpgradeState.Premium : UpgradeState.Rented);

    /// <summary>Gives the player levels back that a rental took along.</summary>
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

    /// <summary>Counts a battle. When it was the last one of a rental, the levels that were paid in gold are taken away and returned.</summary>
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

    /// <summary>Forgets what was bought.</summary>
    public void Reset()
    {
        (UpgradeState, IsNew) = (UpgradeState.Locked, false);
        foreach (var level in Levels)
            level.UpgradeState = UpgradeState.Locked;
    }

    /// <summary>Paid in gold, the level that comes next ends with the next battle, as it completes the upgrade.</summary>
    public bool IsNextForOneBattle => GetSubUpgradesCount() == GetSubUpgradeCount() - 1;

    /// <summary>What the upgrade adds to the factors of an army.</summary>
    /// <param name="onlyActive">Only with the levels that the player has.</param>
    public ArmyUpgradeEffect GetActiveUpgradeEffects(bool onlyActive)
    {
        var sum = new ArmyUpgradeEffect();
        foreach (var level in Levels.Where(level => !onlyActive || UpgradeState != UpgradeState.Locked && level.IsOwned))
            sum.Add(level.GetUpgradeEffects());
        return sum;
    }

    public JsonObject SaveUpgrade() => new()
    {
        ["Id"] = ID,
        ["IsNew"] = IsNew,
        ["HasSeenUnlock"] = HasSeenUnlock,
        ["UpgradeState"] = UpgradeState.ToString(),
        ["RentedForThisAmountOfMatches"] = RentedForThisAmountOfMatches,
        ["SubUpgrades"] = new JsonArray([.. Levels.Select(level =>
            new JsonObject { ["Id"] = level.ID, ["UpgradeState"] = level.UpgradeState.ToString() })]),
    };

    /// <summary>Takes a saved state. What can't be read stays as it is.</summary>
    public void LoadUpgrade(JsonNode? record)
    {
        UpgradeState = StateOf(record, UpgradeState);
        IsNew = record.Bool("IsNew");
        HasSeenUnlock = record.Bool("HasSeenUnlock");
        RentedForThisAmountOfMatches = Math.Clamp(record.Int("RentedForThisAmountOfMatches"), 1, MaxMatchAmoutForRenting);
        foreach (var saved in record.List("SubUpgrades") ?? [])
            if (Levels.FirstOrDefault(level => level.ID == saved.Int("Id")) is { } level)
                level.UpgradeState = StateOf(saved, level.UpgradeState);
        if (UpgradeState == UpgradeState.Done || UpgradeState is UpgradeState.Open or UpgradeState.Upgrading && AllSubUpgradesDone())
            UpgradeState = UpgradeState.Premium;
    }

    static UpgradeState StateOf(JsonNode? record, UpgradeState missing) =>
        Enum.TryParse(record.Text("UpgradeState"), out UpgradeState state) && Enum.IsDefined(state) ? state : missing;

    /// <summary>Lets go of a level that no timer finishes any more.</summary>
    public void StopUpgrade()
    {
        foreach (var level in Levels.Where(static level => level.UpgradeState == UpgradeState.Upgrading))
            level.UpgradeState = UpgradeState.Open;
        if (UpgradeState == UpgradeState.Upgrading)
            UpgradeState = UpgradeState.Open;
    }
}
