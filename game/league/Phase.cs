namespace Skirmora;

/// <summary>The phase of a season from this player's point of view.</summary>
public enum Phase
{
    NotActive,

    /// <summary>Players can join teams, but this player hasn't done so yet.</summary>
    Joining,

    /// <summary>The player has joined a team and is waiting for play to begin.</summary>
    Prewarm,
    Playing,

    /// <summary>The season is over, and the results are shown.</summary>
    Ended,

    /// <summary>Not a real phase, but the key of the explanation for players without a team during the playing phase.</summary>
    RunningWithoutTeam,
}
