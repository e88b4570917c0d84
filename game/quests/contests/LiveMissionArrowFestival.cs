namespace Skirmora.LiveMissions;

/// <summary>Won by whoever beats the most armies with arrows. Everybody gets arrows for the contest, and can shoot often.</summary>
public sealed class LiveMissionArrowFestival(LiveMissionData data) : KillContest(data)
{
    protected override bool Counts(HitByType hitByType, bool isOwnHand) => !isOwnHand && hitByType == HitByType.RangeAttack;
}
