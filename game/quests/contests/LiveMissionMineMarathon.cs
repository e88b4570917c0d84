using HitByType = Skirmora.SwarmLogic.SwarmController.HitByType;

namespace Skirmora.LiveMissions;

/// <summary>Who beats most armies with bombs? Everybody has some meanwhile.</summary>
public sealed class LiveMissionMineMarathon(LiveMissionData data) : KillContest(data)
{
    protected override bool Counts(HitByType hitByType, bool isOwnHand) =>
        !isOwnHand && hitByType is (HitByType.Bomb or HitByType.BombByRangeAttack);
}
