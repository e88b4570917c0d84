using Skirmora.Rooms;

namespace Skirmora;

/// <summary>Keeps the score table and decides who wins.</summary>
public sealed class LeaderboardController : Component
{
    /// <summary>What points are given for.</summary>
    public enum PointIncreaseSource
    {
        Mercenary,
        RangeAttack,
        MeleeAttack,
        EnemyKilled,
        TerrorGoatAttack,
        LiveMission,
    }

    /// <summary>Raised with the winner.</summary>
    public static event Action<RoomPlayer>? OnRoundFinished;

    public static LeaderboardController? Instance => null;

    public void TimeIsUp()
    {
    }

    public void AddScoreToPlayer(int swarmGroupId, string playerID, int score, int kill, int death, byte status, PointIncreaseSource source)
    {
    }

    public void AddScoreToBot(int swarmGroupId, string botName, int botScore, int kill, int death, byte status, PointIncreaseSource source)
    {
    }

    public void RemoveBot(string botName)
    {
    }

    public void ClearCurrentLeaderboard()
    {
    }
}
