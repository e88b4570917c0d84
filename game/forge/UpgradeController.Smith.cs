namespace Skirmora.UpgradeSystem;

// Buying upgrades. For gold, the smith makes one at a time, which takes a while. For rubies, the player gets them immediately.
public sealed partial class UpgradeController
{
    /// <summary>Raised with the nation and the upgrade when the smith starts to work on it.</summary>
    public static Signal<int, int> OnUpgradeStarted { get; } = new();

    /// <summary>Raised once a second while the smith is working, with the nation, the upgrade, the progress from 0 to 1, and the time left.</summary>
    public static Signal<int, int, float, TimeSpan> OnUpgrade { get; } = new();

    /// <summary>Raised with the nation and the upgrade when the player has received a new level.</summary>
    public static Signal<int, int> OnUpgradeFinished { get; } = new();

    /// <summary>The upgrade that the smith is working on.</summary>
    public ArmyUpgrade? CurrentUpgrade { get; private set; }

    public bool IsUpgrading => CurrentUpgrade != null;

    static int NationId => Player.Instance?.NationId ?? 0;

    public UpgradeOffer GetOffer(ArmyUpgrade upgrade) => UpgradeOffer.Of(upgrade, IsUpgrading);

    /// <summary>Buys the next level for gold, and makes the smith start on it.</summary>
    public void StartUpgrade(int id)
    {
        if (GetUpgradeByID(id) is not { } upgrade || GetOffer(upgrade).Gold is not { } price || !CurrencyGold.RemoveGold(price, SinkType.Forge))
            return;
        upgrade.StartUpgrade(TimeController.GetServerOrLocalUtcTime());
        CurrentUpgrade = upgrade;
        SaveController.Instance?.Save();
        OnUpgradeStarted.Raise(NationId, id);
    }

    /// <summary>
    /// Buys the current level for rubies, so that the player gets it immediately and permanently. If the upgrade was rented, the player keeps all its
    /// levels.
    /// </summary>
    public void SkipUpgrade(int id)
    {
        if (GetUpgradeByID(id) is { } upgrade && GetOffer(upgrade).Rubies is { } price && CurrencyRuby.RemoveRubies(price, SinkType.Forge))
            Finish(upgrade, isPermanent: true);
    }

    void Finish(ArmyUpgrade upgrade, bool isPermanent)
    {
        upgrade.FinishUpgrade(isPermanent);
        if (upgrade == CurrentUpgrade)
            CurrentUpgrade = null;
        SaveController.Instance?.Save();
        Announce(upgrade);
    }

    static void Announce(ArmyUpgrade upgrade)
    {
        ArmyUpgrade.OnArmyUpgradeValueChanged.Raise(upgrade);
        OnUpgradeFinished.Raise(NationId, upgrade.ID);
    }

    /// <summary>The smith's progress, from 0 to 1.</summary>
    public float GetProgress() =>
        CurrentUpgrade is { } upgrade ? Math.Clamp(1 - (float)(GetTimeLeft().TotalSeconds / upgrade.GetUpgradeDuration()), 0, 1) : 0;

    public TimeSpan GetTimeLeft()
    {
        if (CurrentUpgrade == null)
            return TimeSpan.Zero;
        var left = CurrentUpgrade.GetCurrentSubUpgrade().StartTime.AddSeconds(CurrentUpgrade.GetUpgradeDuration()) - TimeController.GetServerOrLocalUtcTime();
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    void HandleOnTick()
    {
        if (CurrentUpgrade is not { } upgrade || !TimeController.IsTimeKnown)
            return;
        upgrade.GetCurrentSubUpgrade().StartTime = TimeController.NoLaterThanNow(upgrade.GetCurrentSubUpgrade().StartTime);
        var left = GetTimeLeft();
        OnUpgrade.Raise(NationId, upgrade.ID, GetProgress(), left);
        // Wait for the end of a battle: its armies don't get new upgrades, so a rented one would be wasted.
        if (left == TimeSpan.Zero && GameController.Instance is not { CurrentMatch: not GameController.MatchState.None })
            Finish(upgrade, isPermanent: false);
    }
}
