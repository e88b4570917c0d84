namespace Skirmora.UpgradeSystem;

/// <summary>Something that the player buys level by level.</summary>
public abstract class Upgrade
{
    public int ID { get; protected init; }

    /// <summary>The player's level at which it is unlocked.</summary>
    public int UnlockLevel { get; protected init; }

    /// <summary>Whether the player hasn't looked at it yet.</summary>
    public bool IsNew { get; set; }

    /// <summary>Whether the forge has shown how it was unlocked.</summary>
    public bool HasSeenUnlock { get; set; }

    /// <summary>The picture's name after "icon/".</summary>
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

    /// <summary>The level that comes next or is in progress; the last one if the player has them all.</summary>
    public SubUpgrade GetCurrentSubUpgrade() =>
        Levels.FirstOrDefault(static level => level.UpgradeState is UpgradeState.Open or UpgradeState.Upgrading) ?? Levels[^1];

    /// <summary>The highest level that the player has.</summary>
    public SubUpgrade? GetLastDoneSubUpgrade() => Levels.LastOrDefault(static level => level.IsOwned);

    /// <summary>The gold for the current level.</summary>
    public int GetUpgradePrice() => GetCurrentSubUpgrade().Price;

    /// <summary>The rubies for the current level.</summary>
    public int GetUpgradeSkipPrice() => GetCurrentSubUpgrade().SkipPrice;

    /// <summary>The seconds for the current level.</summary>
    public int GetUpgradeDuration() => GetCurrentSubUpgrade().UpgradeTime;

    public UpgradeState GetState() => UpgradeState;

    /// <summary>Whether the player has everything that the upgrade needs, apart from gold.</summary>
    public bool CanUpgrade() => UpgradeCondition.CheckAll(UpgradeConditions);
}
