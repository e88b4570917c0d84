namespace Skirmora.LiveMissions;

/// <summary>
/// Won by the last army that hasn't fallen. Nobody can respawn during the contest. When the time is up, the largest remaining army wins, because the
/// last armies may avoid each other.
/// </summary>
public sealed class LiveMissionLastManStanding(LiveMissionData data) : LiveMission(data)
{
    const int In = 0, Out = -1;

    /// <summary>
    /// An army with at least this share of the largest army's soldiers is accepted as the largest, because two peers may count soldiers a little
    /// differently.
    /// </summary>
    const float AlmostLargest = 0.7f;

    bool hasBegun;

    /// <summary>How many armies haven't fallen yet.</summary>
    public int CountLeft()
    {
        var count = 0;
        foreach (var score in LiveMissionScore.GetCurrentScore().Values)
            count += score == In ? 1 : 0;
        return count;
    }

    public bool IsIn(int armyId) => LiveMissionScore.GetCurrentScore().GetValueOrDefault(armyId, Out) == In;

    protected override void Activated()
    {
        base.Activated();
        hasBegun = true;
        Hear(SwarmGroupController.OnPlayerKilled, HandleOnPlayerKilled);
    }

    /// <summary>
    /// Players who join later only watch. An army counts as alive until its state is known: this peer may have joined just before the contest began.
    /// </summary>
    protected override int FirstScoreOf(SwarmGroupController army) => !hasBegun && (army.IsAlive() || !army.IsKnown) ? In : Out;

    void HandleOnPlayerKilled(int victimId, int killerId, bool victimWasPlayer, HitByType hitByType)
    {
        if (!IsTimeUp)
            LiveMissionScore.InitScore(victimId, Out);
    }

    /// <summary>The last armies see each other, because so few would rarely meet by chance.</summary>
    public override bool ShowsAllArmies => CountLeft() <= Balancing.Instance.LiveMissionLastManStandingScannerGroupCount;

    public override string GoalOf(int armyId) => IsIn(armyId) ? base.GoalOf(armyId) : Texts.Get("LiveMission.LastManStanding.SpectatorMode");

    public override string StandingOf(int armyId) => Texts.Get("LiveMission.LastManStanding.Left", CountLeft());

    public override float ShareOf(int score) => score == In ? 1 : 0;

    /// <summary>
    /// The largest remaining army. Ties are common, because armies have a maximum size. They go to the army with fewer points in the round.
    /// </summary>
    public override int? FindLeader()
    {
        var (leader, most, fewest) = ((int?)null, 0, uint.MaxValue);
        foreach (var army in Armies)
        {
            var (id, count) = (army.GetGroupID(), army.GetGroupBoidCount());
            if (!IsIn(id) || count == 0 || count < most)
                continue;
            var points = LeaderboardController.Instance?.GetScoreOfPlayer(id) ?? 0;
            if (count > most || points < fewest)
                (leader, most, fewest) = (id, count, points);
        }
        return leader;
    }

    /// <summary>Nobody wins if the last two armies fall together.</summary>
    public override int? FindWinner(bool isTimeUp) => CountLeft() <= 1 || isTimeUp ? FindLeader() ?? NoWinner : null;

    public override bool MayHaveWon(int armyId, bool isTimeUp) => IsIn(armyId) && Find(armyId) is { } army
        && (CountLeft() <= 2 || isTimeUp && army.GetGroupBoidCount() >= AlmostLargest * Find(FindLeader() ?? armyId)!.GetGroupBoidCount());
}
