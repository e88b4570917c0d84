namespace Skirmora.LiveMissions;

/// <summary>A contest won by whoever beats the most armies in a certain way.</summary>
public abstract class KillContest(LiveMissionData data) : LiveMission(data)
{
    protected override void Activated()
    {
        base.Activated();
        Hear(SwarmGroupController.OnPlayerKilled, HandleOnPlayerKilled);
    }

    void HandleOnPlayerKilled(int victimId, int killerId, bool victimWasPlayer, HitByType hitByType)
    {
        if (Counts(hitByType, isOwnHand: victimId == killerId))
            CountFor(killerId);
    }

    protected abstract bool Counts(HitByType hitByType, bool isOwnHand);
}
