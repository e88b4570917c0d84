namespace Skirmora.UpgradeSystem;

/// <summary>How far the upgrade of a skill has come. Saved as a number.</summary>
public enum SkillState
{
    Open,
    Upgrading,
    Done,
    Rented,
    Premium,
}
