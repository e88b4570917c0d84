namespace Skirmora.UpgradeSystem;

/// <summary>The state of an upgrade in the forge, or of one of its levels. Saved by name.</summary>
public enum UpgradeState
{
    /// <summary>The player's level is too low.</summary>
    Locked,
    Open,
    Upgrading,

    /// <summary>Only used in old records.</summary>
    Done,

    /// <inheritdoc cref="Done"/>
    Finished,

    /// <summary>Bought with gold. If this is an upgrade's last level, all its levels that were bought with gold are lost after the next battle.</summary>
    Rented,

    /// <summary>Bought with rubies, and therefore permanent.</summary>
    Premium,
}
