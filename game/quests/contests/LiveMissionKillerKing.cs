namespace Skirmora.LiveMissions;

/// <summary>Won by whoever beats the most armies. Players also score if they wipe out their own army with one of their attacks.</summary>
public sealed class LiveMissionKillerKing(LiveMissionData data) : KillContest(data)
{
    protected override bool Counts(HitByType hitByType, bool isOwnHand) => !isOwnHand || hitByType != HitByType.None;
}
