using HitByType = Skirmora.SwarmLogic.SwarmController.HitByType;

namespace Skirmora.LiveMissions;

/// <summary>Who beats most armies? Whoever falls by the own hand gets that, too.</summary>
public sealed class LiveMissionKillerKing(LiveMissionData data) : KillContest(data)
{
    protected override bool Counts(HitByType hitByType, bool isOwnHand) => true;
}
