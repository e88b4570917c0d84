namespace Skirmora.UpgradeSystem;

/// <summary>An upgrade that the player had for the last battle, with the levels that went.</summary>
public sealed record EndedRental(ArmyUpgrade Upgrade, SubUpgrade[] Levels)
{
    /// <summary>Those that the player hasn't bought again meanwhile.</summary>
    public IEnumerable<SubUpgrade> Missing => Levels.Where(static level => level.UpgradeState == UpgradeState.Open);
}
