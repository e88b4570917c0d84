namespace Skirmora;

/// <summary>How far a season of the league is, for this player.</summary>
public enum Phase
{
    NotActive,

    /// <summary>Teams take players, and this one has none yet.</summary>
    Joining,

    /// <summary>The player has a team and waits for the others.</summary>
    Prewarm,
    Playing,

    /// <summary>The results are known.</summary>
    Ended,

    /// <summary>No phase of its own: what the table says to who came too late.</summary>
    RunningWithoutTeam,
}
