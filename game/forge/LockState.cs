namespace Skirmora.UpgradeSystem;

/// <summary>Whether the player's level has unlocked something. Saved as a number.</summary>
public enum LockState
{
    Locked,
    Unlocked,
}
