using System.Text.Json.Nodes;

namespace Skirmora.LiveMissions;

/// <summary>
/// Runs the contests within a match, with pauses between them. Each contest adds to the pot, and the winner takes it. The master chooses the contest and
/// decides when it is over; all others check that against their own count.
/// </summary>
public sealed partial class LiveMissionController : Component, IFrame
{
    /// <summary>The last man standing contest needs this many armies, or it would be decided almost at once.</summary>
    const int ArmiesForLastMan = 3;

    /// <summary>A contest only starts if at least this many seconds are left in the round.</summary>
    const int ShortestContest = 20;

    readonly Dictionary<LiveMissionType, LiveMissionData> liveMissionDatas = [];

    /// <summary>Whether the current round has contests.</summary>
    bool isOn;

    /// <summary>The shared-clock timestamp from which the next contest can start; 0 if it isn't known.</summary>
    int nextMissionStartTime;
    int currentScorePot;

    /// <summary>The contest that a developer wants next.</summary>
    LiveMissionType wanted;
    string lastWinner = "";
    LiveMissionType lastMissionType;
    int toldSeconds;

    public LiveMissionController()
    {
        foreach (var row in Content.ReadJson("data/contests.json") as JsonArray ?? [])
            if (LiveMissionData.Parse(row) is var data)
                liveMissionDatas.TryAdd(data.LiveMissionType, data);
    }

    /// <summary>Raised when a contest starts, and on a peer that joins in the middle of one.</summary>
    public static Signal<LiveMissionData> OnLiveMissionStarted { get; } = new();

    /// <summary>
    /// Raised with the winner's name and army id, which is -1 if nobody has won. The contest and its pot can still be read at that time.
    /// </summary>
    public static Signal<string, int> OnLiveMissionFinished { get; } = new();

    /// <summary>Raised at the start of the pause between two contests, with its full length in seconds.</summary>
    public static Signal<int> OnLiveMissionCooldownStarted { get; } = new();

    /// <summary>Raised once a second with the time left in the contest or pause, and whether it is a pause.</summary>
    public static Signal<TimeSpan, bool> OnLiveMissionTimerTicked { get; } = new();

    public static LiveMissionController? Instance { get => field.OrNone(); private set; }

    /// <summary>The current contest; null between contests.</summary>
    public LiveMission? CurrentLiveMission { get; private set; }

    /// <summary>The contests that can take place.</summary>
    public IReadOnlyCollection<LiveMissionData> Catalogue => liveMissionDatas.Values;

    static CurrentRoom Room => Multiplayer.Client.Room;
    static int Now => Multiplayer.Client.Stamp;

    public LiveMissionType GetCurrentLiveMissionType() => CurrentLiveMission?.LiveMissionType ?? LiveMissionType.None;

    /// <summary>
    /// Whether the sender of the current call must have known the contest's rules. When a contest has just begun, or if this peer was cut off as it began,
    /// players may have pressed a button before they heard of it.
    /// </summary>
    bool AreRulesKnown =>
        CurrentLiveMission is { IsTimeUp: false } contest && Room.ToldAt > Math.Max(contest.KnownSince, Room.HeardAgainAt) + Multiplayer.Tolerance;

    /// <summary>Whether fallen players can't respawn now.</summary>
    public bool MustFallenWait => ContestRules.Now.MustWaitAfterDeath && AreRulesKnown;

    /// <summary>Whether power-ups can't be used now.</summary>
    public bool ForbidsPowerUps => !ContestRules.Now.AllowsPowerUps && AreRulesKnown;

    /// <summary>Whether this peer doesn't know the state of the contests yet.</summary>
    public bool IsNew => isOn && nextMissionStartTime == 0 && CurrentLiveMission == null;

    /// <summary>The points in the pot.</summary>
    public int GetCurrentScorePot() => currentScorePot;

    [Unused] public string GetLastWinner() => lastWinner;

    /// <summary>The time left in the contest, in whole seconds.</summary>
    public TimeSpan GetTimeLeftInMission() => CurrentLiveMission is { } contest ? Until(contest.EndTimeStamp) : TimeSpan.Zero;

    /// <summary>The time until the next contest may begin, in whole seconds; negative once it is overdue.</summary>
    public TimeSpan GetTimeTillNextLiveMission() => Until(nextMissionStartTime);

    static TimeSpan Until(int stamp) => TimeSpan.FromSeconds(Stamps.Between(Now, stamp) / 1000);

    /// <summary>Returns the shared-clock timestamp for the given number of seconds after the current call was sent.</summary>
    static int StampIn(int seconds) => Stamps.At(Room.ToldAt + seconds);

    protected override void Created()
    {
        Instance = this;
        Receive(Object.Get<NetworkView>()!.Shared);
    }

    protected override void Activated()
    {
        Hear(Multiplayer.OnJoined, HandleOnJoined);
        Hear(Multiplayer.OnLeft, HandleOnLeft);
        Hear(LeaderboardController.OnRoundFinished, HandleOnRoundFinished);
    }

    void HandleOnJoined() => isOn = MatchRules.Now.IsWholeRound;

    void HandleOnLeft()
    {
        StopLiveMission();
        (currentScorePot, wanted) = (0, LiveMissionType.None);
    }

    /// <summary>Ends the contest because the round is over. Nobody gets the pot.</summary>
    void HandleOnRoundFinished(RoomPlayer winner) => StopLiveMission();

    /// <summary>Ends the current contest without a winner, and starts no more in this round. Only affects this peer.</summary>
    public void StopLiveMission()
    {
        (isOn, nextMissionStartTime, lastWinner) = (false, 0, "");
        Dismiss();
    }

