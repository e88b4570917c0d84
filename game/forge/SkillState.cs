namespace Skirmora.UpgradeSystem;

/// <summary>Whether a hero has learnt a skill, and for how long. Saved as a number.</summary>
public enum SkillState
{
    Open,
    Upgrading,
    Done,
    Rented,
    Premium,
}
