namespace Skirmora;

/// <summary>How the leader of a match has to stand for an event to begin.</summary>
public enum IngameEventCondition
{
    /// <summary>Has more points than this.</summary>
    PointsFirstOver,

    /// <summary>Is farther ahead of the next one than this.</summary>
    PointsFirstToNextOver,

    /// <summary>Lacks fewer points to the end of the round than this.</summary>
    PointsFirstToFinish,
}
