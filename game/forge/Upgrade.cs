namespace Skirmora.UpgradeSystem;

/// <summary>Something that the player buys level by level.</summary>
public abstract class Upgrade
{
    public int ID { get; protected init; }

    /// <summary>The player's level from which it is there.</summary>
    public int UnlockLevel { get; protected init; }

    /// <summary>The player hasn't looked at it yet.</summary>
    public bool IsNew { get; set; }

    /// <summary>The forge has shown how its lock opens.</summary>
    public bool HasSeenUnlock { get; set; }

    /// <summary>The picture's name behind "icon/".</summary>
    public string Icon { get; protected init; } = "";

    /// <summary>The key of its name among the texts.</summary>
    public string Title { get; protected init; } = "";

    /// <inheritdoc cref="Title"/>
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

    /// <summary>The level that comes next or is under way; the last one when the player has all.</summary>
    public SubUpgrade GetCurrentSubUpgrade() =>
        Levels.FirstOrDefault(static level => level.UpgradeState is UpgradeState.Open or UpgradeState.Upgrading) ?? Levels[^1];

    /// <summary>The highest level that the player has.</summary>
    public SubUpgrade? GetLastDoneSubUpgrade() => Levels.LastOrDefault(static level => level.IsOwned);

    /// <summary>In gold, for the current level.</summary>
    public int GetUpgradePrice() => GetCurrentSubUpgrade().Price;

    /// <summary>In rubies, for the current level.</summary>
    public int GetUpgradeSkipPrice() => GetCurrentSubUpgrade().SkipPrice;

    /// <summary>In seconds, for the current level.</summary>
    public int GetUpgradeDuration() => GetCurrentSubUpgrade().UpgradeTime;

    public UpgradeState GetState() => UpgradeState;

    /// <summary>The player has what the upgrade needs, gold aside.</summary>
    public bool CanUpgrade() => UpgradeCondition.CheckAll(UpgradeConditions);
}
