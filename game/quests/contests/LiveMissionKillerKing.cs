namespace Skirmora.LiveMissions;

/// <summary>Who beats most armies? Whoever falls by an attack of his own gets that, too, but nobody for an army that he takes away himself.</summary>
public sealed class LiveMissionKillerKing(LiveMissionData data) : KillContest(data)
{
    protected override bool Counts(HitByType hitByType, bool isOwnHand) => !isOwnHand || hitByType != HitByType.None;
}
