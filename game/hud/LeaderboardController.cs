using Skirmora.Rooms;

namespace Skirmora;

/// <summary>Keeps the score table and decides who wins.</summary>
public sealed class LeaderboardController : Component
{
    /// <summary>Raised with the winner.</summary>
    public static event Action<RoomPlayer>? OnRoundFinished;

    public static LeaderboardController? Instance => null;

    public void TimeIsUp()
    {
    }
}
