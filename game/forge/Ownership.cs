namespace Skirmora.UpgradeSystem;

/// <summary>Whether the player has something. Saved as a number.</summary>
public enum Ownership
{
    Open,
    Owning,
}
