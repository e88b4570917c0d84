namespace Skirmora.UpgradeSystem;

/// <summary>An upgrade that the player had for the last battle, with the levels that ended with it.</summary>
public sealed record EndedRental(ArmyUpgrade Upgrade, SubUpgrade[] Levels)
{
    /// <summary>The levels that the player hasn't bought again since.</summary>
    public IEnumerable<SubUpgrade> Missing => Levels.Where(static level => level.UpgradeState == UpgradeState.Open);
}
