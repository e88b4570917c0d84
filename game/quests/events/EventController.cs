namespace Skirmora;

/// <summary>
/// Repeatedly starts hunts for the leader of a match. The master decides when, and which army is the target; each peer sees for itself how the hunt ends.
/// </summary>
public sealed class EventController : Component, IStep
{
    const string HunterKey = "Hunter", TargetKey = "Target";

    /// <summary>No hunt begins when the leader is fewer than this many points away from winning the round.</summary>
    const int PointsBeforeEnd = 200;

    readonly OrderedDictionary<int, IngameEvent> availableEvents = [];
    SharedObject shared = null!;

    /// <summary>When the event ends, and when the next one may begin, in <see cref="Time.Real"/>.</summary>
    double end, next;

    MastersWord word = null!;
    bool isTableChanged;

    public EventController()
    {
        foreach (var row in Content.ReadJson("data/events.json").List("Events") ?? [])
        {
            var known = IngameEvent.Parse(row);
            EventList.Add(known.ID, known);
        }
    }

    /// <summary>Raised when an event has begun, with the army that is its target.</summary>
    public static Signal<IngameEvent, SwarmGroupController> OnKillEventTriggered { get; } = new();

    /// <summary>Raised when the local player has earned a reward, as a hunter or as the target who got away.</summary>
    public static Signal<bool, Reward> OnEventRewarded { get; } = new();

    public static EventController? Instance { get => field.OrNone(); private set; }

    /// <summary>All events by id.</summary>
    public OrderedDictionary<int, IngameEvent> EventList { get; } = [];

    public IngameEvent? ActiveEvent { get; private set; }

    /// <summary>The id of the army that is being hunted.</summary>
    public int Target { get; private set; }

    /// <summary>Whether this army is being hunted.</summary>
    public static bool IsHunted(int armyId) => Instance is { ActiveEvent: not null } hunt && hunt.Target == armyId;

    static CurrentRoom Room => Multiplayer.Client.Room;

    protected override void Created()
    {
        Instance = this;
        shared = Object.Get<NetworkView>()!.Shared;
        word = new(this, shared, "Hunt", SendState);
        shared.Receive<int, int, float>("OnEventStarted", From.Master, Begin);
        shared.Receive<float>("OnEventPaused", From.Master, Pause);
    }

    protected override void Activated()
    {
        Hear(LeaderboardController.OnLeaderboardChanged, _ => isTableChanged = true);
        Hear(SwarmGroupController.OnPlayerKilled, HandleOnPlayerKilled);
        Hear(LeaderboardController.OnRoundFinished, HandleOnMatchOver);
        Hear(GameController.OnMatchEnded, HandleOnMatchOver);
        Hear(Multiplayer.OnLeft, HandleOnMatchOver);
    }

    /// <summary>Ends the hunt. A target that is still alive at the end of the round has got away; one that leaves before hasn't.</summary>
    void HandleOnMatchOver()
    {
        if (IsHunted(Room.Local.Actor) && LeaderboardController.Instance is { IsRoundFinished: true })
        {
            // The winner now covers the battle, so the player reads of it in the result.
            GameController.Instance?.Bounty = ActiveEvent!.Rewards.GetValueOrDefault(TargetKey)?.RewardValue ?? 0;
            Finish(TargetKey);
        }
        (ActiveEvent, next) = (null, 0);
    }

    /// <summary>Allows all events in the next match.</summary>
    public void GenerateEventPoolForMatch() => SetAvailableEventsForRound([.. EventList.Keys]);

    public List<int> GetAvailableEventIds() => [.. availableEvents.Keys];

    [Unused] public IReadOnlyDictionary<int, IngameEvent> GetAvailableEvents() => availableEvents;

    public void SetAvailableEventsForRound(List<int> eventIds)
    {
        availableEvents.Clear();
        foreach (var id in eventIds)
            if (EventList.TryGetValue(id, out var known))
                availableEvents.TryAdd(id, known);
    }

