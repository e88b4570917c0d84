namespace Skirmora.LiveMissions;

/// <summary>
/// A contest that runs. Every peer counts for itself what the armies do, so nobody can claim anything; the master says when it is over.
/// </summary>
public abstract class LiveMission(LiveMissionData data) : Component
{
    /// <summary>In place of an army id: the contest is over, and nobody has won it.</summary>
    public const int NoWinner = -1;

    /// <summary>The share of the target with which a winner is believed: two games may differ by a kill.</summary>
    const float AlmostThere = 0.75f;

    public LiveMissionData LiveMissionData => data;
    public LiveMissionType LiveMissionType => data.LiveMissionType;

    /// <summary>The stamp of the shared clock at which it is over.</summary>
    public int EndTimeStamp { get; internal set; }

    /// <summary>Seconds since it began, when what is happening now was said.</summary>
    public float Age => data.DurationInSeconds - Stamps.Between(LiveMissionController.SaidAt, EndTimeStamp) / 1000f;

    /// <summary>What is happening now was said when the time was up: it counts no more. The master still waits for what was said before.</summary>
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

    /// <summary>An army has done what counts.</summary>
    protected void CountFor(int armyId)
    {
        if (!IsTimeUp && Find(armyId) != null)
            LiveMissionScore.AddScore(armyId, 1);
    }

    /// <summary>The army that would win if nothing changed; none as long as nobody is ahead.</summary>
    public virtual int? FindLeader() => LiveMissionScore.GetLeader();

    /// <summary>The army that has won by now; none as long as the contest goes on. In most of them the first one at the target wins.</summary>
    public virtual int? FindWinner(bool isTimeUp)
    {
        foreach (var (armyId, score) in LiveMissionScore.GetCurrentScore())
            if (score >= data.TargetValue)
                return armyId;
        return null;
    }

    /// <summary>Whether this peer's own count allows that an army has won.</summary>
    public virtual bool MayHaveWon(int armyId, bool isTimeUp) => LiveMissionScore.Of(armyId) >= data.TargetValue * AlmostThere;

    /// <summary>What an army has to do now, in the player's words.</summary>
    public virtual string GoalOf(int armyId) => Texts.Get($"LiveMission.{LiveMissionType}.Desc");

    /// <summary>How far an army is, in a few letters.</summary>
    public virtual string StandingOf(int armyId) => Phrase.Of($"{LiveMissionScore.Of(armyId)}/{data.TargetValue}");

    /// <summary>The contest turns on this army, so everybody sees the emblem over it.</summary>
    public virtual bool IsAbout(int armyId) => false;

    /// <summary>The army can drop one of the bombs that the contest gives.</summary>
    public virtual bool HasBomb(SwarmGroupController army) => false;

    /// <summary>How far an army with that score has come, from 0 to 1. Without a target there is only here and there.</summary>
    public virtual float ShareOf(int score) =>
        data.TargetValue > 0 ? Math.Clamp((float)score / data.TargetValue, 0, 1) : score > 0 ? 1 : 0;

    /// <summary>The contest is over, however it ended: puts right what it has changed. Called after its last news were heard.</summary>
    public virtual void End()
    {
    }
}
