namespace Skirmora.LiveMissions;

/// <summary>
/// A running contest. Every peer counts for itself what the armies do, so nobody can make false claims; the master says when it is over.
/// </summary>
public abstract class LiveMission(LiveMissionData data) : Component
{
    /// <summary>Used instead of an army id when nobody has won the contest.</summary>
    public const int NoWinner = -1;

    /// <summary>A winner is believed from this share of the target on: the counts of two peers may differ by a kill.</summary>
    const float AlmostThere = 0.75f;

    public LiveMissionData LiveMissionData => data;
    public LiveMissionType LiveMissionType => data.LiveMissionType;

    /// <summary>The stamp of the shared clock at which it is over.</summary>
    public int EndTimeStamp { get; internal set; }

    /// <summary>Seconds from its beginning until the present call was sent.</summary>
    public float Age => data.DurationInSeconds - Stamps.Between(LiveMissionController.SaidAt, EndTimeStamp) / 1000f;

    /// <summary>Whether the present call was sent after the time was up, so that it doesn't count. The master still waits for earlier ones.</summary>
    public bool IsTimeUp => Age >= data.DurationInSeconds;

    public LiveMissionScore LiveMissionScore { get; } = new();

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

    /// <summary>Counts a success of an army.</summary>
    protected void CountFor(int armyId)
    {
        if (!IsTimeUp && Find(armyId) != null)
            LiveMissionScore.AddScore(armyId, 1);
    }

    /// <summary>The army that would win if nothing changed; null as long as nobody is ahead.</summary>
    public virtual int? FindLeader() => LiveMissionScore.GetLeader();

    /// <summary>The army that has won; null as long as the contest goes on. In most contests the first one to reach the target wins.</summary>
    public virtual int? FindWinner(bool isTimeUp)
    {
        foreach (var (armyId, score) in LiveMissionScore.GetCurrentScore())
            if (score >= data.TargetValue)
                return armyId;
        return null;
    }

    /// <summary>Whether an army can have won, according to this peer's own count.</summary>
    public virtual bool MayHaveWon(int armyId, bool isTimeUp) => LiveMissionScore.Of(armyId) >= data.TargetValue * AlmostThere;

    /// <summary>What an army has to do now, in the player's words.</summary>
    public virtual string GoalOf(int armyId) => Texts.Get($"LiveMission.{LiveMissionType}.Desc");

    /// <summary>An army's progress, in a few characters.</summary>
    public virtual string StandingOf(int armyId) => Phrase.Of($"{LiveMissionScore.Of(armyId)}/{data.TargetValue}");

    /// <summary>Whether the contest is about this army, so that everybody sees the emblem above it.</summary>
    public virtual bool IsAbout(int armyId) => false;

    /// <summary>Whether the army can drop one of the contest's bombs.</summary>
    public virtual bool HasBomb(SwarmGroupController army) => false;

    /// <summary>The progress of an army with this score, from 0 to 1. Without a target there are only these two.</summary>
    public virtual float ShareOf(int score) =>
        data.TargetValue > 0 ? Math.Clamp((float)score / data.TargetValue, 0, 1) : score > 0 ? 1 : 0;

    /// <summary>Undoes the contest's changes when it is over, however it ended. Called after the last news about it.</summary>
    public virtual void End()
    {
    }
}
