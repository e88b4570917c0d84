namespace Skirmora.UpgradeSystem;

/// <summary>The forge, which manages the upgrades of the player's armies.</summary>
public sealed partial class UpgradeController : Component
{
    // The ids of upgrades that the code refers to.
    public const int Goat = 1002, Dragon = 1005, RangeAttack = 1100, Ballista = 1102, Catapult = 1105, HeroicWorkAttitude = 1202, DoubleTrouble = 1205;

    readonly ForgeCatalogue catalogue = new();

    public static UpgradeController? Instance { get => field.OrNone(); private set; }

    /// <summary>The upgrades of the current nation by id, in the order of the catalogue.</summary>
    public OrderedDictionary<int, ArmyUpgrade> ArmyUpgrades { get; } = [];

    protected override void Created() => Instance = this;

    protected override void Activated()
    {
        Hear(Level.OnLevelUp, HandleOnLevelUp);
        Hear(TimeController.OnTickAction, HandleOnTick);
        Hear(GameController.OnMatchEnded, () => EndRentals(GameController.Instance is { HasWon: true }));
    }

    void HandleOnLevelUp(int level)
    {
        foreach (var upgrade in ArmyUpgrades.Values)
            upgrade.UpdateUnlockState(level);
    }

    public void UpdateUpgradeUnlockStates() => HandleOnLevelUp(Level.LevelOfAllRounds);

    /// <summary>Takes away all upgrades.</summary>
    public void ResetAllUpgrades()
    {
        foreach (var upgrade in ArmyUpgrades.Values)
            upgrade.Reset();
        CurrentUpgrade = null;
        RentedUpgradesLastRound.Clear();
        UpdateUpgradeUnlockStates();
        foreach (var upgrade in ArmyUpgrades.Values)
            ArmyUpgrade.OnArmyUpgradeValueChanged.Raise(upgrade);
    }

    public ArmyUpgrade? GetUpgradeByID(int id) => ArmyUpgrades.GetValueOrDefault(id);

    public IReadOnlyList<ArmyUpgrade> GetArmyUpgrades() => ArmyUpgrades.Values;

    /// <summary>The upgrade level with this id.</summary>
    public SubUpgrade? FindLevel(int id) => ArmyUpgrades.Values.SelectMany(upgrade => upgrade.GetSubUpgradeList()).FirstOrDefault(level => level.ID == id);

    /// <summary>The first upgrade that is unlocked at exactly this player level.</summary>
    public ArmyUpgrade? GetUpgradeByLevel(int level) => ArmyUpgrades.Values.FirstOrDefault(upgrade => upgrade.UnlockLevel == level);

    /// <summary>The next upgrade that is unlocked after this player level.</summary>
    [Unused]
    public ArmyUpgrade? GetNextArmyUpgrade(int level) =>
        ArmyUpgrades.Values.Where(upgrade => upgrade.UnlockLevel > level).MinBy(upgrade => upgrade.UnlockLevel);

    /// <summary>How many upgrades are unlocked at this player level.</summary>
    [Unused] public int GetAvailableUpgrades(int level) => ArmyUpgrades.Values.Count(upgrade => upgrade.UnlockLevel <= level);

    /// <summary>How many upgrade levels the player has, and how many there are.</summary>
    /// <param name="withRenting">Whether to include levels that were bought with gold.</param>
    public (int Owned, int All) GetUpgradeStats(bool withRenting)
    {
        var levels = ArmyUpgrades.Values.SelectMany(upgrade => upgrade.GetSubUpgradeList()).ToList();
        return (levels.Count(level => level.IsOwned && (withRenting || level.UpgradeState != UpgradeState.Rented)), levels.Count);
    }

    /// <summary>Whether the player has looked at all unlocked upgrades, except those that the current level has unlocked.</summary>
    public bool AreAllUnlockedArmyUpgradesSeen() =>
        ArmyUpgrades.Values.All(upgrade => upgrade is not { UpgradeState: UpgradeState.Open, IsNew: true } || upgrade.UnlockLevel >= Level.LevelOfAllRounds);

    /// <summary>A random upgrade that the player can afford now; null if there is none.</summary>
    public ArmyUpgrade? GetRandomBuyableUpgrade() =>
        ArmyUpgrades.Values.Where(upgrade => GetOffer(upgrade).Gold <= CurrencyGold.Gold).ToList() is { Count: > 0 } buyable
            ? Dice.Effects.Pick(buyable)
            : null;

    [Unused]
    public bool IsRangAttackEnabled() =>
        GetUpgradeByID(RangeAttack)?.UpgradeState is UpgradeState.Finished or UpgradeState.Done or UpgradeState.Rented or UpgradeState.Premium;
}
