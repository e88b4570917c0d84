namespace Skirmora.UpgradeSystem;

/// <summary>What a condition for buying an upgrade or a hero's skill requires.</summary>
public enum UpgradeConditonType
{
    None,
    HeroLevel,
    NationLevel,

    /// <summary>A level of an upgrade.</summary>
    Upgrade,

    /// <summary>A hero's skill.</summary>
    Skill,
}
