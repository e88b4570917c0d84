using System.Globalization;

namespace Skirmora;

/// <summary>Leads a match from its start to its one end.</summary>
public sealed partial class GameController : Component
{
    public enum MatchState
    {
        /// <summary>There is no match, or it has ended.</summary>
        None,

        /// <summary>The player is on the way into it.</summary>
        Prepared,

        /// <summary>The player plays.</summary>
        Running,
    }

    const float SecondsOfCancel = 3, SecondsBetweenNotes = 5;

    /// <summary>How amounts, prices and statistics are written in every language: 12.450,5. Seconds follow the language.</summary>
    public static readonly NumberFormatInfo CultureInfo = new() { NumberGroupSeparator = ".", NumberDecimalSeparator = "," };

    SharedObject shared = null!;

    /// <summary>The round has begun on this peer.</summary>
    bool isRoundStarted;

    /// <summary>The master that has said so; none before.</summary>
    RoomPlayer? starter;

    /// <summary>Raised when everything that a match counts is back at its start.</summary>
    public static Signal OnRestart { get; } = new();

    /// <summary>
    /// Raised once for each match that the player has played, finished or left. Whoever keeps books of matches listens here.
    /// </summary>
    public static Signal OnMatchEnded { get; } = new();

    /// <summary>Raised when the player begins to leave a match.</summary>
    public static Signal OnPrepareCancelGame { get; } = new();

    /// <summary>Raised when the player has left a match, with whether it was by force and whether there was no waiting time.</summary>
    public static Signal<bool, bool> OnCancelGame { get; } = new();

    public static GameController? Instance { get => field.OrNone(); private set; }

    /// <summary>What has no way into a match, such as a scene of the gallery, begins one here.</summary>
    public MatchState CurrentMatch { get; set; }

    /// <summary>The match was left before its end, so it pays less.</summary>
    public bool GameCanceled { get; set; }

    /// <summary>It wasn't the player's choice to leave the match: the connection broke, also because the machine slept.</summary>
    public bool WasCutOff { get; set; }

    /// <summary>The winner of the last round.</summary>
    public RoomPlayer? PlayerOfTheMatch { get; set; }

    /// <summary>With so many points the last round was won.</summary>
    public uint WinnersPoints { get; set; }

    static CurrentRoom Room => Multiplayer.Client.Room;

    protected override void Created()
    {
        Instance = this;
        shared = Object.Get<NetworkView>()!.Shared;
        shared.Receive<RoomPlayer>("OnStartNewRound", From.Master, OnStartNewRound);
    }

    protected override void Activated()
    {
        Hear(Multiplayer.OnMasterChanged, HandleOnMasterChanged);
        Hear(NetworkController.OnPrepareToConnectToRoom, RestartGame);
        Hear(LogoAnimationCanvas.OnMatchCountdownEnded, HandleOnMatchCountdownEnded);
        Hear(LeaderboardController.OnRoundFinished, HandleOnRoundFinished);
        Hear(SwarmGroupController.OnSwarmUpgradesChanged, HandleOnSwarmUpgradesChanged);
        Hear(ConquerObjects.ConquerObject.OnObjectSuccessfulConquered, HandleOnObjectSuccessfulConquered);
        Every(SecondsBetweenNotes, NoteGains, firstAfter: SecondsBetweenNotes);
    }

    /// <summary>Forgets the last match, unless the player is on the way back into it.</summary>
    public void RestartGame()
    {
        // A match that is still being left would take the new one along.
        Stop(nameof(LeaveMatch));
        Cancel(LeaveIfNothingHappens);
        CurrentMatch = MatchState.Prepared;
        (isRoundStarted, starter) = (false, null);
        // Until the player is back, the match counts as left.
        GameCanceled = WasCutOff = NetworkController.Instance is { IsComingBack: true };
        if (!WasCutOff)
            ResetCounters();
        OnRestart.Raise();
    }

    void HandleOnMatchCountdownEnded(bool afterRespawn)
    {
        if (CurrentMatch != MatchState.Prepared)
            return;
        CurrentMatch = MatchState.Running;
        (isUnpaid, GameCanceled, WasCutOff) = (true, false, false);
        // From here on the battle counts, also if the program ends before it.
        NoteGains();
        After(Multiplayer.PatienceWithMaster, LeaveIfNothingHappens);
    }