    void IStep.Step()
    {
        if (ActiveEvent == null)
            BeginIfDue();
        else if (SwarmsController.Instance?.GetSwarmGroupByID(Target) == null)
            Finish(null);
        // The time is up, so the target has got away. While the connection is interrupted this isn't certain: somebody may have beaten the target.
        else if (Time.Real >= end && !Room.IsBehind)
            Finish(Target == Room.Local.Actor ? TargetKey : null);
    }

    void BeginIfDue()
    {
        if (!isTableChanged || Time.Real < next || Room is not { IsMaster: true, IsBehind: false } || TimeController.Instance is not { IsGameRunning: true })
            return;
        isTableChanged = false;
        // A dead army can't be hunted. Peers that hear of its death only after the hunt has begun would take it for the end of the hunt.
        if (!MatchRules.Now.IsRanked || LeaderboardController.Instance?.GetLeadingArmy() is not { } leader || !leader.IsAlive())
            return;
        var (first, second) = LeaderboardController.Instance.GetBestScores();
        if (first > MatchRules.Now.PointsToWin - PointsBeforeEnd)
            return;
        foreach (var (id, possible) in availableEvents)
            if (possible.CheckConditions(first, second))
            {
                shared.Call("OnEventStarted", To.All, id, leader.GetGroupID(), (float)possible.Duration);
                return;
            }
    }

    /// <summary>Sends the current event, or the length of the pause, to players who joined late or were cut off.</summary>
    void SendState()
    {
        if (ActiveEvent != null)
            shared.Call("OnEventStarted", To.Others, ActiveEvent.ID, Target, (float)(end - Time.Real));
        else
            shared.Call("OnEventPaused", To.Others, (float)Math.Max(0, next - Time.Real));
    }

    /// <summary>Handles the start of an event. It is checked, because a hostile master could otherwise hand out rewards at will.</summary>
    void Begin(int eventId, int armyId, float secondsLeft)
    {
        if (!EventList.TryGetValue(eventId, out var started) || SwarmsController.Instance?.GetSwarmGroupByID(armyId) is not { } army)
            return;
        var isKnown = ActiveEvent == started && Target == armyId;
        var isPossible = ActiveEvent == null && Multiplayer.SaidAt >= next - Multiplayer.Tolerance;
        if (!word.Take() && !isPossible)
            return;
        (ActiveEvent, Target, end) = (started, armyId, Multiplayer.SaidAt + Math.Clamp(secondsLeft, 0, started.Duration));
        // This peer has already announced the hunt, perhaps with a different end time.
        if (isKnown)
            return;
        Log.Debug($"Event: {started.Name} started for {started.Duration} s");
        OnKillEventTriggered.Raise(started, army);
    }

    /// <summary>Handles the master's message that no event is running, which also says when the next one may begin.</summary>
    void Pause(float secondsLeft)
    {
        if (word.Take())
            (ActiveEvent, next) = (null, Multiplayer.SaidAt + Math.Clamp(secondsLeft, 0, EventList.Values.Max(known => known.Cooldown)));
    }

    void HandleOnPlayerKilled(int victimId, int killerId, bool victimWasPlayer, SwarmController.HitByType hitByType)
    {
        if (ActiveEvent != null && victimId == Target)
            Finish(killerId == Room.Local.Actor && killerId != victimId ? HunterKey : null);
    }

    /// <param name="rewardReceiver">The local player's role in the hunt; null if the player gets no reward.</param>
    void Finish(string? rewardReceiver)
    {
        var ended = ActiveEvent!;
        (ActiveEvent, next) = (null, Math.Min(end, Multiplayer.SaidAt) + ended.Cooldown);
        Log.Debug("Event ended!");
        if (rewardReceiver == null || ended.Rewards.GetValueOrDefault(rewardReceiver) is not { } reward)
            return;
        Player.Instance?.AddReward(reward);
        SaveController.Instance?.Save();
        OnEventRewarded.Raise(rewardReceiver == HunterKey, reward);
    }
}
