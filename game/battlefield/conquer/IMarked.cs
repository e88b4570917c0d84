namespace Skirmora.ConquerObjects;

/// <summary>What a marker needs to know about a place with something to win.</summary>
public interface IMarked
{
    ConquerState ConquerState { get; }

    /// <summary>How much there is to win; 0 if it is a single thing.</summary>
    int Worth { get; }

    /// <summary>The army that is conquering it; 0 for none.</summary>
    int CurrentOwner { get; }

    /// <summary>How much of the conquest is done, from 0 to 1.</summary>
    float Progress { get; }

    /// <summary>Seconds until there is something to win again.</summary>
    float TimeLeft { get; }
}
