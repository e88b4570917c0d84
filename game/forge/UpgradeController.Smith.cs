namespace Skirmora.UpgradeSystem;

// How upgrades are bought: for gold the smith takes his time and does one after another; for rubies everything is done at once.
public sealed partial class UpgradeController
{
    DateTime upgradeStartTime;

    /// <summary>Raised with the nation and the upgrade that the smith starts on.</summary>
    public static Signal<int, int> OnUpgradeStarted { get; } = new();

    /// <summary>Raised once a second while the smith works: nation, upgrade, progress from 0 to 1, time left.</summary>
    public static Signal<int, int, float, TimeSpan> OnUpgrade { get; } = new();

    /// <summary>Raised with the nation and an upgrade that the player has a new level of.</summary>
    public static Signal<int, int> OnUpgradeFinished { get; } = new();

    /// <summary>The upgrade that the smith is working on.</summary>
    public ArmyUpgrade? CurrentUpgrade { get; private set; }

    public bool IsUpgrading => CurrentUpgrade != null;

    static int NationId => Player.Instance?.NationId ?? 0;

    public UpgradeOffer GetOffer(ArmyUpgrade upgrade) => UpgradeOffer.Of(upgrade, IsUpgrading);

    /// <summary>Takes the gold for the next level, and sets the smith to work.</summary>
    public void StartUpgrade(int id)
    {
        if (GetUpgradeByID(id) is not { } upgrade || GetOffer(upgrade).Gold is not { } price || !CurrencyGold.RemoveGold(price, SinkType.Forge))
            return;
        upgrade.StartUpgrade();
        (CurrentUpgrade, upgradeStartTime) = (upgrade, TimeController.GetServerOrLocalUtcTime());
        SaveController.Instance?.Save();
        OnUpgradeStarted.Raise(NationId, id);
    }

    /// <summary>
    /// Takes the rubies for the current level, which the player then has at once and for good. If the upgrade was rented, all its levels stay.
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

    /// <summary>From 0 to 1.</summary>
    public float GetProgress() =>
        CurrentUpgrade is { } upgrade ? Math.Clamp(1 - (float)(GetTimeLeft().TotalSeconds / upgrade.GetUpgradeDuration()), 0, 1) : 0;

    public TimeSpan GetTimeLeft()
    {
        if (CurrentUpgrade == null)
            return TimeSpan.Zero;
        var left = upgradeStartTime.AddSeconds(CurrentUpgrade.GetUpgradeDuration()) - TimeController.GetServerOrLocalUtcTime();
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    void HandleOnTick()
    {
        if (CurrentUpgrade is not { } upgrade || !TimeController.IsTimeKnown)
            return;
        upgradeStartTime = TimeController.NoLaterThanNow(upgradeStartTime);
        var left = GetTimeLeft();
        OnUpgrade.Raise(NationId, upgrade.ID, GetProgress(), left);
        // An army keeps the upgrades that it entered with, so anything rented for one battle starts after this one.
        if (left == TimeSpan.Zero && GameController.Instance is not { CurrentMatch: not GameController.MatchState.None })
            Finish(upgrade, isPermanent: false);
    }
}
