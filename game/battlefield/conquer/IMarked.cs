namespace Skirmora.ConquerObjects;

/// <summary>A place where there is something to win, as its marker shows it.</summary>
public interface IMarked
{
    ConquerState ConquerState { get; }

    /// <summary>How much there is to win; 0 where it is only one thing.</summary>
    int Worth { get; }

    /// <summary>The army that stands there; 0 for none.</summary>
    int CurrentOwner { get; }

    /// <summary>How much of the conquest is done, from 0 to 1.</summary>
    float Progress { get; }

    /// <summary>Seconds until there is something to win again.</summary>
    float TimeLeft { get; }
}
