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

    /// <summary>Paid in gold. An upgrade whose last level was paid in gold ends with the next battle.</summary>
    Rented,

    /// <summary>Paid in rubies, and so permanent.</summary>
    Premium,
}
