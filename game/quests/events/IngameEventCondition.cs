namespace Skirmora;

/// <summary>The conditions that the leader of a match can be required to meet before an event begins.</summary>
public enum IngameEventCondition
{
    /// <summary>The leader has more points than this.</summary>
    PointsFirstOver,

    /// <summary>The leader is ahead of the next player by more points than this.</summary>
    PointsFirstToNextOver,

    /// <summary>The leader is fewer than this many points away from winning the round.</summary>
    PointsFirstToFinish,
}
