namespace Skirmora.LiveMissions;

/// <summary>
/// A running contest. Every peer keeps its own count of what the armies do, so nobody can claim a false score; the master decides when the contest is
/// over.
/// </summary>
public abstract class LiveMission(LiveMissionData data) : Component
{
    /// <summary>Used instead of an army id when nobody has won the contest.</summary>
    public const int NoWinner = -1;

    /// <summary>
    /// This peer accepts the master's choice of a winner if, by its own count, that army has reached this fraction of the target. Two peers' counts
    /// may differ slightly.
    /// </summary>
    const float AlmostThere = 0.75f;

    /// <summary>Whether an army reached the target before the last moment, and whether one did so at the last moment.</summary>
    bool isWonInTime, isWonLate;

    public LiveMissionData LiveMissionData => data;
    public LiveMissionType LiveMissionType => data.LiveMissionType;

    /// <summary>The shared-clock timestamp at which the contest ends.</summary>
    public int EndTimeStamp { get; internal set; }

    /// <summary>When this peer heard of the contest, by the clock that all peers share.</summary>
    public double KnownSince { get; } = Multiplayer.Client.Time;

    /// <summary>How many seconds the contest had been running when the current call was sent.</summary>
    public float Age => data.DurationInSeconds - Stamps.Between(LiveMissionController.SaidAt, EndTimeStamp) / 1000f;

    /// <summary>Whether the time was up when the current call was sent. Such calls don't count any more, but earlier ones may still arrive.</summary>
    public bool IsTimeUp => Age >= data.DurationInSeconds;

    public LiveMissionScore LiveMissionScore { get; } = new();

    /// <summary>
    /// Whether the point that won the contest, if any did, was scored at the last moment, or only became known here after the time was up. The master may have
    /// decided before it heard of that.
    /// </summary>
    public bool IsWonByLateNews => isWonLate && !isWonInTime;

    /// <summary>A number that all players must know besides the scores, such as the id of the army that is the golden goat; 0 if there is none.</summary>
    public virtual int Subject => 0;

    protected static List<SwarmGroupController> Armies => SwarmsController.Instance?.GetAllSwarmGroups() ?? [];

    protected static SwarmGroupController? Find(int armyId) => SwarmsController.Instance?.GetSwarmGroupByID(armyId);

    protected override void Activated()
    {
        Hear(SwarmsController.OnSwarmGroupActivationChanged, HandleOnSwarmGroupActivationChanged);
        foreach (var army in Armies)
            LiveMissionScore.InitScore(army.GetGroupID(), FirstScoreOf(army));
    }

    void HandleOnSwarmGroupActivationChanged(int armyId, bool isActive)
    {
        if (isActive && Find(armyId) is { } army)
            LiveMissionScore.InitScore(armyId, FirstScoreOf(army));
        else
            LiveMissionScore.Remove(armyId);
    }

    protected virtual int FirstScoreOf(SwarmGroupController army) => 0;

    /// <summary>Adds a point to an army's score, unless the time is up.</summary>
    protected void CountFor(int armyId)
    {
        if (IsTimeUp || Find(armyId) == null)
            return;
        LiveMissionScore.AddScore(armyId, 1);
        // Other points don't matter, because players hear of them in a different order.
        if (LiveMissionScore.Of(armyId) != data.TargetValue)
            return;
        // All players know when the point was scored, so they agree whether that was at the last moment.
        var isLate = Age > data.DurationInSeconds - Multiplayer.Tolerance || Stamps.Between(EndTimeStamp, Multiplayer.Client.Stamp) > 0;
        isWonLate |= isLate;
        isWonInTime |= !isLate;
    }

    /// <summary>The army in the lead; null if nobody is ahead.</summary>
    public virtual int? FindLeader() => LiveMissionScore.GetLeader();

    /// <summary>The army that has won; null while the contest goes on. In most contests, the first army to reach the target wins.</summary>
    public virtual int? FindWinner(bool isTimeUp)
    {
        foreach (var (armyId, score) in LiveMissionScore.GetCurrentScore())
            if (score >= data.TargetValue)
                return armyId;
        return null;
    }

    /// <summary>Whether an army may have won, judging by this peer's own count.</summary>
    public virtual bool MayHaveWon(int armyId, bool isTimeUp) => LiveMissionScore.Of(armyId) >= data.TargetValue * AlmostThere;

    /// <summary>The text that tells the army's player what to do.</summary>
    public virtual string GoalOf(int armyId) => Texts.Get($"LiveMission.{LiveMissionType}.Desc");

    /// <summary>An army's progress, in a few characters.</summary>
    public virtual string StandingOf(int armyId) => Phrase.Of($"{LiveMissionScore.Of(armyId)}/{data.TargetValue}");

    /// <summary>Whether this is the army that everybody hunts in this contest. All players see an emblem above it.</summary>
    public virtual bool IsAbout(int armyId) => false;

    /// <summary>Whether the player sees every army, however far away, small or hidden it is.</summary>
    public virtual bool ShowsAllArmies => false;

    /// <summary>Whether the army can drop one of the contest's bombs.</summary>
    public virtual bool HasBomb(SwarmGroupController army) => false;

    /// <summary>The progress of an army with this score, from 0 to 1. If there is no target, it is either 0 or 1.</summary>
    public virtual float ShareOf(int score) =>
        data.TargetValue > 0 ? Math.Clamp((float)score / data.TargetValue, 0, 1) : score > 0 ? 1 : 0;

    /// <summary>Accepts the master's <see cref="Subject"/> without a check, because this peer may have missed a change.</summary>
    public virtual void Learn(int subject)
    {
    }

    /// <summary>Undoes the contest's changes to the game. Called once the contest is over, however it ended.</summary>
    public virtual void End()
    {
    }
}