    void Dismiss()
    {
        // Disable the contest at once, so that it ignores all further events.
        CurrentLiveMission?.IsEnabled = false;
        CurrentLiveMission?.Destroy();
        CurrentLiveMission = null;
    }

    void IFrame.Frame()
    {
        if (!isOn || Now == 0)
            return;
        if (CurrentLiveMission is { } contest)
            Judge(contest, Stamps.Between(Now, contest.EndTimeStamp));
        else if (!IsNew)
            Await(Stamps.Between(Now, nextMissionStartTime));
        // The others wait for the master's state, but only for a while. Otherwise, a hostile master could wait for a good moment, and then send a full
        // pot.
        else if (Room.IsMaster || !word.IsOutdated)
            BeginPause();
    }

    /// <summary>
    /// Ends the contest if it is decided. The master does so for everybody, after waiting a moment for late messages. If the master doesn't, each
    /// peer ends the contest by its own count, but not while it is cut off or waiting for the master's version, which might start the contest again.
    /// </summary>
    void Judge(LiveMission contest, int millisecondsLeft)
    {
        TellTime(millisecondsLeft, isPause: false);
        var isTimeUp = millisecondsLeft <= (Room.Players.Count > 1 ? -Multiplayer.Tolerance * 1000 : 0);
        if (Room.IsBehind || Decide(contest, isTimeUp) is not { } winnerId)
            return;
        if (Room.IsMaster)
            FinishLiveMission(winnerId);
        else if (millisecondsLeft < -Multiplayer.PatienceWithDecision * 1000 && !word.IsOutdated)
            Finish(contest, winnerId);
    }

    /// <summary>The winner by this peer's own count, or <see cref="LiveMission.NoWinner"/>; null while the contest goes on.</summary>
    static int? Decide(LiveMission contest, bool isTimeUp) => contest.FindWinner(isTimeUp) ?? (isTimeUp ? LiveMission.NoWinner : null);

    void Await(int millisecondsLeft)
    {
        TellTime(millisecondsLeft, isPause: true);
        if (millisecondsLeft > 0 || Room is not { IsMaster: true, IsBehind: false } || !FitsIntoRound(0) || Choose() is not { } next)
            return;
        wanted = LiveMissionType.None;
        SendOnLiveMissionStarted(next);
    }

    /// <summary>Whether there is enough time left for a contest that begins in this many seconds.</summary>
    public static bool FitsIntoRound(int secondsUntil) =>
        !TimeController.HasTimeLimit || TimeController.Instance is not { } clock || clock.LeftTimeInSeconds >= secondsUntil + ShortestContest;

    void TellTime(int millisecondsLeft, bool isPause)
    {
        var seconds = Math.Max(0, millisecondsLeft / 1000);
        if (seconds == toldSeconds)
            return;
        toldSeconds = seconds;
        OnLiveMissionTimerTicked.Raise(TimeSpan.FromSeconds(seconds), isPause);
    }

    void BeginPause()
    {
        var seconds = Balancing.Instance.LiveMissionDelayBetweenMissions;
        nextMissionStartTime = StampIn(seconds);
        word.TellSoon();
        OnLiveMissionCooldownStarted.Raise(seconds);
    }

    /// <summary>Chooses the next contest at random, but never the same one twice in a row if there is another.</summary>
    LiveMissionType? Choose()
    {
        if (wanted != LiveMissionType.None)
            return wanted;
        var types = liveMissionDatas.Keys.Where(static type => !ContestRules.Of(type).MustWaitAfterDeath || AreEnoughAlive()).ToList();
        if (types.Count > 1)
            types.Remove(lastMissionType);
        return types.Count == 0 ? null : Dice.Rules.Pick(types);
    }

    /// <summary>
    /// Whether the last man standing contest can begin: there are enough armies, and no player is dead. Dead players would have to watch the whole
    /// contest.
    /// </summary>
    static bool AreEnoughAlive() =>
        SwarmsController.Instance?.GetAllSwarmGroups() is { } armies && armies.Count(static army => army.IsAlive()) >= ArmiesForLastMan
        && armies.TrueForAll(static army => army.IsAlive() || !army.IsPlayerGroup());

    void Begin(LiveMissionData data, int endTimeStamp, int goat)
    {
        lastMissionType = data.LiveMissionType;
        CurrentLiveMission = ContestRules.Of(data.LiveMissionType).Make(data, goat);
        CurrentLiveMission.EndTimeStamp = endTimeStamp;
        Object.Add(CurrentLiveMission);
    }

    /// <summary>Ends the contest on this peer, announces the winner and pays out the pot.</summary>
    void Finish(LiveMission contest, int winnerId)
    {
        var winner = SwarmsController.Instance?.GetSwarmGroupByID(winnerId);
        BeginPause();
        lastWinner = winner?.GetPlayerName() ?? Texts.Get("LiveMission.NoWinner");
        OnLiveMissionFinished.Raise(lastWinner, winnerId);
        if (Room.IsMaster)
            Report(contest, winner);
        Dismiss();
        contest.End();
        if (winnerId == LiveMission.NoWinner)
            return;
        var prize = currentScorePot;
        currentScorePot = 0;
        // This comes last, because the points may end the round.
        winner?.Points.AddPot(prize);
    }

    static void Report(LiveMission contest, SwarmGroupController? winner)
    {
        if (winner == null)
            AnalyticsController.Instance?.LogEvent("LiveMissionNoWinner", ("MissionType", $"{contest.LiveMissionType}"));
        var result = winner == null ? "No Winner" : winner.IsPlayerGroup() ? "Player Won" : "Bot Won";
        AnalyticsController.Instance?.LogEvent("LiveMissionResult", ("Winner", result));
    }
}
