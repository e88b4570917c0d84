namespace Skirmora.LiveMissions;

/// <summary>Won by whoever beats the most armies. A player's own army counts, too, if it fell to one of the player's own attacks.</summary>
public sealed class LiveMissionKillerKing(LiveMissionData data) : KillContest(data)
{
    protected override bool Counts(HitByType hitByType, bool isOwnHand) => !isOwnHand || hitByType != HitByType.None;
}
