namespace Skirmora.UpgradeSystem;

/// <summary>Whether the player owns something. Saved as a number.</summary>
public enum Ownership
{
    Open,
    Owning,
}
