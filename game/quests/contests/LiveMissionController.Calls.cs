namespace Skirmora.LiveMissions;

// The master's messages about contests, and the checks that the other peers make.
public sealed partial class LiveMissionController
{
    SharedObject shared = null!;

    /// <summary>Whether this peer received the contest's scores from the master, because it joined late or was cut off.</summary>
    bool wasTold;

    MastersWord word = null!;

    /// <summary>The shared-clock timestamp at which the current call was sent.</summary>
    internal static int SaidAt => StampIn(0);

    void Receive(SharedObject shared)
    {
        this.shared = shared;
        word = new(this, shared, "Contest", SendState);
        shared.Receive<byte, int>("ReceiveOnLiveMissionStarted", From.Master, ReceiveOnLiveMissionStarted);
        shared.Receive<int>("ReceiveOnMissionFinished", From.Master, ReceiveOnMissionFinished);
        shared.Receive<int>(
            "RequestAnounceNewGoldenGoatPlayer", From.Master, armyId => (CurrentLiveMission as LiveMissionGoldenGoat)?.Announce(armyId));
        shared.Receive<RoomPlayer, int, int>(
            "ReceiveOnLiveMissionPlayerPickupEvent", From.Anybody,
            (sender, armyId, heapId) => (CurrentLiveMission as LiveMissionGoldRush)?.Count(sender, armyId, heapId));
        shared.Receive<byte, int, int, int[], int>("ReceiveOnLiveMissionUpdate", From.Master, ReceiveOnLiveMissionUpdate);
    }

    /// <summary>
    /// Lets developers start a contest at once, or end the running one. If others are in the room, the contest is scheduled as the next one instead,
    /// because the others would reject an early start.
    /// </summary>
    public void TriggerLiveMission(LiveMissionType type)
    {
        if (Room.Players.Count > 1)
        {
            wanted = type;
            return;
        }
        if (CurrentLiveMission is { } contest)
            Finish(contest, LiveMission.NoWinner);
        if (type == LiveMissionType.None)
            return;
        nextMissionStartTime = Now;
        SendOnLiveMissionStarted(type);
    }

    /// <summary>Starts a contest for everybody. Only the master can do so.</summary>
    void SendOnLiveMissionStarted(LiveMissionType type) =>
        shared.Call("ReceiveOnLiveMissionStarted", To.All, (byte)type, LiveMissionGoldenGoat.ChooseGoat() ?? 0);

    /// <summary>
    /// Handles the start of a contest. Early starts are ignored, because each start adds to the pot. A peer that has just joined ignores all starts,
    /// because it receives the whole state in a moment.
    /// </summary>
    void ReceiveOnLiveMissionStarted(byte type, int goat)
    {
        var isTooEarly = IsNew || Stamps.Between(SaidAt, nextMissionStartTime) > Multiplayer.Tolerance * 1000;
        if (!isOn || CurrentLiveMission != null || isTooEarly || !liveMissionDatas.TryGetValue((LiveMissionType)type, out var data))
            return;
        wasTold = false;
        currentScorePot += data.Points;
        Begin(data, StampIn(data.DurationInSeconds), goat);
        OnLiveMissionStarted.Raise(data);
    }

    /// <summary>Ends a contest for everybody. Only the master can do so.</summary>
    void FinishLiveMission(int winnerId) => shared.Call("ReceiveOnMissionFinished", To.All, winnerId);

    void ReceiveOnMissionFinished(int winnerId)
    {
        if (CurrentLiveMission is { } contest && MayEnd(contest, winnerId))
            Finish(contest, winnerId);
    }

    /// <summary>
    /// Whether this peer's own count allows this result, so that no master can choose who gets the pot. If it doesn't, the contest goes on here until
    /// its time is up, and then this peer's count decides. A peer that has missed part of the contest accepts any result.
    /// </summary>
    bool MayEnd(LiveMission contest, int winnerId) =>
        wasTold || HasMissed(contest)
        || (winnerId == LiveMission.NoWinner
            // Only once the time is up, because before that the news may have reached some peers but not others.
            ? contest is { IsTimeUp: true, IsWonByLateNews: true } || Decide(contest, contest.IsTimeUp) == winnerId
            : contest.MayHaveWon(winnerId, contest.IsTimeUp));

    /// <summary>Whether this peer has been cut off at any time since the contest began.</summary>
    static bool HasMissed(LiveMission contest) => Multiplayer.Client.Time - Room.HeardAgainAt <= contest.Age + Room.NewsAge;

    /// <summary>Reports that an army has picked up a heap of gold. Called by the peer that runs the army.</summary>
    public void SendOnLiveMissionPlayerPickupEvent(int armyId, int heapId) =>
        shared.Call("ReceiveOnLiveMissionPlayerPickupEvent", To.All, armyId, heapId);

    public void SendAnounceNewGoldenGoatPlayer(int armyId) => shared.Call("RequestAnounceNewGoldenGoatPlayer", To.All, armyId);

    /// <summary>Sends the state of the contests to everybody. Only peers that may have missed something accept it.</summary>
    void SendState()
    {
        if (!isOn || IsNew)
            return;
        var contest = CurrentLiveMission;
        shared.Call("ReceiveOnLiveMissionUpdate", To.Others,
            (byte)GetCurrentLiveMissionType(), currentScorePot, contest?.EndTimeStamp ?? nextMissionStartTime,
            contest?.LiveMissionScore.Serialize() ?? [], contest?.Subject ?? 0);
    }

    void ReceiveOnLiveMissionUpdate(byte type, int pot, int endTimeStamp, int[] scores, int subject)
    {
        if (!isOn || !word.Take())
            return;
        var data = liveMissionDatas.GetValueOrDefault((LiveMissionType)type);
        var longest = data?.DurationInSeconds ?? Balancing.Instance.LiveMissionDelayBetweenMissions;
        var end = unchecked(SaidAt + Math.Clamp(Stamps.Between(SaidAt, endTimeStamp), 0, longest * 1000));
        var isKnown = CurrentLiveMission is { } own && IsSame(own, data, end);
        if (!isKnown && CurrentLiveMission is { } neverWas)
            Finish(neverWas, LiveMission.NoWinner);
        currentScorePot = Math.Clamp(pot, 0, Balancing.Instance.LargestPot);
        if (data == null)
        {
            nextMissionStartTime = end;
            return;
        }
        wasTold = true;
        if (!isKnown)
            Begin(data, end, subject);
        CurrentLiveMission!.Learn(subject);
        CurrentLiveMission.LiveMissionScore.Deserialize(scores);
        if (!isKnown)
            OnLiveMissionStarted.Raise(data);
    }

    static bool IsSame(LiveMission contest, LiveMissionData? data, int end) =>
        contest.LiveMissionData == data && Math.Abs(Stamps.Between(contest.EndTimeStamp, end)) < Multiplayer.Tolerance * 1000;
}
