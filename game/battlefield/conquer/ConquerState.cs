namespace Skirmora.ConquerObjects;

/// <summary>The numbers are sent.</summary>
public enum ConquerState : byte
{
    /// <summary>Free to be conquered.</summary>
    Open,

    /// <summary>An army stands there.</summary>
    Conquering,

    /// <summary>Conquered, until it can be conquered anew.</summary>
    CoolDown,
}
