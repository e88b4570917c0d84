namespace Skirmora.UpgradeSystem;

/// <summary>Whether the player's level is high enough for something. Saved as a number.</summary>
public enum LockState
{
    Locked,
    Unlocked,
}
