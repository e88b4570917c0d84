namespace Skirmora;

/// <summary>What the leader of a match has to have reached for an event to begin.</summary>
public enum IngameEventCondition
{
    /// <summary>Has more points than this.</summary>
    PointsFirstOver,

    /// <summary>Is farther ahead of the next player than this.</summary>
    PointsFirstToNextOver,

    /// <summary>Needs fewer points than this to win the round.</summary>
    PointsFirstToFinish,
}
