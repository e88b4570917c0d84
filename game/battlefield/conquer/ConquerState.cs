namespace Skirmora.ConquerObjects;

/// <summary>The states of a prize. Peers send each other these numbers.</summary>
public enum ConquerState : byte
{
    /// <summary>Free to be conquered.</summary>
    Open,

    /// <summary>An army is conquering it.</summary>
    Conquering,

    /// <summary>Already conquered, and not yet available again.</summary>
    CoolDown,
}
