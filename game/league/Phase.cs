namespace Skirmora;

/// <summary>The phase of a league's season, for this player.</summary>
public enum Phase
{
    NotActive,

    /// <summary>Teams accept players, and this player has none yet.</summary>
    Joining,

    /// <summary>The player has a team and is waiting for the others.</summary>
    Prewarm,
    Playing,

    /// <summary>The results are known.</summary>
    Ended,

    /// <summary>Not a phase of its own: the table's message for players who came too late.</summary>
    RunningWithoutTeam,
}
