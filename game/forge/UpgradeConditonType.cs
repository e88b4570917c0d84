namespace Skirmora.UpgradeSystem;

/// <summary>What a player needs to buy something in the forge or for a hero.</summary>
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
