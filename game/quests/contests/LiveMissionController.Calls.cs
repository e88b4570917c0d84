namespace Skirmora.LiveMissions;

// What the master tells of the contests, and what the others believe.
public sealed partial class LiveMissionController
{
    SharedObject shared = null!;

    /// <summary>This peer has come in the middle of the contest, and knows from the master what was before.</summary>
    bool wasTold;

    void Receive(SharedObject shared)
    {
        this.shared = shared;
        shared.Receive<byte, int>("ReceiveOnLiveMissionStarted", From.Master, ReceiveOnLiveMissionStarted);
        shared.Receive<int>("ReceiveOnMissionFinished", From.Master, ReceiveOnMissionFinished);
        shared.Receive<int>(
            "RequestAnounceNewGoldenGoatPlayer", From.Master, armyId => (CurrentLiveMission as LiveMissionGoldenGoat)?.Announce(armyId));
        shared.Receive<RoomPlayer, int>(
            "ReceiveOnLiveMissionPlayerPickupEvent", From.Anybody, (sender, armyId) => (CurrentLiveMission as LiveMissionGoldRush)?.Count(sender, armyId));
        shared.Receive<byte, int, int, int[], int>("ReceiveOnLiveMissionUpdate", From.Master, ReceiveOnLiveMissionUpdate);
    }

    /// <summary>Begins a contest at once, for developers, or only ends the one that runs. The others follow when their pause is nearly over, too.</summary>
    public void TriggerLiveMission(LiveMissionType type)
    {
        if (CurrentLiveMission is { } contest)
            Finish(contest, LiveMission.NoWinner);
        if (type == LiveMissionType.None)
            return;
        nextMissionStartTime = Now;
        SendOnLiveMissionStarted(type);
    }

    /// <summary>Only the master begins a contest.</summary>
    void SendOnLiveMissionStarted(LiveMissionType type) =>
        shared.Call("ReceiveOnLiveMissionStarted", To.All, (byte)type, LiveMissionGoldenGoat.ChooseGoat() ?? 0);

    /// <summary>
    /// Who could begin contests at will would fill the pot. Who has only just come doesn't know the pot yet, and hears of both in a moment.
    /// </summary>
    void ReceiveOnLiveMissionStarted(byte type, int goat)
    {
        var isTooEarly = nextMissionStartTime == 0 || Stamps.Between(Now, nextMissionStartTime) > Patience * 1000;
        if (!isOn || CurrentLiveMission != null || isTooEarly || !liveMissionDatas.TryGetValue((LiveMissionType)type, out var data))
            return;
        wasTold = false;
        currentScorePot += data.Points;
        Begin(data, StampIn(data.DurationInSeconds), goat);
        OnLiveMissionStarted.Raise(data);
    }

    /// <summary>Only the master ends a contest.</summary>
    void FinishLiveMission(int winnerId) => shared.Call("ReceiveOnMissionFinished", To.All, winnerId);

    void ReceiveOnMissionFinished(int winnerId)
    {
        if (CurrentLiveMission is { } contest && MayEnd(contest, winnerId))
            Finish(contest, winnerId);
    }

    /// <summary>
    /// Whether the own count allows that the contest ends so. If not, it goes on here until its time is up, and the own count decides: no master
    /// gives the pot away or keeps it from who is about to win it.
    /// </summary>
    bool MayEnd(LiveMission contest, int winnerId)
    {
        var isTimeUp = Stamps.Between(Now, contest.EndTimeStamp) < Patience * 1000;
        return wasTold || (winnerId == LiveMission.NoWinner ? Decide(contest, isTimeUp) == winnerId : contest.MayHaveWon(winnerId, isTimeUp));
    }

    /// <summary>Called by who runs the army.</summary>
    public void SendOnLiveMissionPlayerPickupEvent(int armyId) => shared.Call("ReceiveOnLiveMissionPlayerPickupEvent", To.All, armyId);

    public void SendAnounceNewGoldenGoatPlayer(int armyId) => shared.Call("RequestAnounceNewGoldenGoatPlayer", To.All, armyId);

    void HandleOnPlayerEntered(RoomPlayer player) => this.AnswerSoon(SendState);

    /// <summary>The last master may have left before it could tell a late player.</summary>
    void HandleOnMasterChanged(RoomPlayer master) => this.AnswerSoon(SendState);

    /// <summary>All hear it, and those who don't know yet how things are take it.</summary>
    void SendState()
    {
        if (!Room.IsMaster || !isOn || nextMissionStartTime == 0)
            return;
        var contest = CurrentLiveMission;
        shared.Call("ReceiveOnLiveMissionUpdate", To.Others,
            (byte)GetCurrentLiveMissionType(), currentScorePot, contest?.EndTimeStamp ?? nextMissionStartTime,
            contest?.LiveMissionScore.Serialize() ?? [], (contest as LiveMissionGoldenGoat)?.CurrentGoldGoatPlayerId ?? 0);
    }

    void ReceiveOnLiveMissionUpdate(byte type, int pot, int endTimeStamp, int[] scores, int goat)
    {
        if (!isOn || nextMissionStartTime != 0 || CurrentLiveMission != null)
            return;
        var data = liveMissionDatas.GetValueOrDefault((LiveMissionType)type);
        // With more than that any winner would win the round.
        currentScorePot = Math.Clamp(pot, 0, Balancing.Instance.PointsNeededToWinRound);
        var longest = data?.DurationInSeconds ?? Balancing.Instance.LiveMissionDelayBetweenMissions;
        var end = Stamps.Between(Now, endTimeStamp) is > 0 and var left && left <= longest * 1000 ? endTimeStamp : StampIn(longest);
        if (data == null)
        {
            nextMissionStartTime = end;
            return;
        }
        wasTold = true;
        Begin(data, end, goat);
        CurrentLiveMission!.LiveMissionScore.Deserialize(scores);
        OnLiveMissionStarted.Raise(data);
    }
}
