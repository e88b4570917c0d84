namespace Skirmora.UpgradeSystem;

/// <summary>An upgrade that the player buys level by level.</summary>
public abstract class Upgrade
{
    public int ID { get; protected init; }

    /// <summary>The player level that unlocks the upgrade.</summary>
    public int UnlockLevel { get; protected init; }

    /// <summary>Whether the upgrade is unlocked, but the player hasn't looked at it yet.</summary>
    public bool IsNew { get; set; }

    /// <summary>Whether the player has seen its unlock animation.</summary>
    public bool HasSeenUnlock { get; set; }

    /// <summary>The name of the picture, without "icon/".</summary>
    public string Icon { get; protected init; } = "";

    /// <summary>The text key of the upgrade's name.</summary>
    public string Title { get; protected init; } = "";

    /// <summary>The text key of the upgrade's description.</summary>
    public string Description { get; protected init; } = "";

    public UpgradeState UpgradeState { get; protected set; }
    public IReadOnlyList<UpgradeCondition> UpgradeConditions { get; protected init; } = [];

    protected IReadOnlyList<SubUpgrade> Levels { get; init; } = [];

    public Picture Picture => Pictures.Find($"icon/{Icon}");

    public IReadOnlyList<SubUpgrade> GetSubUpgradeList() => Levels;

    public int GetSubUpgradeCount() => Levels.Count;

    /// <summary>How many levels the player has.</summary>
    public int GetSubUpgradesCount() => Levels.Count(static level => level.IsOwned);

    public bool AllSubUpgradesDone() => Levels.All(static level => level.IsOwned);

    /// <summary>The level that is in progress or comes next; the last one if the player has all levels.</summary>
    public SubUpgrade GetCurrentSubUpgrade() => Levels.FirstOrDefault(static level => !level.IsOwned) ?? Levels[^1];

    /// <summary>The highest level that the player has.</summary>
    public SubUpgrade? GetLastDoneSubUpgrade() => Levels.LastOrDefault(static level => level.IsOwned);

    /// <summary>The price of the current level in gold.</summary>
    public int GetUpgradePrice() => GetCurrentSubUpgrade().Price;

    /// <summary>The price of the current level in rubies.</summary>
    public int GetUpgradeSkipPrice() => GetCurrentSubUpgrade().SkipPrice;

    /// <summary>How many seconds the current level takes.</summary>
    public int GetUpgradeDuration() => GetCurrentSubUpgrade().UpgradeTime;

    public UpgradeState GetState() => UpgradeState;

    /// <summary>Whether all conditions for the upgrade are met, apart from the price.</summary>
    public bool CanUpgrade() => UpgradeCondition.CheckAll(UpgradeConditions);
}
