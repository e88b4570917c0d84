namespace Skirmora.UpgradeSystem;

/// <summary>How far an upgrade of the forge has come, or one of its levels. Saved by name.</summary>
public enum UpgradeState
{
    /// <summary>The player's level is too low.</summary>
    Locked,
    Open,
    Upgrading,

    /// <summary>Only old records have it.</summary>
    Done,

    /// <inheritdoc cref="Done"/>
    Finished,

    /// <summary>Paid in gold. An upgrade whose last level was paid so ends with the next battle.</summary>
    Rented,

    /// <summary>Paid in rubies, and there for good.</summary>
    Premium,
}
