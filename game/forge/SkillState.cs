namespace Skirmora.UpgradeSystem;

/// <summary>The state of a skill's upgrade. Saved as a number.</summary>
public enum SkillState
{
    Open,
    Upgrading,
    Done,
    Rented,
    Premium,
}
