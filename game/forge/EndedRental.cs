namespace Skirmora.UpgradeSystem;

/// <summary>An upgrade whose rental ended with the last battle, and the levels that the player lost.</summary>
public sealed record EndedRental(ArmyUpgrade Upgrade, SubUpgrade[] Levels)
{
    /// <summary>The lost levels that the player hasn't bought again yet.</summary>
    public IEnumerable<SubUpgrade> Missing => Levels.Where(static level => level.UpgradeState == UpgradeState.Open);
}
