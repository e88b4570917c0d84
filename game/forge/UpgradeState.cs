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

    /// <summary>Paid in gold. If its last level is in this state, an upgrade ends with the next battle.</summary>
    Rented,

    /// <summary>Paid in rubies, and so permanent.</summary>
    Premium,
}
