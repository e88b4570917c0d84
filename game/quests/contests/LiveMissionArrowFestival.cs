namespace Skirmora.LiveMissions;

/// <summary>Who beats most armies with arrows? Everybody has some meanwhile, and shoots often.</summary>
public sealed class LiveMissionArrowFestival(LiveMissionData data) : KillContest(data)
{
    protected override bool Counts(HitByType hitByType, bool isOwnHand) => !isOwnHand && hitByType == HitByType.RangeAttack;
}