    /// <summary>All armies stand until the master starts the round, and the bots are its to make. One that never does keeps nobody.</summary>
    void LeaveIfNothingHappens()
    {
        if (CurrentMatch == MatchState.Running && Room is { IsJoined: true, IsMaster: false } && (starter == null || IsIslandEmpty))
            NetworkController.Instance?.OpenAnotherRoom();
    }

    /// <summary>There is nobody to fight, or the room had no space for the player's own army.</summary>
    static bool IsIslandEmpty =>
        SwarmsController.Instance is { } island
        && (SwarmGroupController.Instance is not { } own || island.GetAllSwarmGroups().TrueForAll(army => army == own));

    /// <summary>Called when the own army arrives. That of the master starts the round for all.</summary>
    public void StartNewRound()
    {
        if (isRoundStarted)
            return;
        GameCanceled = WasCutOff;
        isRoundStarted = true;
        SendOnStartNewRound();
    }

    void HandleOnMasterChanged(RoomPlayer master)
    {
        if (isRoundStarted)
            SendOnStartNewRound();
    }

    void SendOnStartNewRound()
    {
        if (Room.IsMaster && !TimeController.HasRoundBegun)
            shared.Call("OnStartNewRound", To.AllAndLater);
    }

    void OnStartNewRound(RoomPlayer master)
    {
        isRoundStarted = true;
        if (starter == null || IsOwnStartVoid)
        {
            starter = master;
            Run(StartClock(Room.NewsAge));
        }
        SwarmsController.Instance?.FrezzeSwarms(false);
    }

    /// <summary>Nobody heard this player let the round begin, so another master has done so meanwhile, or at the latest just now.</summary>
    bool IsOwnStartVoid => starter == Room.Local && Room.ToldAt < Room.HeardAgainAt + Multiplayer.Tolerance;

    /// <summary>All clocks count from when the master said that the round begins.</summary>
    IEnumerator<Wait> StartClock(double age)
    {
        while (Room.IsMaster && Multiplayer.Client.Stamp == 0)
            yield return Wait.Seconds(0.1f);
        if (!Room.IsJoined)
        {
            Log.Warning("Lost Connection to room after SetRoundStartTime");
            CancelGame(forceCancel: true, skipWaitingTime: false);
            yield break;
        }
        var start = Stamps.At(Multiplayer.Client.Time - age);
        // A late player may be the master by now, of a round that has long begun.
        if (!TimeController.HasRoundBegun)
            Room.Properties[TimeController.RoundStartKey] = start;
        TimeController.Instance?.BeginRound(start);
    }

    void HandleOnRoundFinished(RoomPlayer winner)
    {
        GameCanceled = false;
        isFinished = true;
        EndMatch();
    }

    /// <summary>Leads the player out of a match. One that is over already can't be left any more.</summary>
    /// <param name="forceCancel">The others are told that the player gives up.</param>
    public void CancelGame(bool forceCancel, bool skipWaitingTime)
    {
        if (CurrentMatch == MatchState.None)
            return;
        LiveMissionController.Instance?.StopLiveMission();
        if (forceCancel)
            LeaderboardController.Instance?.SendPlayerQuitGameRpc();
        EndMatch();
        Run(LeaveMatch(forceCancel, skipWaitingTime));
    }

    IEnumerator<Wait> LeaveMatch(bool forceCancel, bool skipWaitingTime)
    {
        OnPrepareCancelGame.Raise();
        if (!skipWaitingTime)
            yield return Wait.Seconds(SecondsOfCancel);
        OnCancelGame.Raise(forceCancel, skipWaitingTime);
        // To be led home is an end like any other.
        GameCanceled = MatchRules.Now.MayLeave;
    }

    /// <summary>Ends the match without a way out of it; who calls this shows the player one.</summary>
    public void EndMatch()
    {
        // Who is on the way back into a match has played it, too.
        var wasPlayed = CurrentMatch != MatchState.None && isUnpaid;
        CurrentMatch = MatchState.None;
        if (wasPlayed)
            OnMatchEnded.Raise();
        // It was for nothing but the exercise.
        if (!MatchRules.Now.IsPaid)
            ResetCounters();
        // From here on, what the match has brought is the player's, even if the program stops.
        if (wasPlayed)
            SaveController.Instance?.Save();
    }
}
