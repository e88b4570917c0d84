namespace Skirmora.LiveMissions;

/// <summary>Who beats the most armies? Beating one's own army with an attack counts, too, but simply removing it doesn't.</summary>
public sealed class LiveMissionKillerKing(LiveMissionData data) : KillContest(data)
{
    protected override bool Counts(HitByType hitByType, bool isOwnHand) => !isOwnHand || hitByType != HitByType.None;
}
