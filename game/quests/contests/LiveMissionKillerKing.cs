namespace Skirmora.LiveMissions;

/// <summary>Who beats the most armies? Falling to one's own attack counts, too, but removing one's own army doesn't.</summary>
public sealed class LiveMissionKillerKing(LiveMissionData data) : KillContest(data)
{
    protected override bool Counts(HitByType hitByType, bool isOwnHand) => !isOwnHand || hitByType != HitByType.None;
}
