namespace Skirmora.ConquerObjects;

/// <summary>The numbers are sent.</summary>
public enum ConquerState : byte
{
    /// <summary>Free to be conquered.</summary>
    Open,

    /// <summary>An army is conquering it.</summary>
    Conquering,

    /// <summary>Conquered, until it can be conquered again.</summary>
    CoolDown,
}
